#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/object.h"

namespace engine {

/// A part of the engine that takes its turn in every frame (physics, interface, input, sound, network).
class System {
public:
    virtual ~System() = default;
    virtual void beginFrame() {}
    virtual void step(float /*seconds*/) {}  ///< one physics step, after all fixedUpdate calls
    virtual void afterFrame() {}
    virtual void sceneLeft() {}      ///< the old scene's objects are gone, the new one's not yet made
    virtual void resetDefaults() {}  ///< process-wide values back to their defaults
    /// Topmost object of the world under a point of the screen that `accepts` takes, with its distance from the eye.
    struct Pick {
        Object* object = nullptr;
        Vec3 world;
        float distance = 0;
    };
    using Accepts = std::function<bool(Object&)>;
    virtual Pick pick(Vec2 /*screen*/, const Accepts& /*accepts*/) { return {}; }
};

/// Everything that lives: the objects of the running scene, those that survive loads, and the life of a frame.
class Stage {
public:
    // --- finding ---
    Object* find(std::string_view name) const;
    Object* findByTag(std::string_view tag) const;
    std::vector<Object*> allByTag(std::string_view tag) const;
    template <class T>
    T* find() const {
        for (auto r : roots())
            if (r->active())
                if (auto t = r->template findBelow<T>()) return t;
        return nullptr;
    }
    template <class T>
    std::vector<T*> all() const {
        std::vector<T*> out;
        for (auto r : roots())
            for (auto t : r->template allBelow<T>()) out.push_back(t);
        return out;
    }
    Object& create(std::string_view name = {});  ///< a new root object of the running scene
    std::vector<Object*> roots() const;

    // --- the virtual screen: 1080 units across, as high as the window's shape asks ---
    Vec2 screen() const { return screenSize; }
    void setScreen(Vec2 size);
    float topInset = 0, bottomInset = 0;  ///< what the device covers, in units

    // --- the life of a frame ---
    void runFrame(Renderer* screen = nullptr);  ///< one frame of 1 / frameRate seconds; drawn when given a screen
    void draw(Renderer& renderer);
    void addSystem(System& system);  ///< in the order of their turns
    const std::vector<System*>& systems() const { return parts; }
    bool pressBack();  ///< asks behaviours, youngest first
    void pressKey(int key, bool down);
    void pauseApp(bool paused);
    void clear();  ///< destroys everything, kept objects too

    struct Impl;
    Stage();
    ~Stage();
    std::unique_ptr<Impl> impl;

private:
    Vec2 screenSize{1080, 1920};
    std::vector<System*> parts;
};

Stage& stage();

/// While one exists, new behaviours don't wake; they all do, in order, when the outermost ends.
class BuildScope {
public:
    BuildScope();
    ~BuildScope();
};

}  // namespace engine

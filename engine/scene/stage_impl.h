#pragma once
#include "engine/scene/routines.h"
#include "engine/scene/stage.h"
#include "engine/scene/surface.h"
#include "engine/scene/tweens.h"

namespace engine {

/// What the stage keeps between frames; for the scene layer's own files.
struct Stage::Impl {
    std::vector<Object*> roots;
    std::vector<Object*> buried;                      // dead objects whose memory goes at the end of the frame
    std::vector<std::unique_ptr<Behaviour>> removed;  // the same for single behaviours

    // By what they override, in the order they were attached. Holes are closed at the end of the frame.
    struct List {
        Behaviour::Uses use;
        std::vector<Behaviour*> items;
    };
    std::vector<List> lists{{Behaviour::UsesFixed, {}},   {Behaviour::UsesUpdate, {}}, {Behaviour::UsesLate, {}},
                            {Behaviour::UsesBack, {}},    {Behaviour::UsesKeys, {}},   {Behaviour::UsesAppPause, {}},
                            {Behaviour::UsesGestures, {}}};
    bool holes = false;

    int building = 0;
    std::vector<Ref<Behaviour>> toWake, toStart;

    Routines routines;
    Tweens tweens;
    double owedSteps = 0;

    // What is drawn, in order; rebuilt only when the tree changed.
    struct Item {
        Behaviour* drawn;  // none: the end of a clipped box
        Object* object;
        int order;
        bool clipStart;
    };
    struct ScreenLayer {
        Surface* surface;
        std::vector<Item> items;
    };
    bool redraw = true;
    bool prepared = false;  // for play in this scene
    std::vector<Item> world;
    std::vector<Behaviour*> meshes;
    std::vector<ScreenLayer> screen;

    template <class F>
    void each(Behaviour::Uses use, F call) {
        for (auto& list : lists)
            if (list.use == use)
                for (size_t i = 0; i < list.items.size(); ++i)
                    if (auto b = list.items[i]; b && b->active()) call(*b);
    }
    void attached(Behaviour& b);
    void forget(Behaviour& b);
    void wake(Behaviour& b);
    void finishBuilding();
    void flushStarts();
    void bury(Object& o);
    void sweep();
    void rebuildDrawing();
    bool drawInto(Renderer& renderer);  ///< false: once more
    void collect(Object& o, std::vector<Item>& into, int order, bool inGroup);
};

}  // namespace engine

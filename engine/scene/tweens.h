#pragma once
#include "engine/scene/tween.h"

namespace engine {

struct Tween::State {
    Ref<Object> host;
    bool hosted = false;
    Apply apply;
    Ease ease = ease::standard;
    float seconds = 0, elapsed = 0, wait = 0;
    int loops = 1, round = 0;
    bool thereAndBack = false, real = false, done = false;
    bool lasting = false;        ///< no motion: stopTweens() leaves it
    const char* name = nullptr;  ///< of a motion that is alone on its host
    bool outAndBack = false, replaced = false;
    std::function<void()> then;

    void show(float part);  ///< 0 to 1 of the whole, turned round on the way back
};

/// All running tweens, in the order they were started.
class Tweens {
public:
    void add(std::shared_ptr<Tween::State> tween) { list.push_back(std::move(tween)); }
    void update();
    void stopAllOf(const Object& host);
    void dropHostless();  ///< those that belong to the scene that is left
    void clear() { list.clear(); }
    bool moving() const { return shown; }  ///< one of them has changed something in this frame

private:
    void replaceEarlier(Tween::State& begins);
    std::vector<std::shared_ptr<Tween::State>> list;
    bool shown = false;
};

}  // namespace engine

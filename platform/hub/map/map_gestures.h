#pragma once
#include <map>

#include "engine/scene/object.h"
#include "engine/ui/control.h"

namespace Tovani::Game {

/// On the screen behind the map: one finger drags it anywhere, two pinch it between half and twice its size.
class MapDragMe : public engine::Behaviour, public engine::TakesDrags {
public:
    explicit MapDragMe(engine::Object& map) : map(map) {}

    static engine::Color RandomColor();

    bool takesDrag(engine::Vec2) const override { return true; }
    bool catches() const override { return !fingers.empty(); }
    void onPress(const engine::Touch& t) override { fingers[t.finger] = t.start; }
    void onDrag(const engine::Touch& t) override;
    void onRelease(const engine::Touch& t) override { fingers.erase(t.finger); }
    void onCancel(const engine::Touch& t) override { fingers.erase(t.finger); }

private:
    void pinch(float delta);
    engine::Object& map;
    std::map<int, engine::Vec2> fingers;  ///< where each was last
};

}  // namespace Tovani::Game

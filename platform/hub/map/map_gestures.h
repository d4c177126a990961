#pragma once
#include <map>

#include "engine/core/color.h"
#include "engine/scene/object.h"
#include "engine/ui/control.h"

namespace Tovani::Game {

/// On the screen behind the map: one finger drags it anywhere, two pinch it between half and twice its size.
class MapDragMe : public engine::Behaviour, public engine::TakesDrags {
public:
    explicit MapDragMe(engine::Object& map) : map(map), home(map.position()) {}

    static engine::Color RandomColor();

    bool takesDrag(engine::Vec2) const override { return true; }
    bool catches() const override { return !fingers.empty(); }
    void onPress(const engine::Touch& t) override { fingers[t.finger] = t.start; }
    void onDrag(const engine::Touch& t) override;
    void onRelease(const engine::Touch& t) override { lift(t.finger); }
    void onCancel(const engine::Touch& t) override { lift(t.finger); }

private:
    void pinch(float delta);
    void lift(int finger);  ///< the last one: the map glides back when no island is in sight
    bool showsAnIsland() const;
    engine::Object& map;
    engine::Vec3 home;
    std::map<int, engine::Vec2> fingers;  ///< where each was last
};

}  // namespace Tovani::Game

#pragma once
#include <deque>

#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"

/// Trails, aiming dots and ropes, in whatever units the painter has.
namespace look {

using engine::Color, engine::Painter, engine::Vec2;

/// Where something has been lately, newest first.
class Trail {
public:
    explicit Trail(float seconds = 0.25f) : seconds(seconds) {}
    float seconds;

    void follow(engine::Vec3 place);  ///< once a frame
    void clear() { marks.clear(); }   ///< after a jump to another place
    bool empty() const { return marks.empty(); }
    engine::Vec3 at(float share) const;  ///< 0 the head, 1 `seconds` ago or the oldest place; for trails of meshes

    /// A ribbon that thins out and fades towards its end.
    void draw(Painter& p, float width, Color color) const;

private:
    struct Mark {
        engine::Vec3 place;
        double time;
    };
    std::deque<Mark> marks;
};

/// Draws a trail behind its object by itself. Add it before what draws the object.
class Trailing : public engine::Behaviour {
public:
    Trailing(float width, Color color, float seconds = 0.25f) : width(width), color(color), trail(seconds) {}
    float width;
    Color color;
    Trail trail;

    void lateUpdate() override;
    void onDisable() override { trail.clear(); }
    void draw(Painter& p) override;
};

struct AimDots {
    int count = 10;
    float radius = 12;  ///< of the first; they shrink and fade towards the last
    Color color = engine::white;
};
/// Evenly along a way, which may have corners where a shot bounces. None lies on its first point.
void drawAimDots(Painter& p, std::span<const Vec2> way, const AimDots& dots);
inline void drawAimDots(Painter& p, Vec2 from, Vec2 to, const AimDots& dots) {
    const Vec2 way[]{from, to};
    drawAimDots(p, way, dots);
}
/// Along the first `seconds` of a throw.
void drawFlightDots(Painter& p, Vec2 from, Vec2 velocity, Vec2 gravity, float seconds, const AimDots& dots);

struct RopeLook {
    float width = 8;
    Color color = engine::white;
    float sag = 0;     ///< how far its middle hangs down
    float quiver = 0;  ///< how far it snakes, just after a throw
};
Vec2 onRope(Vec2 from, Vec2 to, const RopeLook& rope, float share);
void drawRope(Painter& p, Vec2 from, Vec2 to, const RopeLook& rope);

}  // namespace look

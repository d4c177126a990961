#pragma once
#include <deque>

#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"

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

}  // namespace look

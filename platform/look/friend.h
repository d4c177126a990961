#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"

namespace look {

/// The game's friend: it hops at success and droops at failure.
class Friend : public engine::Behaviour {
public:
    explicit Friend(std::string_view icon, float height = 200) : face(icon), height(height) {}
    engine::Picture face;
    float height;

    void hop();
    void droop();
    void cheerUp();
    float raised() const { return lift * height; }  ///< by its hop
    void draw(engine::Painter& p) override;

private:
    float lift = 0, flat = 0, tilt = 0;
    engine::Tween motion;
};

}  // namespace look

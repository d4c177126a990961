/*
 * Simulates a row of six buttons that fall, bounce and roll: update moves them by the frame's time
 * step, and draw derives their turn from where they lie.
 */
#include "games/brain/cf/loose_buttons.h"

#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/ui/hit.h"
#include "games/brain/cf/wool.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

namespace {

constexpr float buttonRadius = 26, wall = 420, gravity = 2600, bounce = 0.5f;
constexpr Explosion explosion{.Power = 11, .Radius = 420};

}  // namespace

// Fades linearly to nothing at Radius: a Power of 11 gives 550 at a distance of 210 out of 420.
Vec2 Explosion::force(Vec2 body, Vec2 touch) const {
    return (body - touch).normalized() * (Power * 100 * std::max(0.0f, 1 - distance(body, touch) / Radius));
}

void LooseButtons::awake() {
    for (float x : {-290.0f, -228.0f, -150.0f, 160.0f, 222.0f, 300.0f}) buttons.push_back({{x, buttonRadius}, {}});
}

void LooseButtons::update() {
    for (auto& [at, speed] : buttons) {
        if (Input::pressed()) speed += explosion.force(at, toLocal(object(), Input::position()));
        speed.y -= gravity * Time::delta;
        at += speed * Time::delta;
        // The sign comes from the side and not from the old speed, so a button past a wall is sent
        // inward.
        if (std::fabs(at.x) > wall) speed.x = std::copysign(speed.x * bounce, -at.x);
        // Landings slower than 120 stop dead, or gravity would keep a resting button hopping.
        if (at.y < buttonRadius) speed = {speed.x * 0.95f, speed.y < -120 ? -speed.y * bounce : 0};
        at = {std::clamp(at.x, -wall, wall), std::max(at.y, buttonRadius)};
    }
}

void LooseButtons::draw(Painter& p) {
    int color = 0;
    for (const Button& button : buttons) {
        p.push(button.at, -toDegrees(button.at.x / buttonRadius));
        drawSewnButton(p, {}, buttonRadius, ++color, false);
        p.pop();
    }
}

}  // namespace Tovani::Game::Brain::CF

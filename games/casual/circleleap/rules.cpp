/*
 * Moves one climb forward by a step of time. The arrow either circles a flower, with arrow.circle
 * set, or is on its own, waiting for the first tap or flying until it lands or dies. Each step
 * fades the flowers first, then launches, turns or flies the arrow, and last moves the camera and
 * lets the level follow it. The arrow's circle points into the loaded pieces, so it holds no
 * longer than its piece stays loaded.
 */
#include "games/casual/circleleap/rules.h"

namespace Tovani::Game::Casual::CircleLeap {

using engine::pi;

Vec2 ArrowController::onOrbit(const CircleModel& circle, float radians) {
    return circle.position + Vec2{std::cos(radians), std::sin(radians)} * (circle.Radius() - circleBorderWidth);
}

Vec2 ArrowController::tangent(float radians, bool clockwise) {
    return Vec2{-std::sin(radians), std::cos(radians)} * (clockwise ? -1.0f : 1.0f);
}

void ArrowController::orbit(float seconds) {
    timeSinceStart += seconds;
    // Worked out from the whole time since landing, so rounding doesn't pile up: 0.375 seconds is
    // a quarter turn.
    currentRotationX = startRotation + (movingClockwise ? -2 : 2) * pi * timeSinceStart / rotationDuration;
    position = onOrbit(*circle, *currentRotationX);
}

void ArrowController::HitCircle(CircleController& hit) {
    circle = &hit;
    arrowState = ON_CIRCLE;
    outOfBorder.reset();
    // Without an angle a tap does nothing, so the arrow can't leap again before orbit has placed
    // it.
    currentRotationX.reset();
    timeSinceStart = 0;
    const Vec2 d = hit.position - position;
    // The difference points from the arrow to the centre; half a turn more makes it the arrow's
    // own angle on the circle.
    startRotation = std::atan2(d.y, d.x) + pi;
    // Needs the velocity of the flight, so it comes before that is cleared. A hit straight at the
    // centre gives 0 and goes clockwise.
    movingClockwise = dot(Vec2{d.y, -d.x}, velocity) <= 0;
    velocity = {};
    hit.gift = false;
}

std::vector<CircleController*> Climb::circles() {
    std::vector<CircleController*> all{&StartCircle};
    for (auto& piece : level.loadedLevelPieces)
        for (auto& circle : piece.circles)
            if (circle.shown()) all.push_back(&circle);
    return all;
}

std::vector<SpikeController> Climb::spikes() const {
    std::vector<SpikeController> all;
    for (const auto& piece : level.loadedLevelPieces) all.insert(all.end(), piece.spikes.begin(), piece.spikes.end());
    return all;
}

Climb::Event Climb::advance(float seconds, bool touchDown) {
    if (arrow.arrowState == ArrowController::DEAD) return Event::none;
    for (CircleController* circle : circles())
        if (circle->fades && !circle->gift) circle->faded += seconds / CircleController::fadeTime;

    Event event = Event::none;
    // Before the first tap there is no circle, but the angle is 0 and its tangent is (0, 1), so
    // the arrow starts straight up. The tap is looked at before the fading, so one in the very
    // step that ends the flower still saves the arrow.
    if (touchDown && arrow.currentRotationX && arrow.velocity == Vec2{}) {
        arrow.velocity = arrow.tangent(*arrow.currentRotationX, arrow.movingClockwise) * arrow.linearVelocity;
        // Kept because the flight begins within reach of this circle, which would catch the arrow
        // again at once.
        if (arrow.circle) left = arrow.circle->position;
        arrow.circle = nullptr;
        arrow.arrowState = ArrowController::JUMPING;
        event = Event::launched;
    } else if (arrow.circle) {
        if (!arrow.circle->shown()) return die(Event::faded);
        arrow.orbit(seconds);
    } else {
        event = fly(seconds);
    }
    moveCamera(seconds);
    level.follow(cameraY, arrow.velocity.y < 0);
    return event;
}

Climb::Event Climb::fly(float seconds) {
    const float before = std::fabs(arrow.position.y - cameraY);
    arrow.position += arrow.velocity * seconds;
    // The first border crossed turns the empty value into false, the second turns false into true,
    // and moveCamera waits for true.
    for (float edge : {5.0f, 5.6f})  // two borders above and two below: past both, the camera comes after it
        if (before < edge && std::fabs(arrow.position.y - cameraY) >= edge)
            arrow.outOfBorder = arrow.outOfBorder.has_value();

    // Circles are tried before spikes, walls and ground, so a landing wins when both are touched
    // in one step.
    for (CircleController* circle : circles()) {
        if (circle->position == left || distance(circle->position, arrow.position) > circle->Radius() + arrow.radius)
            continue;
        arrow.HitCircle(*circle);
        // Taken from the arrow's height at each landing, so it can also go down. The first circle
        // is met near -5.5, which gives 2.
        score = static_cast<int>(std::floor(arrow.position.y + halfHeight));
        return Event::landed;
    }
    for (const auto& spike : spikes())
        if (distance(spike.position, arrow.position) <= spike.radius() + arrow.radius) return die(Event::hitSpike);
    if (std::fabs(arrow.position.x) + arrow.radius >= wall) return die(Event::hitWall);
    return arrow.position.y <= ground ? die(Event::hitGround) : Event::none;
}

Climb::Event Climb::die(Event why) {
    arrow.arrowState = ArrowController::DEAD;
    arrow.circle = nullptr;
    arrow.velocity = {};
    return why;
}

// Each step covers a share of the distance left, about 6 percent on a circle at 60 frames a
// second, so the camera slows as it arrives.
void Climb::moveCamera(float seconds) {
    constexpr float cameraMovingSpeed = 3.5f, offset = 3.2f;
    if (arrow.circle) cameraY = engine::mix(cameraY, arrow.circle->position.y + offset, cameraMovingSpeed * seconds);
    else if (arrow.outOfBorder == true) cameraY = engine::mix(cameraY, arrow.position.y, 6 * seconds);
}

}  // namespace Tovani::Game::Casual::CircleLeap

/*
 * Runs the wheel from its opening to the ball's death. Time sets off the launch first; from then
 * on each wall hit turns the ball back, folds the standing spikes and books a new set for when
 * they are gone. Spikes and the point are kept in the ring's own angles, so turning the wheel
 * changes only degrees, and touches and pointPlace convert when asked.
 */
#include "games/casual/roundball/rules.h"

#include "platform/kit/geometry.h"

namespace Tovani::Game::Casual::RoundBall {

using namespace engine;

namespace {

constexpr float foldTime = 0.25f, reach = PlatformRadius - ballRadius;
constexpr float speedOfForce = 0.02f / 0.11f;  // one physics step on the ball's mass
// Degrees that the turning ring adds to a rebound, and the flattest one: a ball that skims leaves no time to react.
constexpr float grip = 13, flattest = 32;

}  // namespace

std::vector<float> spikeAngles(int score, Random& random) {
    const int count = score / 3 + 5;
    const float step = static_cast<float>(360 / count), gap = 180 / (2 * pi * PlatformRadius);
    // Lies halfway between gap, about 11.5 degrees, and step. Five spikes have a step of 72 and
    // stand 41.7 to 72 apart. With 32 the step is 11, below low, so the bounds must be sorted by
    // min and max.
    const float low = gap + (step - gap) * 0.5f;
    std::vector<float> angles;
    float angle = 0;
    for (int i = 0; i < count; ++i) angles.push_back(angle += random.range(std::min(low, step), std::max(low, step)));
    return angles;
}

Wheel::Events Wheel::advance(float seconds, int turn) {
    Events events;
    // Sets the new time before Launch runs and hands it the old one, so that it can tell which
    // moments lie between them.
    Launch(std::exchange(time, time + seconds));
    degrees += static_cast<float>(turn) * rotateSpeed * seconds;
    for (Spike& spike : spikes)
        spike.height = clamp01(spike.height + (spike.shown ? seconds : -seconds) * Spike::anim_speed);
    // A fresh spike also has height 0, so only those that are folding may be removed.
    std::erase_if(spikes, [](const Spike& spike) { return !spike.shown && spike.height <= 0; });
    for (auto due = std::erase_if(renewals, [this](float at) { return at <= time; }); due > 0; --due) ShowSpikes();
    if (!Alive) return events;

    ball += velocity * seconds;
    // Checked before the wall, so a ball that reaches the wall at a spike dies instead of
    // bouncing.
    if (std::ranges::any_of(spikes, [this](const Spike& spike) { return touches(ball, spike); })) {
        Alive = false;
        events.dead = true;
        return events;
    }
    // The direction matters too: a ball just put back at reach and flying inwards must not bounce
    // a second time.
    if (ball.length() >= reach && dot(ball, velocity) > 0) {
        bounce(turn);
        SpikeSession();
        events.wallHit = true;
    }
    if (point && distance(ball, *pointPlace()) < ballRadius + pointRadius) {
        events.point = pointPlace();
        ++score;
        CreatePoint();
    }
    return events;
}

void Wheel::Launch(float before) {
    // Open at one end and closed at the other, so a moment falls into exactly one step, however
    // long it is. The pushes at 1 s and 2 s add up to 16 * 0.18, about 2.9 units a second.
    const auto passed = [&](float moment) { return before < moment && time >= moment; };
    if (passed(1)) {
        HideSpikes();
        velocity.y -= speedOfForce;
    }
    if (passed(1 + foldTime)) {
        CreatePoint();
        SpikeSession();
    }
    if (passed(2)) velocity.y -= 15 * speedOfForce;
}

void Wheel::bounce(int turn) {
    const Vec2 out = ball.normalized();
    const float slant = Math3D::signedAngle(out, velocity);
    ball = out * reach;
    // Without a turn this mirrors the flight, and the speed stays the same. Arriving at 25 degrees
    // with turn 1 makes 38, which is cut to 32, so the ball always crosses a good part of the
    // ring.
    velocity =
        (-out).rotated(-std::clamp(slant + grip * static_cast<float>(turn), -flattest, flattest)) * velocity.length();
}

void Wheel::ShowFullSpikes() {
    constexpr int count = static_cast<int>(4 * pi * PlatformRadius);
    for (int i = 0; i < count; ++i) spikes.push_back({360.0f / count * static_cast<float>(i)});
}

// Whether any stood.
bool Wheel::HideSpikes() {
    bool stood = false;
    // The exchange must run for every spike, and |= doesn't stop at the first one that stood.
    for (Spike& spike : spikes) stood |= std::exchange(spike.shown, false);
    return stood;
}

void Wheel::ShowSpikes() {
    for (float angle : spikeAngles(score, random)) spikes.push_back({angle});
}

void Wheel::SpikeSession() {
    // Folding takes 0.25 s at a speed of 4, so the new set comes just as the old one is gone. With
    // nothing standing, it can rise at once.
    if (HideSpikes()) renewals.push_back(time + foldTime);
    else ShowSpikes();
}

void Wheel::CreatePoint() {
    const float r = random.range(0.3f, 2.0f), a = toRadians(static_cast<float>(random.range(0, 360)));
    point = Vec2{r * std::sin(a), std::cos(a)}.rotated(-degrees);
}

std::optional<Vec2> Wheel::pointPlace() const { return point ? std::optional(point->rotated(degrees)) : std::nullopt; }

bool Wheel::touches(Vec2 place, const Spike& spike) const {
    if (!spike.shown) return false;
    // Turns the view until the spike is at the top: spike degrees count clockwise and the wheel's
    // the other way, hence the difference. With x made positive, testing one edge does for both.
    Vec2 p = place.rotated(spike.degrees - degrees);
    p.x = std::fabs(p.x);
    const Vec2 tip{0, PlatformRadius - Spike::length * spike.height};
    return distanceToSegment(p, {Spike::halfWidth, PlatformRadius}, tip) < ballRadius * 0.9f;  // a graze is forgiven
}

Vec2 Wheel::landing() const {
    const Vec2 way = velocity == Vec2{} ? Vec2{0, -1} : velocity.normalized();
    // Solves for where the straight flight meets the circle of radius 2.2. From the hub that is
    // 2.2 ahead; before any push it looks straight down, the way of the launch. The max keeps a
    // ball slightly past the circle from giving the root of a negative number.
    const float along = dot(ball, way);
    return ball + way * (std::sqrt(std::max(0.0f, along * along + reach * reach - ball.lengthSquared())) - along);
}

}  // namespace Tovani::Game::Casual::RoundBall

/*
 * Steers a rope swinger by looking ahead. `worthOf` plays a plan of grips through in a rough copy
 * of the swing and scores it, with the help of `aimOf` and `roomAt`. `swingOn` keeps random
 * changes to the plan that score better, does its first beat with real touches, and moves the plan
 * on by a beat, so that each search starts from what the last one found.
 */
#include "app/play/swing_player.h"

#include "engine/core/random.h"
#include "platform/kit/swing/swing_scene.h"

namespace app {

namespace {

using engine::Rect, engine::Vec2, Tovani::Game::SwingCourse, Tovani::Game::SwingScene;

constexpr int framesABeat = 12;
using Grips = std::array<int, 10>;  // for each beat: 0 no rope, else one of the aims
constexpr int aims = 7;

Vec2 aimOf(const SwingScene& scene, int grip) {
    // Without a set direction, grips 1 to 7 fan out by 15 degrees about straight up: 4 is up, 1
    // and 7 lean 45 to either side.
    return scene.course.direction.value_or(Vec2{0, 1}.rotated(static_cast<float>(grip - 4) * 15));
}

float roomAt(const std::vector<Rect>& solids, Vec2 at) {
    float nearest = 100;
    for (const Rect& box : solids) {
        const Vec2 point{std::clamp(at.x, box.x, box.right()), std::clamp(at.y, box.y, box.top())};
        nearest = std::min(nearest, (at - point).lengthSquared());
    }
    return std::sqrt(nearest) - SwingCourse::playerRadius;
}

float worthOf(const SwingScene& scene, const std::vector<Rect>& solids, const Grips& grips, int grip, int framesLate) {
    const SwingCourse& course = scene.course;
    const float pace = 2 * engine::pi * course.frequency, step = 2.0f / 60;
    Vec2 at = scene.place(), velocity = scene.velocity(), hold = scene.rope().target;
    float worth = -1000;
    // Beat 0 is the time until the hands obey, in which the old grip still holds; the ten planned
    // beats follow.
    for (size_t beat = 0; beat <= grips.size(); ++beat) {
        const int next = beat == 0 ? grip : grips[beat - 1];
        if (next && next != grip) hold = scene.holdFor(at, aimOf(scene, next));
        grip = next;
        for (int i = 0; i < (beat == 0 ? framesLate : framesABeat) / 2; ++i) {
            Vec2 pull = grip ? (hold - at) * pace * pace - velocity * 2 * course.damping * pace : Vec2{};
            if (pull.length() > course.maxForce) pull = pull.normalized() * course.maxForce;
            const Vec2 gained = (pull + Vec2{0, -9.81f}) * step;
            // A step is two frames; 0.75 is the mean of half the gain and the whole, so `at` moves
            // as in two single frames.
            at += (velocity + gained * 0.75f) * step;
            velocity += gained;
            const float room = roomAt(solids, at);
            // A crash ends the sum, and as a step brings about 20, staying up longer outweighs
            // speed and distance from walls.
            if (room < 0.05f) return worth;
            const float forward = course.axis == Tovani::Game::PoolingDirection::Vertical ? velocity.y : velocity.x;
            worth += 20 + 0.2f * std::min(forward, 5.0f) - 3 * std::max(0.0f, 1 - room);
        }
    }
    return worth;
}

}  // namespace

void swingOn(VirtualPlayer& player) {
    const auto& scene = player.the<SwingScene>();
    engine::Random whim;
    Grips plan{};
    const int late = static_cast<int>(player.late() * 60);
    player.letGo();
    player.wait(0.5);
    for (int grip = 0;;) {
        const auto solids = scene.solids();
        float best = worthOf(scene, solids, plan, grip, late);
        for (int i = 0; i < 250; ++i) {
            Grips other = plan;
            for (int changes = whim.range(1, 4); changes > 0; --changes) {
                const int from = whim.range(0, 10), to = std::min(10, from + whim.range(1, 5));
                const int aim = scene.course.direction ? 1 : whim.range(1, aims + 1);
                std::fill(other.begin() + from, other.begin() + to, whim.chance(0.4f) ? 0 : aim);
            }
            if (const float worth = worthOf(scene, solids, other, grip, late); worth > best) best = worth, plan = other;
        }
        int frames = framesABeat;
        if (plan[0] != grip) {
            player.lift();
            // From rope to rope the finger is up for one frame, which comes off the beat's 12.
            if (grip && plan[0]) player.frame(), --frames;
            grip = plan[0];
            if (grip) player.touch(player.inWorld(scene.place() + Vec2{0, 0.5f} + aimOf(scene, grip).normalized() * 2));
        }
        while (frames-- > 0) player.frame();
        // The last beat keeps its value and so is doubled at the end.
        std::shift_left(plan.begin(), plan.end(), 1);
    }
}

void dropOff(VirtualPlayer& player) { player.letGo(); }

}  // namespace app

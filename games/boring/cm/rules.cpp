/*
 * Plays out one hunt on two clocks. step() runs at a fixed 0.02 seconds to bring, move and catch
 * monsters and count down the time; frame() takes the finger, spends rope and expires lines. A
 * catch sets two flags: Timer pays the time within the same step, the next frame pays the rope.
 * Both clocks leave events for takeEvents(), and GameOver keeps the first reason given.
 */
#include "games/boring/cm/rules.h"

#include "platform/kit/geometry.h"

namespace Tovani::Game::Boring::CM {

using namespace engine;

namespace {

template <class Visit>
void eachEdge(const Creator& creator, Visit visit) {
    for (const Maker& line : creator.lines)
        for (size_t i = 1; i < line.points.size(); ++i) visit(line.points[i - 1], line.points[i]);
}

}  // namespace

void Maker::UpdateLine(Vec2 point) {
    if (points.empty() || distance(points.back(), point) > 0.1f) points.push_back(point);
}

void Creator::press() {
    lines.emplace_back();
    drawing = true;
}

void Creator::release() {
    if (std::exchange(drawing, false) && destroyImmediately) lines.back().points.clear();
}

void Creator::grow(Vec2 point) {
    if (!drawing || (!infiniteLine && maxPoints < 1)) return;
    lines.back().UpdateLine(point);
    if (!infiniteLine) --maxPoints;
}

void Creator::DestroyOverTime(float seconds) {
    // One clock serves the whole queue: lines begun at 0 and 3 seconds go just after 4 and 8. A
    // fourth line pushes out the oldest at once.
    if (lines.empty() || ((time += seconds) <= timeToDestroy && std::ssize(lines) < maxObjects)) return;
    lines.pop_front();
    time = 0;
    drawing = drawing && !lines.empty();
}

void Creator::DestroyAll() {
    lines.clear();
    drawing = false;
}

bool MonsterMovement::penned(const Creator& creator) const {
    constexpr int rays = 16, mayBeOpen = 1;
    constexpr float room = 1.5f;
    int open = 0;
    for (int i = 0; i < rays && open <= mayBeOpen; ++i) {
        const Vec2 end = at + Vec2{room, 0}.rotated(360.0f * static_cast<float>(i) / rays);
        // A ray that ends past the border counts as shut, so a wall can serve as part of a ring.
        bool shut = !borders.contains(end);
        eachEdge(creator, [&](Vec2 a, Vec2 b) { shut = shut || Math3D::segmentsCrossing(at, end, a, b); });
        // A 330-degree ring of radius 0.7 leaves a gap of 0.36, under 0.76, so a chord from end to
        // end closes it.
        for (const auto& [points] : creator.lines)  // a ring needn't quite close: it can't pass a narrow gap
            if (!points.empty() && distance(points.front(), points.back()) < 2 * radius)
                shut = shut || Math3D::segmentsCrossing(at, end, points.front(), points.back());
        open += !shut;
    }
    return open <= mayBeOpen;
}

void MonsterMovement::move(Vec2 push, const Creator& creator) {
    constexpr float drag = 1.5f, wedged = 0.18f;
    // A push adds 0.2. Multiplied by 0.18 each step, a penned monster's speed cannot settle above
    // 0.044, which is below restSpeed, so its rest time can build up; a free one keeps 0.97 and
    // may near 6.5.
    velocity = (velocity + push * enemyVelocity * stepSeconds) * (penned(creator) ? wedged : 1 - drag * stepSeconds);
    at += velocity * stepSeconds;
    eachEdge(creator, [&](Vec2 a, Vec2 b) {
        const Vec2 nearest = Math3D::projectOnSegment(at, a, b);
        const float depth = radius - distance(at, nearest);
        if (depth <= 0) return;
        const Vec2 normal = (at - nearest).normalized();
        // Moving out by at most 0.04 per edge and step eases it off a line without a jump.
        at += normal * std::min(depth, 0.04f);
        velocity -= normal * std::min(0.0f, dot(velocity, normal));
    });
    const Vec2 inside = nearestInBox(at, borders.grown(-radius));
    if (inside.x != at.x) velocity.x *= -1;
    if (inside.y != at.y) velocity.y *= -1;
    at = inside;
    time = velocity.length() > restSpeed ? 0 : time + stepSeconds;
    age += stepSeconds;
}

void Hunt::StartGame(Random& dice) {
    *this = {};
    for (int i = 0; i < numberOfInitialEnemys; ++i) create(dice, {});
}

void Hunt::create(Random& dice, Vec2 at) {
    monsters.push_back({dice.range(0, 4), at});
    events.push_back({Event::appeared, at});
}

void Hunt::step(Random& dice) {
    if (!over && (time += stepSeconds) > timeToInstantiateEachEnemy) {
        time = 0;
        create(dice, {dice.range(-2.5f, 2.5f), static_cast<float>(dice.range(-4, 4))});
    }
    // Counted before moveMonsters, so a sixth monster ends the run even if a catch was due in this
    // very step.
    if (std::ssize(monsters) > mostEnemys) GameOver(Why::monsters);
    moveMonsters(dice);
    if (!over) Timer();
}

void Hunt::moveMonsters(Random& dice) {
    constexpr Vec2 ways[]{{0, -1}, {0, 1}, {1, 0}, {-1, 0}};
    for (auto& monster : monsters) {
        for (const auto& other : monsters) {
            const Vec2 apart = monster.at - other.at;
            if (apart.length() < 2 * MonsterMovement::radius) monster.at += apart.normalized() * 0.015f;
        }
        monster.move(dice.pick(ways), creator);
    }
    if (over) return;
    std::erase_if(monsters, [this](const MonsterMovement& monster) {
        if (monster.time <= MonsterMovement::timeToDestroy) return false;
        ++score;
        // Flags, not counters: two catches in one step add two points but pay one reward of each
        // kind.
        isAddingLine = addTime = true;
        events.push_back({Event::caught, monster.at});
        return true;
    });
}

void Hunt::Timer() {
    timeLeft -= stepSeconds;
    // Paid before the check, so a catch can save a run: 0.01 left falls to -0.01, then rises to
    // 2.49.
    if (std::exchange(addTime, false)) {
        timeLeft += timeReward;
        events.push_back({Event::timeReward});
    }
    if (timeLeft <= 0) GameOver(Why::time);
}

void Hunt::frame(Vec2 finger, float seconds) {
    if (over) return;
    creator.grow(finger);
    creator.DestroyOverTime(seconds);
    // Unlike the time, spent rope ends the run even when a reward is waiting to be paid below.
    if (creator.maxPoints <= 0) return GameOver(Why::rope);
    if (!std::exchange(isAddingLine, false)) return;
    creator.maxPoints += Creator::lineReward;
    events.push_back({Event::lineReward});
}

void Hunt::GameOver(Why why) {
    if (over) return;
    creator.DestroyAll();
    over = why;
}

}  // namespace Tovani::Game::Boring::CM

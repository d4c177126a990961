/*
 * Lays the hills as points with growing x, reads heights between them and places balloons and
 * walls on that ground. generate() must come first, because heightAt() reads the first or last
 * point and needs at least one. Further stretches should be laid before a Crossing is placed
 * beyond them, or it stands on the level of the last point.
 */
#include "games/racing/mb/track.h"

namespace Tovani::Game::Racing::MB {

void TrackGenerator::generate(engine::Random& random) {
    if (totallyRandom) {
        maxRange = random.range(1, 20);
        minRange = random.range(-20, -1);
        xDistance = static_cast<float>(random.range(10, 15));
    }
    points = {firstPosition};
    layOn(random);
}

void TrackGenerator::layOn(engine::Random& random) {
    const auto laid = static_cast<int>(points.size());
    int y = laid == 1 ? 0 : static_cast<int>(points.back().y);
    // Fills up to the next multiple of 100: the first call adds 99 points to the one there, the
    // next adds 100.
    for (int k = laid; k < laid / stretch * stretch + stretch; ++k) {
        y = random.range(minRange + y, maxRange + y);
        points.emplace_back(xDistance * static_cast<float>(k), static_cast<float>(y));
    }
}

float TrackGenerator::heightAt(float x) const {
    // The point found lies strictly beyond x and the one before it does not, so the division below
    // is never by zero.
    const auto next = std::ranges::upper_bound(points, x, {}, &Vec2::x);
    if (next == points.begin()) return points.front().y;
    if (next == points.end()) return points.back().y;
    const Vec2 before = *(next - 1);
    return engine::mix(before.y, next->y, (x - before.x) / (next->x - before.x));
}

Crossing Crossing::at(float x, const TrackGenerator& track, engine::Random& random) {
    const bool first = x == 0;
    const float middle = x + 11 + (first ? 0 : random.range(0.0f, 8.0f)), ground = track.heightAt(middle);
    // At x = 350 this is 2.05 plus up to 0.3; from 700 on the base stays at 2.8. The first piece
    // draws it too, for its balloon's height only.
    const float height = 1.3f + 1.5f * engine::clamp01(x / 700) + random.range(0.0f, 0.3f);
    return {{middle + (first ? 0 : 1.5f), ground + 11.2f + height}, {middle, ground}, first ? 0 : height};
}

std::vector<Vec2> Crossing::balloonOutline(Vec2 origin) const {
    constexpr Vec2 half[]{{0.25f, -1}, {0.95f, -0.2f}, {0.95f, 0.55f}, {0.4f, 1}};
    std::vector<Vec2> outline;
    // The right half runs upwards, then its mirror image downwards, so the corners go round once
    // without crossing.
    for (int i = 0; i < 8; ++i)
        outline.push_back(balloon - origin + (i < 4 ? half[i] : half[7 - i] * Vec2{-1, 1}) * balloonRadius);
    return outline;
}

std::vector<Vec2> Crossing::wallOutline(Vec2 origin) const {
    constexpr float worn = 0.55f;
    const engine::Rect box = wall();
    const float left = box.x - origin.x, right = left + box.w, top = box.top() - origin.y, foot = top - box.h;
    return {{left, foot},        {right, foot},      {right, top - worn},
            {right - worn, top}, {left + worn, top}, {left, top - worn}};
}

}  // namespace Tovani::Game::Racing::MB

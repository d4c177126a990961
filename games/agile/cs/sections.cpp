/*
 * Builds the table of obstacle patterns and moves their beads. Small builders lay out
 * four-coloured rings, squares, crosses and belts, which sections() combines with items, gaps and
 * spawn chances. A run works on copies: start() fits an obstacle to its height and direction, then
 * advance() updates the rotation and offset from which eachBlock() places the beads.
 */
#include "games/agile/cs/sections.h"

#include "platform/kit/towards.h"
#include "platform/kit/wrapped_index.h"

namespace Tovani::Game::Agile::CS {

// Call it once for each copy, since height and sign change in place.
void MovingObject::start(float sectionY, engine::Random& random) {
    initialPosition.y += sectionY;
    if ((isReverse = random.chance(reverseChance))) rotateSpeed = -rotateSpeed;
}

void MovingObject::advance(float seconds, double clock) {
    // The swing follows the clock, not the seconds passed in: speed 60 swings between -180 and 180
    // degrees, about 10.5 seconds there and back.
    if (rotatePingPong) rotation = 180 * static_cast<float>(std::sin(clock * rotateSpeed * 0.01));
    else rotation = std::fmod(rotation + rotateSpeed * seconds, 360.0f);
    if (waypoints.empty()) return;
    const Waypoint& target = waypoints[currentWaypoint];
    offset = moveTowards(offset, target.waypoint, moveSpeed * seconds);
    // Waiting time counts only after arrival, because a true left side of || ends the test.
    if (offset != target.waypoint || (waited += seconds) < target.waitTime) return;
    waited = 0;
    const int count = static_cast<int>(waypoints.size()), next = currentWaypoint + (isReverse ? 1 : -1);
    currentWaypoint = wrappedIndex(next, count);
    // Going past either end of the list jumps instead of sliding. A belt leaps by 12 units, which
    // is 24 beads and so exactly its colour period, and the leap can't be seen.
    if (next != currentWaypoint) offset = waypoints[currentWaypoint].waypoint;
}

int ColorBall::colorIndex() const {
    // Past 2 seconds the index moves on every 0.3: age 2.7 gives 1 + 2 = 3, and age 3 gives 4,
    // which wraps to 0.
    return possibleColors[age < 2 ? 0
                                  : (1 + static_cast<int>((age - 2) / switchColorTime)) % std::size(possibleColors)];
}

namespace {

/// Four colours round an outline, which gives the place for a share of the way round.
template <class Outline>
std::vector<Block> loop(int beadsAColor, Outline outline) {
    std::vector<Block> blocks;
    const int count = colorCount * beadsAColor;
    for (int i = 0; i < count; ++i)
        blocks.push_back({outline((static_cast<float>(i) + 0.5f) / static_cast<float>(count)), i / beadsAColor});
    return blocks;
}

/// Two rings that mirror each other and turn against each other agree in colour where the ball goes.
std::vector<Block> ring(float radius, float mirror = 1) {
    // Radius 2.2 gives 7 beads a colour, 28 in all and about 0.49 apart, so that beads of radius
    // 0.25 just touch.
    return loop(static_cast<int>(std::lround(radius * 3.2f)),
                [=](float share) { return Vec2{0, radius}.rotated(360 * share * mirror); });
}

std::vector<Block> square(float half) {
    return loop(8, [=](float share) {
        const float side = std::floor(share * 4);
        return Vec2{half * (1 - 2 * (share * 4 - side)), half}.rotated(90 * side);
    });
}

std::vector<Block> cross() {
    return loop(4, [](float share) {
        const float arm = std::floor(share * 4);
        return Vec2{0.15f + 2 * (share * 4 - arm), 0}.rotated(90 * arm);
    });
}

MovingObject conveyor(float y, float speed) {
    constexpr float period = 12;
    std::vector<Block> blocks;
    for (int i = 0; i < 48; ++i) blocks.push_back({{0.5f * static_cast<float>(i) - 18, 0}, i / 6 % colorCount});
    return {.blocks = blocks, .initialPosition = {0, y}, .waypoints = {{{0, 0}}, {{period, 0}}}, .moveSpeed = speed};
}

}  // namespace

const std::vector<Section>& sections() {
    // The double ring has reverse chance 0: each ring draws its direction by itself, and both
    // could otherwise turn the same way.
    static const std::vector<Section> all{
        {{{ring(2.3f), {0, 5}, 70}}, {{5}}, 9.8f, 3},
        {{{ring(2.05f), {0, 4.8f}, 95}}, {{4.8f}}, 9.3f, 2},
        {{{square(2), {0, 5.3f}, 70}}, {{5.3f}}, 10.5f, 2},
        {{{cross(), {-1.3f, 4.4f}, 60}}, {{6.6f}}, 8.6f, 2},
        {{conveyor(2.9f, 2.4f)}, {{4.2f}}, 5.8f, 2},
        {{conveyor(2.9f, 2.8f), conveyor(7.1f, 3.2f)}, {{5}}, 9.8f},
        {{{ring(2.2f), {0, 5.4f}, 60, 0}, {ring(2.75f, -1), {0, 5.4f}, -60, 0}}, {{5.4f}}, 10.6f},
        {{{.blocks = ring(2.4f), .initialPosition = {0, 5.1f}, .rotateSpeed = 60, .rotatePingPong = true}},
         {{5.1f}},
         10},
        {{{.blocks = ring(2.5f),
           .initialPosition = {0, 5.2f},
           .rotateSpeed = 65,
           .waypoints = {{{-0.8f, 0}, 0.3f}, {{0.8f, 0}, 0.6f}, {{-0.8f, 0}, 0.3f}},
           .moveSpeed = 1}},
         {{5.2f}},
         10.2f},
        {{{cross(), {1.3f, 4.4f}, 55}, {ring(2.2f), {0, 11.6f}, 80}},
         {{7.7f, {TouchFunction::NextColor}}, {11.6f}},
         16.3f},
    };
    return all;
}

}  // namespace Tovani::Game::Agile::CS

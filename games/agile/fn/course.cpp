/*
 * Builds roofs ahead of the camera and tells where a foot finds ground. A call of follow adds at
 * most one roof: place sets it beyond the last, populate puts figures on it, then bridge decides
 * on the gap before it. Blocks is a pool to reuse; platforms holds copies, so moving a block
 * leaves its old roof in place.
 */
#include "games/agile/fn/course.h"

namespace Tovani::Game::Agile::FN {

constexpr float breather = 10;  // a second's run from one thing to do to the next

// Feet hold until wholly past an edge: with a right edge of 12, a bridge corner at 14 and a foot
// of 0.25, the bridge counts from 12.25 to 13.75, and 13 is halfway between both heights.
std::optional<float> Platform::ground(float at, float foot) const {
    const float start = left() - foot, end = right() + foot;
    if (at > start && at < end) return y;
    const float across = bridge ? (at - end) / (bridge->x - foot - end) : -1;
    if (across < 0 || across > 1) return {};
    return engine::mix(y, bridge->y, across);
}

FNPlatformGenerate::FNPlatformGenerate(engine::Random random, bool longStart) : random(random) {
    Blocks[0] = {.x = longStart ? 15.0f : -11.0f, .width = 46};
    for (size_t i = 1; i < Blocks.size(); ++i)  // waiting behind the start; every third is wide enough for a figure
        Blocks[i] = {.x = -100.0f + i, .width = i % 3 ? 4 : 8.5f};
    platforms.push_back(Blocks[0]);
}

void FNPlatformGenerate::place(Platform& block) {
    const float randY = random.range(-0.7f, 0.7f), randX = random.range(1.7f, 2.7f);
    block.x = platforms.back().right() + randX + block.width / 2;
    block.y = randY;
    platforms.push_back(block);
}

void FNPlatformGenerate::follow(float cameraX, float time) {
    constexpr float sight = 12;  // nothing comes or goes within it
    if (platforms.back().x >= cameraX + sight) return;
    const int count = static_cast<int>(Blocks.size()), randSize = count - random.range(0, count - 1);
    // The leftmost of a random number of first blocks, so blocks early in the array come up more
    // often.
    Platform& block = *std::ranges::min_element(Blocks.begin(), Blocks.begin() + randSize, {}, &Platform::x);
    place(block);
    if (random.chance(coinFrequency)) coins.push_back({{block.x, block.y + 1}, time});
    const size_t before = obstacles.size();
    populate(block);
    // Runs before lastTask moves on to the new figures, since it measures from the task before the
    // gap.
    bridge(before < obstacles.size() ? obstacles[before].position.x : block.right() + breather);
    if (before < obstacles.size()) lastTask = obstacles.back().position.x;

    std::erase_if(platforms, [&](const Platform& old) { return old.right() < cameraX - sight; });
    std::erase_if(obstacles, [&](const FNObstacleController& old) { return old.position.x < cameraX - sight; });
    std::erase_if(coins, [&](const FNCoinController& old) { return time - old.placedAt > old.destroyTime; });
}

void FNPlatformGenerate::bridge(float nextTask) {
    Platform& from = platforms[platforms.size() - 2];
    const Platform& to = platforms.back();
    if (from.right() - lastTask < breather || nextTask - to.left() < breather) from.bridge = {to.left(), to.y};
    else lastTask = to.left();
}

void FNPlatformGenerate::populate(const Platform& platform) {
    const float d = platform.width;
    // A width of 4 gets no figure and 8.5 gets one, exactly in the middle at 4.25. On 46, three
    // figures have a gap of 11.5, each 11 to 12 after the last.
    const int n = d > 14 ? random.range(2, 4) : d > 10 ? random.range(1, 4) : d > 8.5f ? random.range(1, 3) : d > 4;
    const float gap = d / (n + 1), jitter = d <= 8.5f ? 0 : d > 10 && d <= 14 ? 0.3f : 0.5f;
    float x = platform.left();
    for (int i = 0; i < n; ++i) {
        x += random.range(gap - jitter, gap + jitter);
        obstacles.push_back({{x, platform.y}, random.range(0, 3) > 0});
    }
}

}  // namespace Tovani::Game::Agile::FN

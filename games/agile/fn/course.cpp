#include "games/agile/fn/course.h"

namespace Tovani::Game::Agile::FN {

FNPlatformGenerate::FNPlatformGenerate(engine::Random random, bool longStart) : random(random) {
    if (longStart) Blocks[0] = {.x = 14, .width = 52};
    platforms.push_back(Blocks[0]);
    for (size_t i = 1; i < Blocks.size(); ++i) Blocks[i].x = -100.0f + i;  // waiting behind the start
}

void FNPlatformGenerate::place(Platform& block) {
    const float randY = random.range(-0.7f, 0.7f), randX = random.range(1.7f, 2.7f);
    block.x = platforms.back().right() + randX + block.width / 2;
    block.y = randY;
    platforms.push_back(block);
}

void FNPlatformGenerate::follow(float cameraX, float time) {
    constexpr float behind = 9;  // nothing goes in sight
    if (platforms.back().x >= cameraX) return;
    const int count = static_cast<int>(Blocks.size()), randSize = count - random.range(0, count - 1);
    Platform& block = *std::ranges::min_element(Blocks.begin(), Blocks.begin() + randSize, {}, &Platform::x);
    place(block);
    if (random.chance(coinFrequency)) coins.push_back({{block.x, block.y + 1}, time});
    populate(block);

    std::erase_if(platforms, [&](const Platform& old) { return old.right() < cameraX - behind; });
    std::erase_if(obstacles, [&](const FNObstacleController& old) { return old.position.x < cameraX - behind; });
    std::erase_if(coins, [&](const FNCoinController& old) { return time - old.placedAt > old.destroyTime; });
}

void FNPlatformGenerate::populate(const Platform& platform) {
    const float d = platform.width;
    const int n = d > 14 ? random.range(2, 4) : d > 10 ? random.range(1, 4) : d > 8.5f ? random.range(1, 3) : d > 4;
    const float gap = d / (n + 1), jitter = d <= 8.5f ? 0 : d > 10 && d <= 14 ? 0.3f : 0.5f;
    float x = platform.left();
    for (int i = 0; i < n; ++i) {
        x += random.range(gap - jitter, gap + jitter);
        obstacles.push_back({{x, platform.y}, random.range(0, 3) > 0});
    }
}

}  // namespace Tovani::Game::Agile::FN

/*
 * Runs the game without drawing anything. Each advance() may bring a wave, then moves blocks,
 * balls and boosts, and last lets the plane shoot, collect and crash. What happens on the way is
 * queued as events with copies of the blocks, for the scene to fetch with takeEvents(). A crash or
 * clear() pauses the waves and empties the field, and reset() prepares the next run.
 */
#include "games/racing/pb/rules.h"

#include "games/racing/pb/numbers.h"

namespace Tovani::Game::Racing::PB {

// The terms add up as the damage level grows: up to level 4 it is 6, at 5 it is 12, at 11 it is 44
// and at 16 it is 117.
int GameManager::firstAverageHp(int level) {
    return 6 + (level >= 5 ? level * 13 / 10 : 0) + (level >= 11 ? 3 * level - 9 : 0) +
           (level >= 16 ? 4 * level - 12 : 0) + (level >= 19 ? 10 * level - 30 : 0);
}

void GameManager::reset(int damageLevel, int dmg, float atkSpeed) {
    clear();
    score = wave_number = destroyed = 0;
    averageHp = firstAverageHp(damageLevel);
    player.activate(dmg, atkSpeed);
}

// The score and the wave number stay, so they can still be read after the run.
void GameManager::clear() {
    isPaused = true;
    player.active = false;
    blocks.clear();
    balls.clear();
}

void GameManager::advance(float seconds) {
    currentWave.y -= currentWave.speed * seconds;
    // Shots of a boss carry wave 0 and are not counted. A new run has wave number 0 and no blocks,
    // so its first wave comes as soon as the pause ends.
    const bool cleared = std::ranges::count(blocks, wave_number, &Block::wave) == 0;
    if (!isPaused && (cleared || currentWave.y < spawnLine - 1)) SpawnWave();
    moveBlocks(seconds);
    moveBalls(seconds);
    for (Boost& boost : boosts) boost.at.y -= Block::waveSpeed * seconds;
    std::erase_if(boosts, [](const Boost& boost) { return boost.at.y < -8; });
    if (player.active) fly(seconds);
}

void GameManager::SpawnWave() {
    const bool boss = ++wave_number % 13 == 0;
    boss ? spawnBoss() : spawnBlocks();
    // The marker of a normal wave takes about three seconds to sink from 6.5 below -2, and then
    // the next wave comes even if blocks are left. Behind a boss it stands still, so that wave has
    // to be gone first.
    currentWave = {6.5f, boss ? 0 : Block::waveSpeed};
    // Hit points grow with every fourth wave, beginning with the first, and only after that wave
    // has been made. From 6 the first growth leads to 8 or 9.
    if (increaseHp++ % 4 != 0) return;
    struct Growth {
        int untilWave, from, below;
    };
    // The first row that reaches the wave number counts; the huge last one makes sure the search
    // ends.
    constexpr Growth growth[]{{11, 2, 4}, {19, 6, 10}, {29, 13, 17}, {39, 25, 35}, {49, 40, 50}, {1 << 30, 65, 75}};
    const Growth* now = growth;
    while (wave_number > now->untilWave) ++now;
    averageHp = saturated(std::floor(averageHp * 0.16) + averageHp + random.range(now->from, now->below));
}

void GameManager::add(Block block) {
    block.wave = wave_number;
    block.colorIndex = random.range(0, Block::colors);
    blocks.push_back(block);
}

void GameManager::spawnBlocks() {
    --boostFrequency;
    // About one wave in seven brings a boost, but after one at least eight waves of blocks pass
    // without. Boss waves do not count down.
    if (random.range(0, 100) <= 13 && boostFrequency < 0) {
        boostFrequency = 8;
        boosts.push_back(
            {{random.range(-1.5f, 1.5f), 9.75f}, random.chance(0.5f) ? BoostType::dmg : BoostType::atkSpeed});
    }
    const int unbreakable = random.range(0, 100) <= 19 ? random.range(0, 5) : -1;
    // Starting from the unbreakable column forces at least one draw, and the loop goes on until
    // the two differ.
    int weak = unbreakable;
    while (weak == unbreakable) weak = random.range(0, 5);
    std::pair<int, int> percent[]{{120, 150}, {200, 220}, {230, 250}, {270, 300}, {320, 350}};
    random.shuffle(percent);
    // Set after the shuffle, so every wave has one column with at most the average hit points.
    percent[weak] = {75, 100};
    const double average = averageHp;
    for (int i = 0; i < 5; ++i)
        add({.at = {static_cast<float>(i) * 1.1f - 2.2f, 8},
             .hp = drawHp(random, average * percent[i].first / 100, average * percent[i].second / 100),
             .destoyable = i != unbreakable});
}

void GameManager::spawnBoss() {
    const auto boss = [this](float x, double strength, float fall, float size, Boss how) {
        // With an average of 20 a lone Boss1 has 120 hit points, each of a pair 100 and a Boss2
        // 240.
        add({.at = {x, 15}, .hp = saturated(strength * averageHp), .speed = fall, .size = size, .boss = how});
    };
    switch (random.range(0, 3)) {
        case 0: boss(0, 6, 2.8f, 1.8f, {Boss::Boss1, 2, {-1.7f, 1.7f}}); break;
        case 1:
            boss(1.5f, 5, 2.8f, 1.3f, {Boss::Boss1, random.range(2.85f, 3.35f), {0.25f, 1.8f}});
            boss(-1.5f, 5, 2.8f, 1.3f, {Boss::Boss1, random.range(2.85f, 3.35f), {-1.8f, -0.25f}});
            break;
        default: boss(0, 12, 2.55f, 0.8f, {Boss::Boss2, 1.2f, {-1.4f, 1.4f}});
    }
    events.push_back({Event::bossComes, {}});
}

void GameManager::moveBlocks(float seconds) {
    // Shots are gathered here and added after the loop, because growing the vector would
    // invalidate the block at hand.
    std::vector<Block> dropped;
    for (Block& block : blocks) {
        // Noted before the block moves, so that the dive is reported once, in the frame in which
        // it begins.
        const bool calm = block.boss && !block.boss->isFalling();
        if (auto shot = block.advance(seconds, random)) dropped.push_back(*shot);
        if (calm && block.boss->isFalling()) events.push_back({Event::bossDives, block.at});
        // Once set it stays set, even if the block should rise above the line again.
        block.startCollider = block.startCollider || block.at.y < colliderLine;
    }
    blocks.insert(blocks.end(), dropped.begin(), dropped.end());
    std::erase_if(blocks, [](const Block& block) { return block.at.y < -8; });
}

void GameManager::moveBalls(float seconds) {
    for (Ball& ball : balls) ball.at.y += Ball::speed * seconds;
    // A ball hits one block at most and is then gone. A destroyed block is removed at once, so the
    // next ball cannot hit it again.
    std::erase_if(balls, [this](const Ball& ball) {
        const auto met =
            std::ranges::find_if(blocks, [&](auto& block) { return block.touches(ball.at, Ball::radius); });
        if (met == blocks.end()) return ball.at.y > 8.1f;
        hit(*met, ball);
        if (met->hp <= 0) blocks.erase(met);
        return true;
    });
}

void GameManager::SetScore(double addPoints) { score = saturated(score + addPoints); }

void GameManager::hit(Block& block, const Ball& ball) {
    // The event carries no block, which is how the scene tells an unbreakable one.
    if (!block.destoyable) return events.push_back({Event::glanced, ball.at});
    // This must come before the hit points are lowered. Without the damage boost only what is
    // really taken counts: a ball of 10 on a block with 4 left counts as 4.
    if (block.earnScore)
        SetScore(player.dmgBoost ? ball.damage : std::min(ball.damage, block.hp) * (doubleScore >= 1 ? 3.0 : 1.0));
    block.hp -= ball.damage;
    block.sinceHit = 0;
    if (block.hp > 0) return events.push_back({Event::hit, ball.at, block});
    ++destroyed;
    events.push_back({Event::destroyed, block.at, block});
}

void GameManager::fly(float seconds) {
    if (player.advance(seconds)) {
        balls.push_back(player.Shoot());
        events.push_back({Event::shot, balls.back().at});
    }
    std::erase_if(boosts, [this](const Boost& boost) {
        if (distance(boost.at, player.at) > Boost::radius + Player::radius) return false;
        player.take(boost.type);
        events.push_back({Event::boosted, boost.at});
        return true;
    });
    const auto met =
        std::ranges::find_if(blocks, [&](auto& block) { return block.touches(player.at, Player::radius); });
    if (met != blocks.end()) crash(*met);
}

void GameManager::crash(const Block& into) {
    // The events copy the blocks first, since clear() destroys them, and with them the one that
    // `into` refers to.
    for (const Block& block : blocks) events.push_back({Event::exploded, block.at, block});
    events.push_back({Event::crashed, player.at, into});
    --doubleScore;
    clear();
}

}  // namespace Tovani::Game::Racing::PB

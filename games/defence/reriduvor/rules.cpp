/*
 * Runs the rules without any drawing: imps leave a fixed pool, walk straight to the goddess at (0,
 * 0), and end at the fist, at a defence ring or at her. advance() drives everything; it spawns,
 * moves the fist, then moves and tests each imp. What happened is queued as events, and points
 * feed the level, which sets the speed of imps yet to start.
 */
#include "games/defence/reriduvor/rules.h"

#include "platform/kit/towards.h"

namespace Tovani::Game::ReridUvor {

using namespace engine;

namespace {

constexpr int EnemyPoolLength = 20;
constexpr Vec2 SpawnBetween{0.2f, 0.5f};
constexpr float EnemyTemplates[]{11, 12, 13};  // their speeds
struct Zone {
    Vec2 at;
    float width;
};
// One wide zone above and a narrow one at each side; nothing comes from below.
constexpr Zone SpawnerPositions[]{{{0, 62}, 70}, {{-52, 34}, 6}, {{52, 34}, 6}};

}  // namespace

// Indices 7 to 13 share one text. From 14 on each adds a mark, so the last, 17, has four more than
// they do.
std::string warningText(int index) {
    if (index < 2) return index == 0 ? "警告！" : "警告！！";
    if (index < 7) return "一大波色狼！！！";
    std::string text = "一大波色狼来袭！！";
    for (int i = warningCount - 4; i <= index; ++i) text += "！";
    return text;
}

// The level is one more than the index of the last threshold reached, so 5 points give level 2,
// which is announced. The step from 0 to 1 at the first point is silent, as `last_level` is still
// 0.
int ReridScoreManager::AddScore(int add) {
    score += add;
    const int n = static_cast<int>(Levels.size());
    int announced = 0;
    for (int i = 0; i < n; ++i) {
        if (level + 1 >= n - 1) {
            level = n;
        } else if (i + 1 < n && Levels[i].PoinNeeded <= score && score < Levels[i + 1].PoinNeeded) {
            level = i + 1;
            if (last_level != level && last_level >= 1) announced = level;
            last_level = level;
        }
    }
    return announced;
}

float ReridScoreManager::SpeedIncrement() const {
    // AddScore() can set `level` to the size of the list, so the index is held at the last entry.
    return Levels[std::min<size_t>(level, Levels.size() - 1)].SpeedIncrement;
}

// A press turns the fist round at once; holding it for more than 0.2 seconds brings the boost. The
// speed then eases up by a share of the gap: at 60 frames a second the first step goes from 160 to
// about 175. The clamp stops a long frame from overshooting.
void ReridPlayerController::advance(float seconds, bool held, bool pressed) {
    timePress = held ? timePress + seconds : 0;
    if (held) isPushBost = timePress > 0.2f;
    if (!held || !isPushBost) currentSpeed = Speed;
    if (pressed) rotateToRight = !rotateToRight;
    currentSpeed = mix(currentSpeed, isPushBost ? SpeedBoost : Speed, clamp01(seconds * 8));
    angle = std::remainder(angle + seconds * (rotateToRight ? -currentSpeed : currentSpeed), 360.0f);
}

// The shorter way round, between -180 and 180: from 170 to a place at -170 it is 20.
float ReridPlayerController::wayTo(Vec2 place) const { return std::remainder(angleOf(place) - angle, 360.0f); }

// Kind and base speed are drawn once per slot and stay with it for the run.
ReridGameManager::ReridGameManager(Random& dice) : dice(&dice) {
    for (int i = 0; i < EnemyPoolLength; ++i) {
        const int kind = dice.range(0, static_cast<int>(std::size(EnemyTemplates)));
        EnemyPool.push_back({kind, EnemyTemplates[kind]});
    }
}

// Slots are taken in turn, so the twenty-first imp uses the first slot again. One still walking is
// moved back to a spawner and keeps its age.
void ReridGameManager::Spawn() {
    const Zone& zone = dice->pick(SpawnerPositions);
    ReridEnemyController& enemy = EnemyPool[currentPool];
    enemy.at = zone.at + Vec2{dice->range(-zone.width / 2, zone.width / 2), 0};
    enemy.at.x += dice->range(-5, 5);
    if (!std::exchange(enemy.on, true)) enemy.age = 0;
    // Without `started`, a slot would gain speed each time it came round again.
    if (!std::exchange(enemy.started, true)) enemy.Speed += scores.SpeedIncrement();
    currentPool = (currentPool + 1) % EnemyPool.size();
    nextSpawn = clock + dice->range(SpawnBetween.x, SpawnBetween.y);
}

// The rings turn even when no run is on. `nextSpawn` starts at 0, so the first call of a run
// brings an imp at once.
void ReridGameManager::advance(float seconds, bool held, bool pressed) {
    for (ReridAutoRotation& ring : ExtraDefenses)
        ring.angle = std::remainder(ring.angle + ring.Speed * seconds, 360.0f);
    if (!isPlaying) return;
    // The index doubles as the second at which it is due: warning 0 at the start, warning 17 after
    // 17 seconds.
    if (warned < warningCount && clock >= warned) events.push_back({Event::warning, {}, warned++});
    if (clock >= nextSpawn) Spawn();
    clock += seconds;
    fist.advance(seconds, held, pressed);
    for (ReridEnemyController& enemy : EnemyPool) {
        // Also skips the imps that DoDamage() switched off earlier in this same loop.
        if (!enemy.on) continue;
        enemy.age += seconds;
        enemy.at = moveTowards(enemy.at, {}, enemy.Speed * seconds);
        meet(enemy);
    }
}

// Leaves out imps less than 15 from the goddess, which are well inside the fist's circle; null if
// there are no others.
const ReridEnemyController* ReridGameManager::nearest() const {
    const ReridEnemyController* found = nullptr;
    for (const ReridEnemyController& enemy : EnemyPool)
        if (enemy.on && enemy.at.length() > orbit - 5 && (!found || enemy.at.length() < found->at.length()))
            found = &enemy;
    return found;
}

// The fist is tested first, so an imp within reach of both fist and goddess counts as punched.
// Each branch returns, so an imp ends only once.
void ReridGameManager::meet(ReridEnemyController& enemy) {
    const auto end = [&](Event::Kind how) {
        enemy.on = false;
        events.push_back({how, enemy.at, enemy.kind});
    };
    if (distance(enemy.at, fist.at()) < fistRadius + enemyRadius) {
        end(Event::punched);
        if (const int level = scores.AddScore(1)) events.push_back({Event::newLevel, {}, level});
        return;
    }
    if (enemy.at.length() < goddessRadius + enemyRadius) return end(Event::arrived), DoDamage();
    for (ReridAutoRotation& ring : ExtraDefenses) {
        // Finds the arc's point nearest in angle: for a ring at 30 and an imp at 90, the 60
        // between them is cut to 32, giving 62. A ring stops one imp and is then gone.
        const float aside =
            std::clamp(std::remainder(angleOf(enemy.at) - ring.angle, 360.0f), -ring.halfSpan, ring.halfSpan);
        if (!ring.on || distance(enemy.at, Vec2{ring.radius, 0}.rotated(ring.angle + aside)) > enemyRadius) continue;
        ring.on = false;
        return end(Event::swallowed);
    }
}

void ReridGameManager::DoDamage() {
    if (--Lives > 0) return;
    isPlaying = false;
    for (ReridEnemyController& enemy : EnemyPool) enemy.on = false;
}

}  // namespace Tovani::Game::ReridUvor

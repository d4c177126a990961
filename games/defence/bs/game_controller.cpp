/*
 * Steps one run of the game in `advance`: it spawns, fires, moves launchers and bullets, removes
 * dead balls, then lets everything fall and checks for the end. A ball that dies is only marked
 * with `number` 0 and erased later in the same step, because other loops may still be walking the
 * list. What happened is queued as events for `takeEvents`, and weapon stock goes straight to
 * `ItemsManager`.
 */
#include "games/defence/bs/game_controller.h"

#include "platform/kit/geometry.h"
#include "platform/kit/weighted_pick.h"

namespace Tovani::Game::Defence::BS {

namespace {

constexpr float planeRadius = 2.4f;  // the room that a thing keeps free round itself on the spawn line
// The seven ways a bomb shoots, all but straight down. They are not unit vectors, so a diagonal
// bullet travels about 1.41 times as fast.
constexpr Vec2 listDirection[]{{0, 1}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}};

bool touches(Rect box, Vec2 centre, float radius) { return distanceToBox(centre, box) <= radius; }

}  // namespace

// The sides allow for the outline: with a half width of 1.7 the centre stays within 12.375 - 1.7 =
// 10.675 of the middle.
void PlayerController::move(Vec2 by) {
    const float limitRight = seaWidth / 2 - outline.x;
    at = {std::clamp(at.x + by.x, -limitRight, limitRight), std::clamp(at.y + by.y, limitBottom, limitTop)};
}

std::vector<Vec2> PlayerController::guns() const {
    if (gunCount == 1) return {Vec2{}};
    if (gunCount == 2) return {leftGun, rightGun};
    return {Vec2{}, leftGun, rightGun};
}

// Resets the score together with `rampSteps`, so the next speed step again needs 500 fresh points.
// A zero `nextVolley` makes the first step fire at once.
void GameController::PlayingGame() {
    if (gameState == GameState::Playing) return;
    gameState = GameState::Playing;
    score = rampSteps = 0;
    nextVolley = 0;
    player.gunCount = 1;
}

// Only a running game can end, so a second call adds no second `over` event. The remaining balls
// burst without points or drops.
void GameController::GameOver() {
    if (gameState != GameState::Playing) return;
    gameState = GameState::GameOver;
    for (const BallController& ball : listBallControl) events.push_back({Event::ballExplode, ball.at, ball.color});
    listBallControl.clear();
    events.push_back({Event::over});
}

// Each weapon type has one slot: while its launcher is still flying, another of that type is
// refused and no stock is spent.
bool GameController::launch(BoostUpType type) {
    if (gameState != GameState::Playing || launchers[type] || ItemsManager::stock(type) < 1) return false;
    ItemsManager::add(type, -1);
    launchers[type] = {player.at};
    return true;
}

// Outside a run nothing spawns, fires or is caught, but launchers, bullets and items already on
// their way keep moving.
void GameController::advance(float seconds) {
    if (seconds <= 0) return;
    const bool playing = gameState == GameState::Playing;
    if (playing) spawn(), fire(seconds);
    for (BoostUpType type : {MISSILE, BOMB, LASER}) flyLauncher(type, seconds);
    // `fly` runs while this list is being filtered, so it must not add bullets itself.
    std::erase_if(listBulletControl, [&](BulletController& bullet) { return !fly(bullet, seconds); });
    // Dead balls go only now, after launchers and bullets have finished with the list.
    std::erase_if(listBallControl, [](const BallController& ball) { return ball.number == 0; });

    const float fall = currentBallFallingSpeed * seconds;
    for (ItemController& item : items) item.at.y -= fall;
    std::erase_if(items, [&](const ItemController& item) {
        // An item is dropped once it is below -22.2. `catchItem` also hands out the reward, so it
        // must run at most once for an item that it accepts.
        return item.at.y + 2 * itemRadius < player.limitBottom || (playing && catchItem(item));
    });
    bool passed = false;
    for (BallController& ball : listBallControl) {
        ball.at.y -= fall;
        ball.sinceHit += seconds;
        // A ball counts as missed when its centre is a whole diameter below the limit: at full
        // size, below -25.
        passed = passed || ball.at.y + 2 * ball.radius() < player.limitBottom;
    }
    // `GameOver` clears the ball list, so it has to wait until the loop above is done.
    if (passed) GameOver();
    else if (playing) ramp();
}

// Tries one random place per step, just above the view. The choice between coin and ball is kept
// until it finds room; drawing it anew each time would favour coins, which need 3.5 units of room
// against 4.9 for a ball.
void GameController::spawn() {
    if (!placingCoin) placingCoin = dice->chance(coinFequency);
    const Vec2 at{dice->range(view.x + ballRadius, view.right() - ballRadius), view.top() + ballRadius + 0.5f};
    const float room = planeRadius + (*placingCoin ? itemRadius : ballRadius);
    const auto inTheWay = [&](const auto& thing) { return distance(thing.at, at) < room; };
    if (std::ranges::any_of(listBallControl, inTheWay) || std::ranges::any_of(items, inTheWay)) return;
    // The exchange empties the choice, so the next call draws a new one.
    if (*std::exchange(placingCoin, {})) return items.push_back({at, ItemType::COIN});

    BallController ball{.at = at, .scale = dice->range(minBallScale, 1.0f), .color = dice->range(0, ballColors)};
    // The rows are half open, so a scale of 0.55 belongs to the second row alone.
    for (const BallNumberConfig& row : ballNumberConfig)
        if (row.MinScale <= ball.scale && ball.scale < row.MaxScale)
            ball.number = dice->range(row.MinNumber, row.MaxNumber);
    // Spreads the shrinking over the hits, so a ball with one hit left has the smallest scale:
    // from 0.9 with number 21, each hit takes 0.6 / 20 = 0.03.
    ball.scaleDownFactor = (ball.scale - minBallScale) / std::max(1, ball.number - 1);
    listBallControl.push_back(ball);
}

// The wait's remainder is carried over: in whole frames most upgrades would change nothing.
void GameController::fire(float seconds) {
    if (player.gunCount > 1 && (player.extraGunsLeft -= seconds) <= 0) player.gunCount = 1;
    // A long step fires several volleys: with a wait of 0.1182 s, 0.25 s from zero gives three and
    // leaves 0.1046 s. The wait never falls below 0.03 s, which lets the loop end.
    for (nextVolley -= seconds; nextVolley <= 0; nextVolley += DataController::GetShootingWaitTime())
        for (Vec2 gun : player.guns())
            listBulletControl.push_back({player.at + gun + Vec2{0, player.gunReach}, {0, 1}});
}

// False once it is spent.
bool GameController::fly(BulletController& bullet, float seconds) {
    // Moves in two halves so that a fast bullet does not skip a ball: at speed 80 and 1/60 s each
    // half is 0.67, less than the 1.11 at which the smallest ball is hit.
    const Vec2 step = bullet.movingDirection * (DataController::GetBulletSpeed() * seconds / 2);
    for (int half = 0; half < 2; ++half) {
        bullet.at += step;
        for (BallController& ball : listBallControl) {
            // Passes over balls killed earlier in this step and those still wholly above the view.
            if (ball.number == 0 || ball.at.y - ball.radius() >= view.top()) continue;
            if (distance(ball.at, bullet.at) > ball.radius() + bulletRadius) continue;
            events.push_back({Event::bulletHit, bullet.at, ball.color});
            // The last hit destroys the ball without a point, and the bullet is spent either way.
            if (ball.number == 1) return destroy(ball), false;
            --ball.number, ++score;
            ball.scale = std::max(ball.scale - ball.scaleDownFactor, minBallScale);
            ball.sinceHit = 0;
            return false;
        }
    }
    return Rect::centred(view.centre(), view.size() * 1.2f).contains(bullet.at);
}

// A bomb sprays bullets as it rises, while a missile or laser kills every visible ball it touches,
// whatever its number.
void GameController::flyLauncher(BoostUpType type, float seconds) {
    auto& launcher = launchers[type];
    if (!launcher) return;
    launcher->age += seconds;
    launcher->at.y += seconds * (type == MISSILE ? missileMovingSpeed
                                 : type == BOMB  ? bombMovingSpeed
                                                 : laserMovingSpeed);
    if (type == BOMB) {
        // `nextBurst` starts at 0, so the first burst comes with the first step; its bullets
        // already fly in the same `advance`.
        for (; launcher->nextBurst <= launcher->age; launcher->nextBurst += DataController::GetShootingWaitTime())
            for (Vec2 direction : listDirection) listBulletControl.push_back({launcher->at, direction});
    } else {
        const Rect box = Rect::centred(launcher->at, type == MISSILE ? missileSize : laserSize);
        for (BallController& ball : listBallControl)
            if (ball.number > 0 && ball.at.y - ball.radius() < view.top() && touches(box, ball.at, ball.radius()))
                destroy(ball);
    }
    // Emptying the slot is what allows the next launch of this type.
    if (launcher->at.y >= view.y + 1.1f * view.h) launcher.reset();
}

// Marks the ball instead of erasing it, since the callers are looping over the list.
void GameController::destroy(BallController& ball) {
    ball.number = 0;
    events.push_back({Event::ballExplode, ball.at, ball.color});
    CreateBoostUp(ball.at);
}

// One kill in ten drops guns; of the rest one in twenty drops a weapon, 4.5 percent of all kills,
// shared 5 : 3 : 2 between missile, bomb and laser.
void GameController::CreateBoostUp(Vec2 position) {
    if (dice->chance(hiddenGunsFrequency)) return items.push_back({position, ItemType::HIDDEN_GUNS});
    if (!dice->chance(boostUpFrequency)) return;
    constexpr ItemType boostUps[]{ItemType::MISSILE, ItemType::BOMB, ItemType::LASER};
    items.push_back({position, boostUps[chooseRandomWithProbs(*dice, std::array{5.0f, 3.0f, 2.0f})]});
}

bool GameController::catchItem(const ItemController& item) {
    if (!touches(Rect::centred(player.at, player.outline * 2), item.at, itemRadius)) return false;
    events.push_back({item.itemType == ItemType::COIN ? Event::coin : Event::item, item.at});
    // Relies on the weapons being last in `ItemType` and in the order of `BoostUpType`: `BOMB` is
    // 3 there, less 2 gives 1.
    if (item.itemType >= ItemType::MISSILE) {
        ItemsManager::add(
            static_cast<BoostUpType>(static_cast<int>(item.itemType) - static_cast<int>(ItemType::MISSILE)), 1);
    } else if (item.itemType == ItemType::HIDDEN_GUNS && player.gunCount == 1) {
        player.gunCount = dice->chance(0.2f) ? 3 : 2;
        player.extraGunsLeft = player.gunCount == 3 ? tripleGunsTime : doubleGunsTime;
    }
    return true;
}

// Takes at most one step per call: at 1000 points with one step taken, 2 > 1 raises the speed by
// 1. From 1.5 it takes 14 steps to reach 15, the last one cut short.
void GameController::ramp() {
    if (score / scoreToIncreaseBallFallingSpeed <= rampSteps || currentBallFallingSpeed >= maxBallFallingSpeed) return;
    ++rampSteps;
    currentBallFallingSpeed = std::min(currentBallFallingSpeed + ballFallingSpeedIncreaseFactor, maxBallFallingSpeed);
    events.push_back({Event::faster});
}

}  // namespace Tovani::Game::Defence::BS

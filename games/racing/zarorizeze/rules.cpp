/*
 * Simulates one level in fixed steps of a sixtieth of a second, with no drawing of its own. The
 * caller passes taps in, calls advance once a frame and then takes the queued events, which tell
 * the outside what happened. Within a frame the ship moves and collects first, then the launcher
 * may fire, and the missiles fly last, so they are checked against the ship's new place. A cleared
 * level and a lost one both set isGameFinished, and only the lost one sets isGameOver as well.
 */
#include "games/racing/zarorizeze/rules.h"

#include "platform/kit/geometry.h"

namespace Tovani::Game::ZarorIzeze {

using namespace engine;

// The last call loads the launcher, so nextAim has an answer before the first frame.
GameController::GameController(int level, Random random) : level(level), random(random) {
    for (int number = 1; number <= totalCoins; ++number) coins.push_back(number);
    load();
}

// The whole elapsed time is multiplied by the speed, so a change of level in mid-run would make
// the ship jump. At level 1 the speed is 0.55 half turns a second, which gives a lap of about 218
// frames; at level 10 a lap takes 120.
float GameController::shipAngle(float secondsAhead) const {
    return (ship.rotationBaseTime + secondsAhead * ship.dir) * (ship.rotationSpeed + level / 20.0f) * pi;
}

// The first tap only sets the ship moving and keeps its direction. After a tap, three frames must
// pass before the next one is taken.
bool GameController::tap() {
    if (state != GameState::playing || isGameFinished || !ship.canTap()) return false;
    if (ship.canMove) ship.dir = -ship.dir;
    ship.canMove = isGameStarted = true;
    ship.sinceTap = 0;
    return true;
}

void GameController::advance() {
    ship.sinceTap += frameTime;
    if (ship.canMove && !isGameFinished) {
        const Vec2 from = shipPosition();
        ship.rotationBaseTime += frameTime * ship.dir;
        const Vec2 to = shipPosition();
        // The coin is measured against the stretch flown in this frame, not the end point, so a
        // fast ship skips none.
        std::erase_if(coins, [&](int number) {
            const Vec2 coin = coinPosition(number);
            if (distanceToSegment(coin, from, to) > ship.radius + coinRadius) return false;
            events.push_back({Event::collected, coin});
            return true;
        });
        if (coins.empty()) {
            isGameFinished = true;
            events.push_back({Event::cleared, to});
        }
    }

    launcher.waited += frameTime;
    launcher.rotationZ += (frameTime + ship.dir) * -0.5f * (level / 5.0f + 1);
    // The delay is about 0.67 seconds at level 1 and stays at its floor of 0.35 from level 5 on.
    if (isGameStarted && !isGameFinished && launcher.waited >= launcher.missileCreationDelay(level)) launch();
    // Going backwards, an erased missile shifts only those that have already flown.
    for (size_t i = missiles.size(); i-- > 0;)
        if (!fly(missiles[i])) missiles.erase(missiles.begin() + static_cast<long>(i));
}

Vec2 GameController::aimIn(float seconds) const {
    const auto foreseen = [&](float lead) { return ship.onOrbit(shipAngle(seconds + lead)); };
    // x and y are foreseen with different leads, so the aim is near the ship's path but not
    // exactly on it. A sum of zero would leave the missile at the centre for good, hence the
    // fallback to straight up.
    const float positionPredictionX = foreseen(launcher.lead.x).x, positionPredictionY = foreseen(launcher.lead.y).y;
    const Vec2 aim = (foreseen(0) + Vec2{positionPredictionX, positionPredictionY}).normalized();
    return aim == Vec2{} ? Vec2{0, 1} : aim;
}

Vec2 GameController::nextAim() const {
    // At least one frame is foreseen, because advance moves the ship before it launches.
    return aimIn(std::max(frameTime, launcher.missileCreationDelay(level) - launcher.waited));
}

void GameController::load() {
    launcher.waited = 0;
    launcher.lead = {random.range(0.1f, 1.8f), random.range(0.1f, 1.8f)};
}

void GameController::launch() {
    missiles.push_back({.moveDirection = aimIn(0)});
    events.push_back({Event::fired, aimIn(0)});
    // The new leads are drawn only after both uses of the old ones, so the event and the missile
    // agree, and the next shot can be shown early.
    load();
}

// In single steps, so that the fast missiles of late levels skip over nothing.
bool GameController::fly(MissileController& missile) {
    if (missile.stuck && (*missile.stuck -= frameTime) <= 0) {
        events.push_back({Event::fizzled, missile.position});
        return false;
    }
    // Each step covers 0.1, less than the 0.16 at which a missile meets a coin. Level 5 takes two
    // steps a frame and level 20 five. A stuck missile runs through the loop too, so the ship can
    // still hit it.
    for (int steps = missileStepFactor(); steps > 0; --steps) {
        if (!missile.stuck) missile.position += missile.moveDirection * missile.missileSpeed;
        const auto meets = [&](Vec2 place, float radius) {
            return distance(missile.position, place) < radius + missile.radius;
        };
        const bool atShip = !isGameOver && meets(shipPosition(), ship.radius);
        const bool atCoin =
            !missile.stuck && std::ranges::any_of(coins, [&](int n) { return meets(coinPosition(n), coinRadius); });
        // Once the level is decided, missiles vanish at the ship or a coin without an event.
        if (isGameFinished && (atShip || atCoin)) return false;
        if (atShip) {
            hitAStuckOne = missile.stuck.has_value();
            PlayGameover();
            return false;
        }
        if (atCoin) {
            missile.stuck = missile.stuckSeconds;
            events.push_back({Event::stuck, missile.position});
        }
    }
    if (!missile.passed && missile.position.length() > ship.orbitRadius + 0.3f) {
        missile.passed = true;
        events.push_back({Event::passed, missile.position});
    }
    return missile.position.length() < missile.outOfView;
}

void GameController::PlayGameover() {
    isGameFinished = isGameOver = true;
    state = GameState::gameOver;
    events.push_back({Event::exploded, shipPosition()});
}

}  // namespace Tovani::Game::ZarorIzeze

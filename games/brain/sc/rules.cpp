/*
 * Runs the shooting game without drawing it. HandleShootButton() replaces the shooter with a
 * bullet, and advance() turns the clocks, runs the timers and moves the bullet through fly(). A
 * clock that is touched goes to hit(), which makes it the next shooter and sets off its effect; a
 * bullet that leaves the view ends the run until RetryLastShoot(). What happened is added to
 * events. StarTime is a countdown of its own and knows nothing of the controller.
 */
#include "games/brain/sc/rules.h"

#include "engine/core/concat.h"

namespace Tovani::Game::Brain::SC {

static_assert(gridPoints >= maxClockNumber, "an endless run always finds a free point");

float ClockController::size() const {
    if (isScalingUp()) return sinceMade / clockScaleUpTime;
    return 1 + 0.1f * std::max(0.0f, 1 - std::fabs(sinceHit / clockScaleBounceTime - 1));
}

GameController::GameController(engine::Random& random, const LevelData& level)
    : gameMode(GameMode::Quest), random(&random) {
    for (const ClockData& data : level.listClockData) CreateClockByClockData(data);
}

GameController::GameController(engine::Random& random) : gameMode(GameMode::Endless), random(&random) {
    while (std::ssize(clocks) < maxClockNumber) addRandomClock();
    RandomAShootingClock();
}

void GameController::CreateClockByClockData(const ClockData& data) {
    // The braces fill the data, the angle and the colour. sinceMade keeps its default, so a clock
    // made here is full-grown at once.
    clocks.push_back({data, 0, random->range(0, 60)});
}

void GameController::CreateClockByPosition(Vec2 position, ClockType type) {
    const float scale = random->range(minClockScale, maxClockScale);
    CreateClockByClockData({false,
                            type,
                            static_cast<ArrowRotatingDirection>(random->chance(0.5f)),
                            random->range(minRotatingSpeed, maxRotatingSpeed),
                            position,
                            {scale, scale}});
    // Starts the growth, which CreateClockByClockData() leaves out.
    clocks.back().sinceMade = 0;
}

// Both chances of one half must come up for a special clock, so about three in four are NORMAL.
ClockType GameController::randomType() {
    if (!random->chance(unNormalClockFrequency)) return ClockType::NORMAL;
    const auto special = static_cast<ClockType>(random->range(1, 6));
    return random->chance(specialClockFrequency) ? special : ClockType::NORMAL;
}

void GameController::addRandomClock() {
    Vec2 point;
    // Draws until a point is free. Callers add only below 15 clocks, so at least 6 of the 20
    // points are. Equality is enough here, since the clocks of an endless run all get their
    // positions from gridPoint().
    do point = gridPoint(random->range(0, gridPoints));
    while (std::ranges::count(clocks, point, &ClockData::position));
    CreateClockByPosition(point, randomType());
}

void GameController::RandomAShootingClock() { random->pick(clocks).isShootingClock = true; }

const ClockController* GameController::shooter() const {
    const auto found = std::ranges::find(clocks, true, &ClockData::isShootingClock);
    return found == clocks.end() ? nullptr : &*found;
}

void GameController::HandleShootButton() {
    // There is no shooter while a bullet flies or a filled grid still waits for one, so neither
    // allows a second shot.
    if (untilShooting > 0 || !shooter()) return;
    // A copy, since adding a clock may move the others in memory and the shooter itself is erased
    // below.
    const ClockController from = *shooter();
    lastShootingClock = from;
    bullet = {from.BulletPosition(), from.ShootingDirection()};
    // The count stays at 5 until a BIG_BULLET clock is hit. The next five shots are then three
    // times as large and take it to 0, and the sixth is normal again and ends the effect.
    if (!isBigBulletClock) bigBulletTimeTemp = bigBulletTime;
    else if (bigBulletTimeTemp == 0) isBigBulletClock = false;
    else --bigBulletTimeTemp, bullet->radius *= bigBulletScaleUp;
    // Added before the shooter goes, so that no new clock appears where the bullet starts. The
    // first shot takes 15 clocks to 14; after that each shot adds one and removes one.
    if (gameMode == GameMode::Endless && std::ssize(clocks) < maxClockNumber) addRandomClock();
    std::erase_if(clocks, [](const ClockData& clock) { return clock.isShootingClock; });
    events.push_back({Event::shot, from, from.position});
}

void GameController::advance(float seconds) {
    // These timers run in every state, even after a miss.
    untilShooting -= seconds;
    for (float& timer : wallTimers) timer -= seconds;
    if (std::erase_if(wallTimers, [](float timer) { return timer <= 0; })) wallsOn = false;
    if (state != GameState::Playing) return;
    for (ClockController& clock : clocks) {
        clock.sinceMade += seconds;
        clock.sinceHit += seconds;
        // The hand of a special clock stands still until that clock becomes the shooter.
        if (clock.isShootingClock || clock.clockType == ClockType::NORMAL)
            clock.angle = std::fmod(clock.angle + clock.turning() * seconds, 360.0f);
    }
    if (untilNewShooter && (*untilNewShooter -= seconds) <= 0) untilNewShooter.reset(), RandomAShootingClock();
    // At 60 frames a second the bullet covers about 0.17 in a frame. Four steps of 0.04 each are
    // shorter than its radius of 0.09, so it doesn't jump over the edge of a clock.
    constexpr int sweeps = 4;
    for (int i = 0; i < sweeps && bullet; ++i) fly(seconds / sweeps);
}

void GameController::fly(float seconds) {
    Vec2 &at = bullet->bulletPos, &way = bullet->movingDirection;
    at += way * (bulletSpeed * seconds);
    // The return matters: hit() resets the bullet and may clear the clocks, after which neither
    // the loop nor the references above may be used.
    for (ClockController& clock : clocks)
        if (distance(at, clock.position) < clock.radius() * clock.size() + bullet->radius) return hit(clock);
    if (wallsShown()) {
        // Shrunk by the radius, so the bullet's edge meets the wall: a normal one turns at x 2.63,
        // not 2.72.
        const Rect room = walls.grown(-bullet->radius);
        const Vec2 before = way;
        // Only a bullet on its way out is turned. One that is still outside at the next step would
        // otherwise be turned back again.
        if (way.x < 0 ? at.x < room.x : at.x > room.right()) way.x = -way.x;
        if (way.y < 0 ? at.y < room.y : at.y > room.top()) way.y = -way.y;
        if (way != before) events.push_back({Event::bounced, {}, at});
    }
    // The position as a share of the viewport. Above and at the sides a tenth more is allowed, but
    // the lowest tenth already counts as out: in the default viewport a bullet is lost below y -4
    // or above 6.
    const float x = (at.x - viewport.x) / viewport.w, y = (at.y - viewport.y) / viewport.h;
    if (x >= -0.1f && x <= 1.1f && y >= 0.1f && y <= 1.1f) return;
    state = GameState::GameOver;
    // Must come before the reset, as the position is a reference into the bullet.
    events.push_back({Event::missed, {}, at});
    bullet.reset();
}

void GameController::hit(ClockController& clock) {
    bullet.reset();
    // The shooter was erased when it shot, so one clock left means that this was the last. Its
    // effect is skipped, and the event takes its copy before the clocks are cleared.
    if (clocks.size() == 1) {
        events.push_back({Event::passed, clock, clock.position});
        state = GameState::LevelCompleted;
        wallsOn = false;
        return clocks.clear();
    }
    score += gameMode == GameMode::Endless;
    events.push_back({Event::hit, clock, clock.position});
    // Set before the effects, because FILL_GRID replaces all clocks and leaves this reference
    // dangling.
    clock.isShootingClock = true;
    // A clock that is still growing goes on growing instead of bouncing.
    if (!clock.isScalingUp()) clock.sinceHit = 0;
    switch (clock.clockType) {
        case ClockType::NORMAL: break;
        case ClockType::BIG_BULLET: isBigBulletClock = true; break;
        case ClockType::FILL_GRID: HandleFillGridEvent(); break;
        case ClockType::SPEED_UP: HandleChangeSpeedEvent(false); break;
        case ClockType::SPEED_DOWN: HandleChangeSpeedEvent(true); break;
        case ClockType::WALL: wallsOn = true, wallTimers.push_back(showWallsTime); break;
    }
}

void GameController::HandleFillGridEvent() {
    // This also removes the clock just made the shooter. The new ones can be hit by nothing until
    // a shooter is picked, 0.3 s later, when they are full-grown.
    clocks.clear();
    for (int i = 0; i < gridPoints; ++i) CreateClockByPosition(gridPoint(i), ClockType::NORMAL);
    untilNewShooter = clockScaleUpTime;
}

void GameController::HandleChangeSpeedEvent(bool isTurnDown) {
    for (ClockData& clock : clocks) clock.arrowRotatingSpeed = isTurnDown ? minRotatingSpeed : maxRotatingSpeed;
}

void GameController::RetryLastShoot() {
    if (state != GameState::GameOver) return;
    // All clocks are made anew from their data, so every hand points straight up again, and the
    // one that missed is back as the shooter.
    const auto listClocksData = std::exchange(clocks, {});
    CreateClockByClockData(lastShootingClock);
    for (const ClockData& data : listClocksData) CreateClockByClockData(data);
    state = GameState::Playing;
}

void StarTime::CountDownGetStarTime(float from) {
    start = from;
    // The running second is already taken off and counted in t, so 20 seconds start as "19.99".
    secondsLeft = from - 1;
    t = 0;
    over = from <= 0;
}

void StarTime::advance(float seconds) {
    // One call takes off one second at most; the rest stays in t for the next call.
    if (over || (t += seconds) < 1) return;
    over = secondsLeft <= 0;
    if (!over) secondsLeft -= 1, t -= 1;
}

void StarTime::RetryLastShoot() {
    // Once time has run out, a continue gives three stars for good. Otherwise the count starts
    // over from the whole seconds left: from 12 it goes on with 11, above the 7.92 that three
    // stars need.
    if (over) continued = true;
    else CountDownGetStarTime(secondsLeft > 0 ? secondsLeft : 2);
}

std::string StarTime::text() const {
    return engine::concat(std::max(0, static_cast<int>(secondsLeft)), ".",
                          static_cast<int>(99 * (1 - engine::clamp01(t))));
}

}  // namespace Tovani::Game::Brain::SC

/*
 * Runs a level from its choice to its result. createLevel builds level, tower, ball and camera
 * from one level number. Then update steps the level, moves the ball to match and hands the step
 * to show, which turns it into sounds, effects and the next game state; lateUpdate brings the
 * camera after. A death or a pass ends the run through the shell. user.level is rewritten on the
 * way, to a checkpoint or the next level, so number is what tells which level is on screen.
 */
#include "games/eliminate/jh/game_manager.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/eliminate/jh/ball.h"
#include "games/eliminate/jh/time_bar.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/levels/testing_level.h"
#include "platform/gameframework/panels/timed_offer.h"
#include "platform/look/hand.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::JH {

using namespace engine;

namespace {

constexpr float uIFadingTime = 2;
constexpr int reviveWaitTime = 4;
constexpr const char* MaxPassedLevel_KEY = "DerivAdezoMaxPassedLevel";
constexpr Vec3 eye{0, 9.6f, -17};

/// The first level after the app's start is the last checkpoint; later ones follow what was just played. Asked again
/// when a run begins: on a new phone the checkpoint comes from the server.
void chooseLevel(GameUser& user) {
    static bool isRestart = false;
    // True for the first call since the app started, whichever scene makes it; later calls keep
    // the level already in user.
    if (!std::exchange(isRestart, true)) {
        user.level = settings().getInt(MaxPassedLevel_KEY, 1);
        settings().setInt(MaxPassedLevel_KEY, user.level);
    }
    // The checkpoint is a lower bound: with level 3 in hand and 6 from the server, play begins at
    // 6. A testing level overrides both.
    user.level = std::max({1, user.level, user.number("max_passed_level")});
    if (testingLevel() != 0) user.level = testingLevel();
}

/// Evening sky with stars; the moon is a friend of its own.
void drawSky(Painter& p, Rect) {
    look::drawSky(p, {}, {.light = {0, 60}, .reach = 840, .glow = rgb(0xFFC4C4, 0.6f)},
                  {{{-330, -250}, 420, 0.1f}, {{390, -520}, 520, 0.12f}});
    look::drawStars(p, {-500, 40, 1000, 780}, 12);
}

}  // namespace

GameManager::GameManager() : camera(shell.deepWorld(eye)) {
    camera.fogRound = true;
    camera.fogStart = 4.5f, camera.fogEnd = 12;
    shell.sky().child("Stars").add<look::Drawing>(drawSky);
    moon = shell.sky()
               .child("Moon")
               .at(330, std::min(330.0f, stage().screen().y / 2 - 470))
               .add<look::Friend>("full-moon-face", 210);
    tower = stage().create("Tower").at(0, 0, Shape::axis).add<Tower>(icing);
    ball = stage().create("Ball").add<Ball>(icing);
    timeBar = shell.over().child("TimeBar").sized(640, 76).at(0, stage().screen().y / 2 - look::Hud::below() - 38);
    timeBar->add<TimeBar>(level, shell.palette);
}

// Order matters: the icing gets its colours and the level its rings before the tower is built from
// them, and the ball must have its place before the camera is set over it.
void GameManager::createLevel() {
    chooseLevel(shell.user());
    number = shell.user().level;
    const LevelData& data = dataOf(number);
    icing.colour(data.colors);
    level.emplace(data, dice());
    tower->createLevel(*level);
    tower->object().setRotation({});
    ball->follow(*level);
    // Height and distance are chosen so that the camera starts exactly where it wants to be and
    // does not drift before the first fall.
    cameraController = {.height = eye.y, .originalDistance = eye.y - level->player.height};
    // Places the camera now instead of leaving it at the last level's end until the next frame.
    lateUpdate();
}

// Builds the level again although awake has done so, because the checkpoint may have changed
// since.
void GameManager::startRun() {
    createLevel();
    moon->cheerUp();
    gameState = GameState::Playing;
    isRevived = false;
    fadeOutPanel();
    if (hint) hint->destroy();
    if (number == 1)
        hint = shell.over().child("Hint").with<look::Hand>(
            [this] { return isFinishedFading ? look::Gesture::hold({{-330, -600}, {330, -600}}) : look::Gesture{}; });
}

// While the cover fades, update ignores the thumbs and tells the level that the opening is not
// over. Both end after the same two seconds.
void GameManager::fadeOutPanel() {
    isFinishedFading = false;
    Object& cover = shell.over().child("Cover").stretched();
    cover.add<look::Card>(0.0f, shell.palette.deep.alpha(0.5f));
    cover.fadeTo(0, uIFadingTime, ease::linear).then([&cover] { cover.destroy(); });
    after(uIFadingTime, [this] { isFinishedFading = true; });
}

look::Readings GameManager::readings() const {
    const int best = shell.user().best_level;
    return {.score = name(), .best = best > 0 ? concat("最佳 第", best, "关") : ""};
}

// After a death the tower begins again at the last checkpoint.
void GameManager::onResult() {
    // A passed level has already set the next one, which must stay.
    if (gameState != GameState::GameOver) return;
    shell.user().level = std::max(1, shell.user().number("max_passed_level"));
    shell.save();
}

// Whoever goes after a passed level, or in the middle of one, has reached it as a death would say.
void GameManager::onRunLeft(Leaving why) {
    if (why == Leaving::forReplay) return;  // the next level, or this one again: the run goes on
    // The report must carry the level being left, the save the one to come. After passing 7,
    // user.level is 8: it is 7 while progress is told, then 8 again.
    const int next = shell.user().level;
    decreaseCurrentLevel();
    shell.tellProgress();
    shell.user().level = next;
    shell.save();
}

void GameManager::update() {
    // A passed level still steps, so the ball goes on moving behind the result.
    if (!ballMoves() || Time::delta <= 0) return;
    const int held = thumbs.side();
    if (level->player.isLiving() && isFinishedFading && held) {
        if (hint) hint->destroy();
        level->rotator.turn(held < 0, Time::delta);
        tower->object().setRotation(Quat::euler({0, level->rotator.degrees, 0}));
    }
    // Read before the step, so that a number is called once, as it changes: going from 6 to 5
    // shouts 5, and 0 is left to the end of the run.
    int before = secondsLeft(*level);
    auto step = level->step(Time::delta, isFinishedFading);
    if (int now = secondsLeft(*level); now < before && now > 0 && now <= 5) {
        sounds().play("count");
        look::shoutOut(shell.over(), {0, stage().screen().y / 2 - look::Hud::below() - 220}, std::to_string(now),
                       shell.palette, 108);
    }
    // Must come before show, which takes the ball's place for its effects.
    ball->follow(*level);
    show(step);
}

void GameManager::lateUpdate() {
    timeBar->setHidden(!ballMoves());
    if (!level) return;
    // Uses the height that update has just set. The fog centre goes down with the camera and keeps
    // its distance to it.
    cameraController.follow(level->player, Time::delta);
    camera.object().at(0, cameraController.height, eye.z);
    camera.fogCentre = {0, cameraController.height - cameraController.originalDistance - 2.5f, Shape::axis};
}

// --- what happens, seen and heard ---

void GameManager::show(const Level::Step& step) {
    Vec3 at = ball->place();
    if (step.passedRing) {
        // The step has already moved on to the next ring, so the one just passed is one back.
        tower->leaveBehind(level->helixDetector.currentHelix - 1);
        sounds().play("ring", {.variant = level->helixDetector.passedCount});
        if (level->helixDetector.passedCount >= Level::helixPassedCountForBreak)
            shell.shout(at + Vec3{2.2f, 0.5f, 0}, "×" + std::to_string(level->helixDetector.passedCount));
    }
    if (step.landed) {
        // From here on the effects belong to the point of contact. Without a landing, as when time
        // runs out, they stay at the ball.
        at = {step.x, step.top, at.z};
        tower->createBallSplat(step.ring, at);
        shell.bursts().dust(shell.seenAt(at).xy());
    }
    switch (step.contact) {
        case Level::Contact::None: break;
        case Level::Contact::Bounce: sounds().play("bounce"); break;
        case Level::Contact::Smash: shatterAllPieces(step.ring, at); break;
        case Level::Contact::Death: gameOver(at, false); break;
        case Level::Contact::TimeUp: gameOver(at, true); break;
        case Level::Contact::Finish: passLevel(at); break;
    }
}

void GameManager::shatterAllPieces(int ring, Vec3 at) {
    sounds().play("break");
    tower->ring(ring).shatterAllPieces();
    tower->createFadingHelix(tower->ringAt(ring).worldPosition());
    shell.bursts().crumbs(shell.seenAt(at).xy(), icing.brokenPieceMaterial->color, 14);
    shell.bursts().spark(shell.seenAt(at).xy(), 130);
    shell.shout(at + Vec3{0, 2.9f, 0}, "粉碎！", 108);
    camera.shake(0.25f);
    moon->hop();
}

void GameManager::gameOver(Vec3 at, bool timeUp) {
    if (hint) hint->destroy();
    sounds().play("fail");
    shell.bursts().crumbs(shell.seenAt(at).xy(), icing.ballMaterial->color, 16);
    camera.shake(0.3f);
    moon->droop();
    gameState = GameState::GameOver;
    const auto offer = [this](look::Panel& result) {
        // Asked when the panel takes its extras. One revival a level, and none with a tenth of a
        // second or less on the clock.
        if (!isRevived && level->timeLeft() > 0.1f)  // else the clock would end it at once
            addTimedOffer(result, {"ui/play", "复活", [this] { setContinueGame(); }}, reviveWaitTime);
    };
    // Only a passed level wins a product: a death says where the player stands.
    shell.endRun({.outcome = ChallengeUser::Playing(shell.spec) ? Outcome::lost : Outcome::over,
                  .title = "GameOver!",
                  .reason = timeUp ? "时间到了" : "碰到危险的色块了",
                  .figure = name(),
                  .more = offer,
                  .delay = 0.5f});
}

// Free, and once a level.
void GameManager::setContinueGame() {
    isRevived = true;
    gameState = GameState::Playing;
    // onResult may have put the checkpoint here. Whoever died in 9 with checkpoint 6 goes on in 9,
    // not 6.
    shell.user().level = number;
    shell.resumeRun();
    level->setContinueGame();
    // Shown after the level has been revived, so that the ring on screen matches what the level
    // now holds.
    tower->ring(level->helixDetector.currentHelix)
        .show(level->rings[static_cast<size_t>(level->helixDetector.currentHelix)]);
    moon->cheerUp();
}

// One back after a pass, which has moved on to number + 1; no change in the middle of a level.
void GameManager::decreaseCurrentLevel() { shell.user().level = number; }

void GameManager::passLevel(Vec3 at) {
    gameState = GameState::PassLevel;
    sounds().play("success");
    tower->createFadingHelix(at - Vec3{0, 0.05f, 0});
    shell.bursts().spark(shell.seenAt(at).xy(), 130);
    moon->hop();

    GameUser& user = shell.user();
    if (testingLevel() == 0) {
        // Only levels in savedLevels become checkpoints, and the larger value wins. The next level
        // is set either way, but after a pass without a checkpoint a later death falls back to the
        // older one.
        if (savedLevels.contains(number))
            user.set("max_passed_level", std::max(number, user.number("max_passed_level")));
        user.level = number + 1;
    }
    shell.save();
    const auto again = [this] {
        // Without this the replay would start the next level.
        decreaseCurrentLevel();
        shell.replay();
    };
    // Compared here, before endRun, and kept by value, so the panel shows the result as it stood
    // at the pass.
    const auto medal = [higher = user.level > user.best_level](look::Panel& result) {
        if (higher) result.note("1st-place-medal", "新纪录", true);
    };
    shell.endRun({.outcome = Outcome::passed,
                  .title = "Level Completed",
                  .figure = name(),
                  .stars = level->stars(),
                  .starTimes = {1, 1.5f, 2},
                  .facts = {{"stopwatch", "用时", concat(static_cast<int>(std::ceil(level->timeCount)), "秒")},
                            {"trophy", "此前最佳", user.best_level > 0 ? concat("第", user.best_level, "关") : "暂无"}},
                  .more = medal,
                  .replay = again,
                  .delay = 0.5f,
                  .counts = ChallengeUser::Playing(shell.spec),
                  .fanfare = false});
}

}  // namespace Tovani::Game::Eliminate::JH

/*
 * Plays one level on screen. build() makes the level, its tower, ball and camera start; startRun()
 * builds anew and opens the run. Then update() turns the tower, steps the rules, and hands the
 * resulting Step to show(), which picks sounds and effects and ends the run through die() or
 * pass(). lateUpdate() moves the camera after the ball. The flag `running` falls only on death,
 * and both update() and onResult() depend on that.
 */
#include "games/eliminate/jh/play.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/eliminate/jh/ball.h"
#include "platform/account/challenge.h"
#include "platform/look/hand.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::JH {

using namespace engine;

namespace {

// Shared by the cover's fade and the timer that sets `opened`, so the tower can be turned just as
// the picture is clear.
constexpr float openingSeconds = 2;
constexpr Vec3 eye{0, 9.6f, -17};

/// The first level after the app's start is the last checkpoint; later ones follow what was just played. Asked again
/// when a run begins: on a new phone the checkpoint comes from the server.
void chooseLevel(GameUser& user) {
    // Lives as long as the process, so only the first call drops the stored level. With level 7
    // stored and checkpoint 5 passed, the first call gives 5; a later call with 7 keeps 7.
    static bool begun = false;
    if (!std::exchange(begun, true)) user.level = 0;
    user.level = std::max({1, user.level, user.number("max_passed_level")});
}

/// Evening sky with stars; the moon is a friend of its own.
void drawSky(Painter& p, Rect) {
    look::drawSky(p, {}, {.light = {0, 60}, .reach = 840, .glow = rgb(0xFFC4C4, 0.6f)},
                  {{{-330, -250}, 420, 0.1f}, {{390, -520}, 520, 0.12f}});
    look::drawStars(p, {-500, 40, 1000, 780}, 12);
}

}  // namespace

// eyeAbove gets its real value in build(); until then lateUpdate() returns early because there is
// no level.
Play::Play() : camera(shell.deepWorld(eye)), eyeAbove(0) {
    camera.fogRound = true;
    camera.fogStart = 4.5f, camera.fogEnd = 12;
    shell.sky().child("Stars").add<look::Drawing>(drawSky);
    // Half the screen's height less 470 lowers the moon on short screens: 1400 high gives 230, and
    // from 1600 on it stays at 330.
    moon = shell.sky()
               .child("Moon")
               .at(330, std::min(330.0f, stage().screen().y / 2 - 470))
               .add<look::Friend>("full-moon-face", 210);
    tower = stage().create("Tower").at(0, 0, Shape::axis).add<Tower>(icing);
    ball = stage().create("Ball").add<Ball>(icing);
}

// The order matters: the level number picks the data, the data the colours and the rules, and
// tower and ball are then set up from that finished level. The camera's height over the ball is
// taken here once and kept for the whole descent. The closing lateUpdate() puts the fog in place
// before the first frame.
void Play::build() {
    chooseLevel(shell.user());
    number = shell.user().level;
    const LevelData& data = dataOf(number);
    icing.colour(data.colors);
    level.emplace(data, dice());
    tower->build(*level);
    tower->object().setRotation({});
    ball->follow(*level);
    eyeAbove = eye.y - level->ballHeight;
    camera.object().at(eye);
    follow = {};
    lateUpdate();
}

// awake() has built a level already; building again picks up a checkpoint or level that has
// changed since. `opened` stays false until the fade ends, which holds back both the turning and
// the clock while the ball is already bouncing.
void Play::startRun() {
    build();
    moon->cheerUp();
    running = true;
    opened = false;
    Object& cover = shell.over().child("Cover").stretched();
    cover.add<look::Card>(0.0f, shell.palette.deep.alpha(0.5f));
    cover.fadeTo(0, openingSeconds, ease::linear).then([&cover] { cover.destroy(); });
    after(openingSeconds, [this] { opened = true; });
    // A hint left from an earlier run goes first, so that two never lie over each other.
    if (hint) hint->destroy();
    if (number == 1)
        hint = shell.over().child("Hint").with<look::Hand>([] {
            return look::Gesture::hold({{-330, -600}, {330, -600}});
        });
}

// The score shown is the level's name, not a number of points. Without a best level yet the text
// stays empty.
look::Readings Play::readings() const {
    const int best = shell.user().best_level;
    return {.score = name(), .best = best > 0 ? concat("最佳 第", best, "关") : "", .progress = level->timeLeft()};
}

// After a death the tower begins again at the last checkpoint.
void Play::onResult() {
    // pass() leaves `running` true, so after a passed level this returns and the next level it
    // stored survives. Only a death goes on to the checkpoint, or to level 1 if there is none.
    if (running) return;
    shell.user().level = std::max(1, shell.user().number("max_passed_level"));
    shell.save();
}

// Goes on after a passed level too, so the ball keeps bouncing behind the result; a death stops
// it.
void Play::update() {
    if (!running || Time::delta <= 0) return;
    if (level->state == Level::Living && opened && Input::held() && !Input::overControl()) {
        if (hint) hint->destroy();
        level->turn(Input::position().x <= stage().screen().x / 2, Time::delta);
        tower->object().setRotation(Quat::euler({0, level->degrees, 0}));
    }
    // Seconds are read before and after the step, so each number is called once, in the frame
    // where it changes. From 5.01 to 4.99 seconds left the rounded value goes from 6 to 5 and "5"
    // appears. Zero is left out, since the time is up then.
    int before = secondsLeft();
    auto step = level->step(Time::delta, opened);
    if (int now = secondsLeft(); now < before && now > 0 && now <= 5) {
        sounds().play("count");
        look::shoutOut(shell.over(), {0, stage().screen().y / 2 - look::Hud::below() - 100}, std::to_string(now),
                       shell.palette, 108);
    }
    // The ball moves first, because show() asks it for its place.
    ball->follow(*level);
    show(step);
}

void Play::lateUpdate() {
    if (!level) return;
    // The camera only goes down: it stays put while the ball rises or bounces, and once the level
    // is passed or lost.
    float height = camera.object().position().y, wanted = level->targetHeight + eyeAbove;
    if (level->state == Level::Living && height > wanted)
        camera.object().at(0, follow(height, wanted, 0.2f, Time::delta), eye.z);
    camera.fogCentre = {0, camera.object().position().y - eyeAbove - 2.5f, Shape::axis};
}

// Rounded up, so the last second counts as 1 until the time has wholly run out.
int Play::secondsLeft() const {
    return static_cast<int>(std::ceil(static_cast<float>(level->timeToPass) - level->timeCount));
}

// --- what happens, seen and heard ---

void Play::show(const Level::Step& step) {
    Vec3 at = ball->place();
    if (step.passedRing) {
        // The step has already moved on to the next ring, so the one just passed is one less.
        tower->leaveBehind(level->below - 1);
        sounds().play("ring", {.variant = level->passedCount});
        if (level->passedCount >= Level::passedCountForBreak)
            shell.shout(at + Vec3{2.2f, 0.5f, 0}, "×" + std::to_string(level->passedCount));
    }
    // From here the effects sit where a feeler touched, on top of the ring, and no longer at the
    // ball's middle. The ring's number may be one past the last ring, which is the finish.
    if (step.landed) {
        at = {step.x, step.top, at.z};
        tower->splat(step.ring, at);
        shell.bursts().dust(shell.seenAt(at).xy());
    }
    switch (step.contact) {
        case Level::Contact::None: break;
        case Level::Contact::Bounce: sounds().play("bounce"); break;
        case Level::Contact::Smash: smash(step.ring, at); break;
        case Level::Contact::Death: die(at, "碰到危险的色块了"); break;
        case Level::Contact::TimeUp: die(at, "时间到了"); break;
        case Level::Contact::Finish: pass(at); break;
    }
}

void Play::smash(int ring, Vec3 at) {
    sounds().play("break");
    tower->ring(ring).smash();
    tower->shockwave(tower->ringAt(ring).worldPosition());
    shell.bursts().crumbs(shell.seenAt(at).xy(), icing.broken->color, 14);
    shell.bursts().spark(shell.seenAt(at).xy(), 130);
    shell.shout(at + Vec3{0, 2.9f, 0}, "粉碎！", 108);
    camera.shake(0.25f);
    moon->hop();
}

// Clearing `running` freezes the level and lets onResult() send the player back to the checkpoint.
void Play::die(Vec3 at, const char* reason) {
    if (hint) hint->destroy();
    sounds().play("fail");
    shell.bursts().crumbs(shell.seenAt(at).xy(), icing.ball->color, 16);
    camera.shake(0.3f);
    moon->droop();
    running = false;
    shell.endRun({.reason = reason, .figure = name(), .delay = 0.5f});
}

void Play::pass(Vec3 at) {
    sounds().play("success");
    tower->shockwave(at - Vec3{0, 0.05f, 0});
    shell.bursts().spark(shell.seenAt(at).xy(), 130);
    moon->hop();

    GameUser& user = shell.user();
    // The checkpoint only rises: passing level 5 again after level 10 leaves it at 10.
    if (isCheckpoint(number)) user.set("max_passed_level", std::max(number, user.number("max_passed_level")));
    // Saved before the result is shown, so the next level is kept even if the player leaves there.
    user.level = number + 1;
    shell.save();
    // Playing again must put this level's number back, since the stored one already points to the
    // next.
    const auto again = [this] {
        shell.user().level = number;
        shell.replay();
    };
    shell.endRun({.outcome = Outcome::passed,
                  .figure = name(),
                  .stars = level->stars(),
                  .starTimes = {1, 1.5f, 2},
                  .facts = {{"stopwatch", "用时", concat(static_cast<int>(std::ceil(level->timeCount)), "秒")}},
                  .replay = again,
                  .delay = 0.5f,
                  .counts = ChallengeUser::Playing(shell.spec)});
}

}  // namespace Tovani::Game::Eliminate::JH

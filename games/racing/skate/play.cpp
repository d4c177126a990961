/*
 * Runs one descent and shows it. update() passes the finger's state to the run's controller, which
 * returns the events of that step, and show() turns these into coins, sounds, sparks and the fall.
 * lateUpdate() then sets the camera and world.crest from the skater's new place, and drawMeshes()
 * draws around that crest. A run waits for a touch at a first start and after a revival;
 * waitsForTouch() tells the prompt, the controls and the camera so.
 */
#include "games/racing/skate/play.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/panels/timed_offer.h"
#include "platform/kit/fingers.h"
#include "platform/kit/shared_switches.h"
#include "platform/kit/start_prompt.h"
#include "platform/kit/wardrobe/worn_friend.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::SS {

using namespace engine;

namespace {

constexpr Vec3 eye{0, 18.5f, -28};
constexpr float pitch = 19.5f;

}  // namespace

// The skater takes `world` and run.player, and the mountain takes `world`, so both must stay
// declared after them in the class. The rider worn is read once, here.
Play::Play()
    : camera(shell.deepWorld(eye, pitch)),
      world(1300, rgb(0x4F74D8, 0.4f)),
      skater(world, run.player, characters(shell.spec).worn()) {
    camera.fovDegrees += 9;
    camera.nearPlane = 4;
    camera.top = rgb(0x7DBEF8), camera.middle = camera.bottom = rgb(0xE4F3FF), camera.middleAt = 0.7f;
    // Tiles appear at 270 past the crest, about 298 from an eye that stands 28 behind it. The fog
    // is almost complete there, so they do not pop into view.
    camera.fogStart = 70, camera.fogEnd = 300, camera.fogMost = 1;
}

void Play::awake() {
    Time::step = 1.0f / 60;
    object().add<SharedSwitches>(shell, SharedSwitches::Keys{});
    shell.sky().child("Peaks").add<look::Drawing>([this](Painter& p, Rect) {
        const View view = camera.view();
        // The peaks slide by 3 for each unit the camera moves aside, plus a share for its turn;
        // z.x is the sideways part of its direction.
        drawPeaks(p, world.horizon(view, view.fovDegrees), 3 * follower.position.x + 1500 * view.pose.z.x);
    });
    shell.over().add<look::Drawing>([this](Painter& p, Rect) { drawOver(p); });
    addStartPrompt(shell, "按住向左转，松开向右转",
                   [this] { return waitsForTouch() ? look::Gesture::hold({{280, -520}}) : look::Gesture{}; });
}

void Play::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    showWorn(shell, characters(shell.spec));
}

void Play::onResult() { showWorn(shell, characters(shell.spec)); }

// Who has never played stands at the top until the first touch.
void Play::startRun() {
    // From here on ways() offers nothing and drawMeshes() shows the skater.
    began.mark();
    if (shell.user().best_score > 0) run.PlayingGame();
}

std::vector<look::Panel::Choice> Play::ways() {
    if (began.marked()) return {};
    return {charactersWay()};
}

look::Panel::Choice Play::charactersWay() {
    return {"ui/happy", "角色", [this] { shell.leave("Character"); }};
}

look::Readings Play::readings() const { return {.counters = {{"coin", shell.user()["gold_coins"].toDouble()}}}; }

void Play::update() {
    if (Time::delta <= 0) return;
    world.advance(Time::delta);
    if (!shell.playing()) return;
    // The old state is kept for the comparison below, which finds the moment a finger goes down or
    // up.
    const bool before = std::exchange(touched, firstFinger(heldOnPlay).has_value());
    // Setting off comes before run.advance, so the touch that starts the run also steers in the
    // same frame.
    if (touched && waitsForTouch()) setOff();
    const auto events = run.advance(touched, Time::delta);
    shell.user().score = run.score;
    if (run.player.living()) {
        // Tapping faster than every quarter of a second changes direction without repeating the
        // sound.
        if (touched != before && edged.since() > 0.25f) {
            sounds().play("edge", {.variant = touched ? 2 : 1});
            edged.mark();
        }
        if (skater.follow(touched)) sounds().play("carve");
    }
    show(events);
}

void Play::show(const GameController::Events& events) {
    const Vec3 seen = world.at(skater.place()).origin;
    for (size_t i = 0; i < events.coins.size(); ++i) {
        shell.user().add("gold_coins", 1);
        // The count goes up after its use, so the variants run from 1 to 5 and the sixth coin is
        // back at 1.
        sounds().play("coin", {.variant = 1 + coins++ % 5});
        shell.bursts().spark(shell.seenAt(seen).xy(), 130);
        shell.shout(seen + Vec3{0, 6, 0}, "+1", 84);
        skater.hop();
    }
    if (events.faster) {
        sounds().play("whoosh");
        look::shoutOut(shell.over(), {0, 380}, "加速！", shell.palette, 108);
    }
    if (events.crashed) {
        // A crash must come with run.struck set, as it is read here without a check.
        skater.CrashingPlayer({run.struck->position.x, 0, run.struck->position.y});
        shell.holdEnd([this] { GameOver(); });
    }
    if (events.leftSlope) skater.sink();
    if (events.crashed || events.leftSlope) {
        // Starts the wobble with which drawMeshes() rocks the struck obstacle.
        fell.mark();
        sounds().play("tumble");
        camera.shake(2 * CameraController::shakeAmount, CameraController::shakeDuration);
        shell.bursts().spark(shell.seenAt(seen).xy(), 170);
    }
    if (events.over) GameOver();
}

// run.struck tells the two endings apart: set after a crash, null when the skater left the slope.
// The latter waits 0.9 seconds for the result, while a crash has already come through holdEnd.
void Play::GameOver() {
    after(0.5f, [] { sounds().stopMusic(); });
    Ending ending{.reason = run.struck ? concat("撞到", obstacleName(run.struck->kind), "了") : "滑出雪道了",
                  .facts = {{"coin", "金币", concat("+", coins)}},
                  .delay = run.struck ? 0 : 0.9f};
    // A revival is offered after a crash, and not again once IsRevived is set. Revive() runs when
    // the offer is made; taking it calls revive() below.
    if (run.struck && !run.IsRevived) {
        run.Revive();
        ending.more = [this](look::Panel& result) {
            addTimedOffer(result, {"ui/play", "复活", [this] { revive(); }}, GameController::reviveWaitTime);
        };
    } else {
        ending.buttons = {charactersWay()};
    }
    shell.endRun(std::move(ending));
}

// The thumb that took the offer is not yet back on the slope.
void Play::revive() {
    shell.resumeRun();
    // The controller's player and the drawn skater each keep their own pose, so both have to stand
    // up.
    run.player.standUp();
    skater.standUp();
}

bool Play::waitsForTouch() const {
    return shell.playing() && (run.gameState == GameState::Prepare || run.gameState == GameState::Revive);
}

// Expects waitsForTouch() to hold, so any state but Prepare is taken as a revival. The music then
// returns, as GameOver() stopped it.
void Play::setOff() {
    if (run.gameState == GameState::Prepare) return run.PlayingGame();
    run.SetContinueGame();
    after(0.5f, [] { sounds().playMusic("downhill"); });
}

void Play::lateUpdate() {
    // After a fall the camera stays where it is, and moves again once the run waits for a touch.
    if (run.player.living() || waitsForTouch()) follower.follow(run.player.position, Time::delta);
    world.crest = follower.position.y;
    // Near the edge it looks after the skater, whom it may not follow there.
    const float beyond =
        run.player.position.x - std::clamp(run.player.position.x, -CameraController::limit, CameraController::limit);
    camera.object()
        .at(eye + Vec3{follower.position.x, 0, 0})
        .setRotation(Quat::euler({pitch, beyond * std::fabs(beyond) * 0.095f, 0}));
}

void Play::drawMeshes(Renderer& renderer) {
    world.begin(renderer, camera.view());
    mountain.draw(run.slope, run.struck ? run.struck->position : Vec2{}, 16 * fell.wobble(1.1f, 20));
    if (began.marked()) skater.draw();
    world.end();
}

// Falling snow, and for the first seconds a sign of what the finger does.
void Play::drawOver(Painter& p) {
    const Vec2 screen = stage().screen();
    const float flown = float(Time::sinceSceneLoad) * 0.08f + world.crest * 0.012f;
    for (int i = 0; i < 18; ++i) {
        // Runs from 0 to 1 and starts over, with time and with the distance covered, so the snow
        // rushes at speed. The flake's alpha is zero at both ends, which hides the jump.
        const float near = look::wrapped(look::scatter(i, 1, 2) + flown, 1);
        const Vec2 way = look::scatter(i, Rect::centred({0, -300}, screen * 1.2f));
        p.circle(Vec2{0, 300} + way * (0.35f + near * near), 3 + 9 * near, white.alpha(std::sin(near * pi)));
    }
    if (!shell.playing() || !run.player.living() || run.score > 5) return;
    for (bool left : {true, false}) {
        // Holding lights the left sign and letting go the right one, as these are the two ways to
        // steer.
        const bool lit = left == touched;
        const Vec2 at{left ? -250.0f : 250.0f, -screen.y / 2 + stage().bottomInset + 170};
        const Color text = lit ? white : shell.palette.deep;
        p.roundBox(Rect::centred(at, {300, 116}), 58, lit ? shell.palette.main : white.alpha(0.8f));
        p.picture(left ? "ui/left" : "ui/right", at + Vec2{left ? -80.0f : 80.0f, 0}, 72, text);
        p.text(left ? "按住" : "松开", at + Vec2{left ? 30.0f : -30.0f, 0}, look::round(54, text));
    }
}

}  // namespace Tovani::Game::Racing::SS

/*
 * Connects the wheel's rules to input, sound, effects and drawing. Each frame, update turns thumbs
 * or keys into a direction, advances the wheel and passes the events on to show, while draw reads
 * the wheel's state and the times stamped by those events. On a first run the wheel is halted
 * shortly before its strong push until the player turns it. A death leads through GameOver to the
 * dusk and the result.
 */
#include "games/casual/roundball/game_manager.h"

#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/casual/roundball/cage.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/fingers.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/aim_dots.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::RoundBall {

using namespace engine;

void GameManager::awake() {
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    fading = Fading::onto(shell);
    const auto hold = look::Gesture::hold({{-300, -560}, {300, -560}});
    addStartPrompt(shell, "按住左右半屏，转动跑轮", [this, hold] { return waitsForTurn() ? hold : look::Gesture{}; });
}

// Who has never played gets the hamster's push only once the wheel has been turned.
bool GameManager::waitsForTurn() { return !turned && isFirstRun(shell) && wheel.time > 1.9f; }

void GameManager::startRun() {
    wheel = Wheel(dice().next());
    // Read once here, so a switch changed during a run counts from the next one.
    AudioEnabled = settings().getInt(audioKey, 1) == 1;
    running = true;
    turned = false;
}

void GameManager::update() {
    if (!running || Time::delta <= 0) return;
    const int held = thumbs.side(), turn = !shell.playing() ? 0 : held ? held : Input::horizontal();
    // Has to come before the return below: the wait lasts until turned is set, and after that
    // return it never would be. Turning before the wait begins doesn't count.
    turned = turned || (turn != 0 && waitsForTurn());
    if (waitsForTurn()) return;
    // The first seed of a run appears without an event, so it is noticed by comparing before and
    // after. Later ones replace a collected seed within one advance and are stamped in show.
    const bool hadPoint = wheel.point.has_value();
    show(wheel.advance(Time::delta, turn));
    if (!hadPoint && wheel.point) sown.mark();
    trail.follow(wheel.ball * unit);
    rim.advance(Time::delta);
}

void GameManager::sound(const char* name, int variant) const {
    if (AudioEnabled) sounds().play(name, {.variant = variant});
}

void GameManager::show(const Wheel::Events& events) {
    if (events.wallHit) {
        sound("wall");
        bounced.mark();
        bursts->dust(wheel.ball.normalized() * (PlatformRadius * unit));
    }
    if (events.point) {
        shell.user().score = wheel.score;
        // The score has already been raised, so variants run from 1 to 5 and start over: score 5
        // gives 5, score 6 gives 1.
        sound("coin", (wheel.score - 1) % 5 + 1);
        sown.mark();
        // Uses the place from the event, as wheel.point already holds the next seed.
        bursts->spark(*events.point * unit);
        look::shoutOut(object(), *events.point * unit + Vec2{0, 90}, "+1", shell.palette);
    }
    if (events.dead) GameOver();
}

// Runs once per wheel, because advance reports a death only in the step where it happens.
// Darkening starts after 1 s and the result is due at 1.8 s, when onResult clears the dusk again.
void GameManager::GameOver() {
    sound("fail");
    died.mark();
    bursts->crumbs(wheel.ball * unit, mix(shell.palette.pop, white, 0.6f), 16);
    object().shake(10, 0.3f);
    after(1, [this] { fading->BeginFade(1); });
    shell.endRun({.reason = "撞到刺了", .delay = 1 + Fading::fadeSpeed});
}

void GameManager::draw(Painter& p) {
    const Vec2 ball = wheel.ball * unit;
    const float knock = bounced.left(0.22f);
    // The ball already flies inwards after a bounce, so the minus sign knocks the wheel towards
    // the wall that was hit. The pop comes before the ball is drawn, which therefore doesn't shake
    // along.
    p.push(wheel.velocity.normalized() * (-9 * knock * knock));
    drawWheel(p, wheel, rim.color, shell.palette);
    p.pop();
    if (const auto point = wheel.pointPlace()) {
        p.glow(*point * unit, {120, 120}, look::sunLight.alpha(0.45f));
        drawSeed(p, *point * unit, ease::outBack(sown.share(0.26f)), 16 * look::sway(3));
    }
    // The dead ball no longer moves in the rules, so the slide a fifth of the way to the hub
    // exists only in the picture. Returning here leaves out the aim, the trail and the living
    // hamster.
    if (!wheel.Alive) {
        const Vec2 dazed = ball * (1 - 0.2f * ease::outBack(died.share(0.5f)));
        p.picture("hamster", dazed, 130, white, 15 * look::sway(9));
        p.picture("dizzy", dazed + Vec2{16 * look::sway(7), 76}, 80);
        return;
    }
    look::drawAimDots(p, ball, wheel.landing() * unit, {.count = 8, .radius = 8, .color = look::paper.alpha(0.6f)});
    p.ring(wheel.landing() * unit, ballRadius * unit - 6, 5, look::paper.alpha(0.3f));
    trail.draw(p, 80, look::paper.alpha(0.35f));
    drawHamster(p, ball, wheel.velocity, knock, shell.palette);
}

}  // namespace Tovani::Game::Casual::RoundBall

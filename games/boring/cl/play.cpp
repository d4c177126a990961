/*
 * Turns taps into hops and shows the run. In a frame, update reads the tap, advances the rules and
 * notices the end; lateUpdate then lets the camera follow the ring, and draw paints the scene from
 * the state they left. The rules object alone decides score and loss, while the two stamps and the
 * drops merely feed wobble, stretch and spray. The world scrolls past a ring that stays at x = 0.
 */
#include "games/boring/cl/play.h"

#include "engine/sound/sound.h"
#include "games/boring/cl/harbour.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::CL {

using namespace engine;

namespace {

constexpr float lookAhead = 2.9f, cameraLerp = 5;
constexpr float seat = opening + 0.95f;  // of the fish, above the middle of the ring

}  // namespace

void Play::awake() {
    camera = shell.flatWorld(11);
    camera->object().at(lookAhead, defaultPosition, -10);
    addStartPrompt(shell, "点击跳起，别让圈碰到绳子",
                   [this] { return run.started ? look::Gesture{} : look::Gesture::tap({200, -200}); });
}

void Play::startRun() {
    // A fresh value brings back the opening rope, zero score and the waiting state; without
    // clearing the stamp as well, the fish would still be drawn as thrown off.
    run = {};
    crashed.clear();
}

void Play::update() {
    if (run.isOver) return;
    // The tap is handled before the advance, so a hop counts in the frame it was made and can
    // still save the ring. The check at the top of the method lets the end be reported once.
    if (shell.playing() && anyTap()) press();
    run.advance(Time::delta, Time::now, dice());
    if (run.isOver) Over();
}

void Play::press() {
    // The hop is refused while the run has not started, so the first tap falls through to the
    // start and scores nothing.
    if (!run.hop()) run.StartTheGame(dice());
    shell.user().score = run.score;
    hopped.mark();
    splash(5, 3);
    // Integer division gives two scores to a variant, from 1 to 5 within ten points: a score of 17
    // plays 1 + 7 / 2 = 4.
    sounds().play("skip", {.variant = 1 + run.score % 10 / 2});
    const Vec2 top{0, run.body.y + opening};
    if (run.score > 0 && run.score % 10 == 0) {
        sounds().play("perfect");
        shell.shout(top + Vec2{3, 1.5f}, "加速！");
    } else if (run.room() < 0.25f && run.body.y < run.myGenerator.heightAt(0)) {
        // Reached when the ring hangs low and has under 0.25 left before its upper edge meets the
        // rope.
        sounds().play("star");
        shell.bursts().spark(top, 80);
        shell.shout(top + Vec2{3, 1.5f}, "好险！", 84);
    }
}

void Play::Over() {
    const float rope = run.myGenerator.heightAt(0);
    crashed.mark();
    splash(14, 6);
    sounds().play("water");
    sounds().play("fail");
    shell.bursts().crumbs({0, rope}, shell.palette.pop, 12);
    camera->shake(0.1f);
    // A ring whose middle is above the rope has hit it with its lower edge, hence too high;
    // otherwise the hop came too late.
    shell.endRun({.reason = run.body.y > rope ? "碰到绳子了，跳得太高" : "碰到绳子了，跳得太晚"});
}

void Play::splash(int count, float speed) {
    for (int i = 0; i < count; ++i) {
        const Vec2 way = Vec2{speed, 0}.rotated(70 + look::scatter(run.score * 5 + i, 120));
        drops.push_back({{-0.4f, run.body.y + seat}, way * (0.6f + look::scatter(i, 0.6f, 1)), look::Stamp::now()});
    }
    while (drops.size() > 24) drops.pop_front();
}

void Play::lateUpdate() {
    // The clamp stops a long frame from carrying the camera past the ring: 0.1 seconds closes half
    // the gap, 0.2 or more closes all of it.
    const float y = mix(camera->object().position().y, run.body.y, clamp01(cameraLerp * Time::delta));
    camera->object().at(lookAhead, y, -10);
}

void Play::draw(Painter& p) {
    const Rect seen = camera->visible();
    drawHarbour(p, seen, run.myGenerator.travelled, shell.palette);
    const float wobble = 14 * crashed.wobble(0.9f, 24);
    const Vec2 pinched{1 - 0.14f * hopped.hump(0.25f), 1};
    for (bool near : {false, true}) {
        if (near) drawHawser(p, seen, run.myGenerator, shell.palette);
        p.push({0, run.body.y}, wobble, pinched);
        drawRingHalf(p, near, shell.palette);
        p.pop();
    }
    for (const Drop& drop : drops) {
        const float age = drop.thrown.since();
        if (age > 0.7f) continue;
        // A drop's place is worked out from its age alone, so nothing has to be moved from frame
        // to frame.
        p.circle(drop.from + drop.velocity * age + Vec2{-2 * age, -6 * age * age}, 0.16f * drop.thrown.left(0.7f),
                 shell.palette.main);
    }
    drawFish(p);
}

// It rides on the ring, and is thrown off into the harbour when the rope stops that.
void Play::drawFish(Painter& p) const {
    const float thrown = crashed.marked() ? std::min(crashed.since(), 3.0f) : 0, kick = hopped.hump(0.3f);
    // The throw peaks about 0.2 seconds after the crash, some 0.64 up, and then drops away; the
    // time is capped at 3 seconds.
    const Vec2 at{4 * thrown, run.body.y + seat + 0.25f * kick + thrown * (6 - 14 * thrown)};
    p.push(at, std::clamp(run.body.velocity * 4, -25.0f, 20.0f) - 300 * thrown, {1 + 0.14f * kick, 1 - 0.1f * kick});
    constexpr float size = 2;  // tail and fin turn about the middle of their pictures
    p.picture("skipper-tail", Vec2{-0.66f, 0}, size, white, 10 * look::sway(9) + 24 * kick);
    p.picture("skipper", Vec2{}, size);
    p.picture("skipper-fin", Vec2{0.08f, -0.14f}, size, white, 9 * look::sway(12) - 12 + 70 * kick);
    p.pop();
}

}  // namespace Tovani::Game::Boring::CL

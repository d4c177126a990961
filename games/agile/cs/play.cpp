/*
 * Runs the rules and shows what comes of them. Each update passes a tap to the GameController,
 * advances it, turns the returned events into sound and sparks, and then moves the camera to the
 * height the rules give. Drawing reads the same controller and changes nothing in it. The stamps
 * `glowed` and `died` carry moments from update to draw, for the fading glow and for the single
 * call of Die().
 */
#include "games/agile/cs/play.h"

#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "games/agile/cs/reef.h"
#include "platform/gameframework/record/cache_notices.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::CS {

using namespace engine;

#ifdef __ANDROID__
constexpr const char* startText = "TAP TO START";
#else
constexpr const char* startText = "CLICK TO START";
#endif

void Play::onResult() { tellFailedSave(); }

void Play::awake() {
    camera = shell.flatWorld(8);
    // The rules use this to decide when the ball has sunk below the view, so it must be set before
    // the first advance.
    game.halfHeight = camera->visible().h / 2;
    shell.hud().misty = true;
    camera->object().at(0, game.cameraY, -10);
    // The rules know colours just as indexes; shuffling the list changes which colour each index
    // shows and leaves the play as it is.
    dice().shuffle(colorList);
    game.start(dice());
    addStartPrompt(shell, concat(startText, "\n只碰自己的颜色"), [this] {
        // An empty gesture while the start delay would refuse a jump, and again after the first
        // jump.
        return jumped || game.startDelay > 0 ? look::Gesture{} : look::Gesture::tap({260, -400});
    });
}

void Play::startRun() {
    after(0.1f, [this] { shell.shout({0, 1.6f}, "准备…"); });
}

void Play::update() {
    if (game.isGameOver() && Input::pressed(Key::Enter) && died.since() > 1) return shell.replay();
    // A finished run goes on updating, so the obstacles keep moving behind the result.
    if (!shell.playing() && !game.isGameOver()) return;
    // jump() refuses during the start delay and after the end, and such a tap makes no sound.
    if (anyTap() && game.jump()) {
        jumped = true;
        sounds().play("pulse");
    }
    show(game.advance(Time::delta, Time::now, dice()));
    // isGameOver() stays true from here on, so the stamp limits Die() to one call.
    if (game.isGameOver() && !died.marked()) Die();
    camera->object().at(0, game.cameraY, -10);
}

void Play::show(GameController::Events events) {
    const Vec2 ball{0, game.player.body.y};
    // `passing` is set on every frame that touches a bead of the ball's own colour, and each one
    // renews the stamp below. The sound therefore plays once per crossing, and again only after
    // 0.3 s without contact. Checking must come before marking.
    if (events.passing && glowed.since() > 0.3f) sounds().play("through");
    if (events.passing || events.switched) glowed.mark();
    if (events.switched) {
        sounds().play("color");
        shell.bursts().crumbs(ball, colorList[game.player.colorIndex], 8);
    }
    if (!events.item) return;
    shell.user().score = game.score;
    // The variants go from 1 to 5 and round again: score 5 gives 5, score 6 gives 1.
    sounds().play("coin", {.variant = 1 + (game.score - 1) % 5});
    shell.bursts().spark(ball);
    shell.shout(ball + Vec2{1, 0.5f}, "+1", 84);
}

void Play::Die() {
    died.mark();
    sounds().play("break");
    sounds().play("fail");
    shell.bursts().crumbs({0, game.player.body.y}, colorList[game.player.colorIndex], 18);
    camera->shake(0.14f);
    shell.endRun({.reason = game.end == GameController::End::sunk ? "沉到海底了" : "碰到别的颜色了", .delay = 0.5f});
}

void Play::draw(Painter& p) {
    const Rect seen = camera->visible();
    drawReef(p, seen, shell.palette);
    // The margin of 0.6 keeps beads that are half outside the view from popping in and out at its
    // edge.
    for (const Section& section : game.placed) drawSection(p, section, seen.grown(0.6f));
    if (!game.isGameOver()) drawBall(p);
    else if (game.end == GameController::End::wrongColor)
        p.ring(game.fatal.at, 0.45f + 0.08f * look::sway(14), 0.09f, white);
}

void Play::drawSection(Painter& p, const Section& section, Rect seen) const {
    // All dark backings come in a pass of their own, so that none covers a neighbouring bead.
    for (const MovingObject& obstacle : section.obstacles)
        obstacle.eachBlock([&](Vec2 at, int) {  // sets the beads off from the corals
            if (seen.contains(at)) p.circle(at - Vec2{0.02f, 0.04f}, blockRadius + 0.06f, look::night);
        });
    for (const MovingObject& obstacle : section.obstacles)
        obstacle.eachBlock([&](Vec2 at, int colorIndex) {
            if (!seen.contains(at)) return;
            const Color color = colorList[colorIndex];
            if (colorIndex == game.player.colorIndex) {  // hollow: the way through
                // Full strength within 0.3 of the ball, falling to nothing at 1.3, and scaled by
                // what is left of the glow. It widens the ring by up to 0.1.
                const float near = clamp01(1.3f - distance(at, {0, game.player.body.y})) * glowed.left(0.5f);
                return p.ring(at, blockRadius - 0.06f + 0.1f * near, 0.14f, color);
            }
            p.circle(
                at, blockRadius + 0.01f,
                Paint::radial(at + Vec2{0.09f, 0.12f}, 0.45f, look::lit(color), mix(color, look::shaded(color), 0.7f)));
            p.circle(at + Vec2{0.08f, 0.1f}, 0.055f, white.alpha(0.8f));
        });
    for (const Item& item : section.items)
        if (!item.isPickedUp) drawItem(p, item, {0, section.y + item.y});
    if (section.switcher.isTouched) return;
    for (int i : possibleColors) {
        // Each arc covers 62 of its 90 degrees, and the ring turns once in 3 s. The remainder is
        // taken in double, before the narrowing to float, so the motion stays smooth as the clock
        // grows.
        const float from = 90 * static_cast<float>(i) + static_cast<float>(std::fmod(Time::now * 120, 360));
        p.arc({0, section.y}, 0.36f, 0.14f, from + 14, from + 76, colorList[i]);
    }
    p.circle({0, section.y}, 0.2f, colorList[section.switcher.colorIndex()]);
}

void Play::drawItem(Painter& p, const Item& item, Vec2 at) const {
    if (item.touchFunction.functionName == TouchFunction::NextColor) {  // in the colour that it gives
        const Color color = colorList[(game.player.colorIndex + 1) % colorCount];
        p.glow(at, {0.95f, 0.95f}, color.alpha(0.5f));
        return p.sparkle(at, 0.46f + 0.05f * look::sway(5), color);
    }
    p.glow(at, {0.95f, 0.95f}, shell.palette.main.alpha(0.4f));
    p.picture("spiral-shell", at, 0.9f + 0.05f * look::sway(4), white, 10 * look::sway(2));
}

void Play::drawBall(Painter& p) const {
    const Hopper& body = game.player.body;
    const Color color = colorList[game.player.colorIndex];
    // Rising makes the ball tall and thin, falling makes it flat: at 10 the scales are 0.78 across
    // and 1.22 up, at -10 the reverse. Without the limit a long fall would flatten it further.
    const float stretch = 0.022f * std::max(body.velocity, -10.0f), light = 1.3f + 0.9f * glowed.left(0.6f);
    p.glow({0, body.y}, {light, light}, color.alpha(0.35f + 0.35f * glowed.left(0.6f)));
    p.push({0, body.y}, 0, Vec2{1 - stretch, 1 + stretch} * 0.43f);
    drawJelly(p, skin, color, clamp01(body.velocity / 8));
    p.pop();
}

}  // namespace Tovani::Game::Agile::CS

/*
 * Connects the Barn rules to fingers, sound and picture. Each update moves the background, passes
 * the fingers to the catcher and advances the barn, then turns the returned events into score,
 * effects or the end of the run. draw only reads that state, together with the stamps that time
 * the squash of the goose and the spread of the broken egg.
 */
#include "games/boring/cte/game_manager.h"

#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "games/boring/cte/barn_picture.h"
#include "platform/kit/painted_world.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::CTE {

using namespace engine;

void GameManager::awake() {
    Camera& camera = shell.flatWorld(7.2f);
    // The centre lies half the view above -6.4, so the lower edge stays at -6.4 on any screen
    // height.
    camera.object().at(0, camera.visible().h / 2 - 6.4f, -10);  // taller screens see more of the roof
    spareBackdrop();
    first = object().add<FirstTouch>(shell);
    addFirstRunHand(shell, shell.over(), [this] {
        const auto at = [this](float x) { return shell.seenAt(Vec2{barn.player.x + x, catcherHeight - 0.5f}).xy(); };
        return look::Gesture::drag({at(0), at(1.6f), at(-1.6f)});
    });
}

void GameManager::drag() {
    for (int finger = 0; finger < Input::maxFingers; ++finger) {
        const Vec2 at = fingerInWorld(finger);
        // The grab comes before the move, so a finger pressed this frame already has its offset
        // and the catcher does not jump.
        if (pressedOnPlay(finger)) barn.player.onDragStart(finger, at);
        if (Input::held(finger)) barn.player.onDrag(finger, at);
        else barn.player.onDragEnd(finger);
    }
}

void GameManager::update() {
    background.advance();
    // Closes a fifth of the gap each frame, even when not playing, so the goose straightens up
    // once the catcher stops.
    trailingX = mix(trailingX, barn.player.x, 0.2f);
    if (!shell.playing()) return;
    drag();
    // The catcher can already be dragged here, but no egg falls until the first touch has come.
    if (first->awaited()) return;
    for (const Event& event : barn.advance(Time::delta, dice())) {
        // Stored before the miss is handled, so eggs caught in the same frame count in the final
        // score.
        shell.user().score = barn.score;
        if (event.kind == Event::missed) return OnGameOver(event.at);
        caught.mark();
        shell.shout(event.at + Vec2{0, 0.7f}, std::to_string(barn.score));
        shell.bursts().spark(event.at + Vec2{0, 0.5f}, 140);
        // Scores 1 to 5 play variants 0 to 4, and 6 starts again at 0.
        sounds().play("ballSound", {.variant = (barn.score - 1) % 5});
    }
}

void GameManager::OnGameOver(Vec2 at) {
    missed.mark();
    brokenAt = {at.x, missHeight - 0.2f};
    shell.bursts().crumbs(at, look::sunLight);
    Camera::main()->shake(0.06f);
    sounds().play("loseSound");
    shell.endRun({.reason = "金蛋摔碎了", .delay = 0.7f});
}

// The goose carries the basket on its head.
void GameManager::drawCatcher(Painter& p) const {
    // A gap of 0.5 leans 9 degrees; from about 0.67 on the lean is held at 12.
    const float x = barn.player.x, lean = std::clamp((x - trailingX) * 18, -12.0f, 12.0f);
    const float dip = 0.13f * caught.recoil(0.35f, 22) + (barn.over ? 0.2f * missed.share(0.2f) : 0);
    p.glow({x, catcherHeight - 2.8f}, {1.2f, 0.24f}, shell.palette.deep.alpha(0.6f));
    // The origin is at the bird's feet, so the squash presses it down onto the ground. The inner
    // push goes 2.85 back up, which puts the basket rim at catcherHeight when there is no dip.
    p.push({x, catcherHeight - 2.85f}, 0, {1 + dip * 0.4f, 1 - dip * 0.45f});
    p.picture("goose", Vec2{0.12f, 1.15f}, 2.45f, white, lean * 0.5f + 1.5f * look::sway(3));
    p.push({0, 2.85f}, lean);
    drawBasket(p, shell.palette, barn.score);
    p.pop();
    p.pop();
}

void GameManager::draw(Painter& p) {
    drawBarn(p, shell.palette, Camera::main()->visible(), background);
    for (const Ball& ball : barn.balls) {
        // Speed grows by 9.81 * gravityScale per second, so dividing by the scale gives slow and
        // fast eggs the same growing time.
        const float laid = ease::outBack(clamp01(ball.speed / ball.gravityScale / 2.5f));  // its first quarter second
        p.glow(ball.at + Vec2{-0.06f, -0.1f}, Vec2{0.55f, 0.62f} * laid, shell.palette.deep.alpha(0.7f));
        // The turn follows the height fallen from 7, at 50 degrees per unit, with opposite
        // directions in the two halves.
        drawEgg(p, ball.at, (7 - ball.at.y) * (ball.at.x < 0 ? 50 : -50), laid);
        p.sparkle(ball.at + Vec2{0.3f, 0.3f}, 0.12f + 0.06f * look::sway(7), white);
    }
    drawCatcher(p);
    if (barn.over) drawBrokenEgg(p, brokenAt, ease::outBack(missed.share(0.25f)));
}

}  // namespace Tovani::Game::Boring::CTE

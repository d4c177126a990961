/*
 * Runs a round of ball juggling through idle, playing and gameOver; startRun leads back to idle.
 * Each frame of play handles the presses first, then flies the ball, then tests for the water, so
 * a kick can still save a ball in the frame that would lose it. The rules live in BallJuggle,
 * while stamps marked here time the squash, the tap ring and the seal's leap.
 */
#include "games/boring/bj/game_manager.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/boring/bj/circus.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/hub/quit_controller.h"
#include "platform/kit/fingers.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::BJ {

using namespace engine;

void GameManager::awake() {
    shell.flatWorld(ringWidth);
    stage().create("Circus").ordered(-90).add<look::Drawing>(
        [this](Painter& p, Rect) { drawCircus(p, shell.palette); });
    seal = stage().create("Seal").ordered(-1).add<look::Friend>("seal", 2.4f);
    stage().create("Pool").ordered(5).add<look::Drawing>([this](Painter& p, Rect) { drawPool(p, shell.palette); });
    playButton = look::button(shell.over(), stage().screen() / 2 + Vec2{0, 90}, 440,
                              {.kind = look::Kind::Go, .size = look::Size::Large, .text = "发球", .icon = "ui/play"},
                              [this] { play(); })
                     .object();
    addFirstRunHand(shell, shell.over(), [this] {
        if (state == GameState::idle) return look::Gesture::tap({150, -130});
        // Aims a little under the middle, where a tap lifts more: an offset of -0.3 gives a rising
        // ball (1.5 + 0.3) * 300 = 540 instead of 450.
        return look::Gesture::tap(shell.seenAt(ball.at - Vec2{0, 0.3f}).xy());
    });
}

void GameManager::startRun() {
    state = GameState::idle;
    ball = {};
    // The ball has just jumped back to its start; old trail points would join the two places.
    trail.clear();
    seal->cheerUp();
}

std::vector<look::Panel::Choice> GameManager::ways() { return {QuitController::way()}; }

void GameManager::play() {
    if (state != GameState::idle || !shell.playing()) return;
    state = GameState::playing;
    sounds().play("drumroll");
}

void GameManager::press(Vec2 tap) {
    if (!ball.kick(tap)) return;
    const int score = ++shell.user().score;
    struck.mark(), tapped.mark();
    lastTap = tap;
    // The five variants go round with the score: 1 to 5 for the first five kicks, then 1 again at
    // 6.
    sounds().play("ballKick", {.variant = 1 + (score - 1) % 5});
    // A late save: the run is lost once the middle sinks below -3.38, and the speed tested is the
    // one after the kick.
    if (ball.at.y < -1.7f && ball.velocity.y > 6) {
        header.mark();
        shell.bursts().spark(ball.at, 170);
        shell.bursts().dust({ball.at.x, waterLine});
        // The shout goes to the side with more room: a ball at x = 1 puts it at -0.7.
        shell.shout({ball.at.x + (ball.at.x > 0 ? -1.7f : 1.7f), -2.2f}, "好险！");
        sounds().play("whoosh");
    } else {
        seal->hop();
    }
    if (score % 10 != 0) return;
    shell.bursts().spark(ball.at, 200);
    sounds().play("cheer");
}

void GameManager::update() {
    playButton->setActive(state == GameState::idle && shell.playing());
    if (state == GameState::playing && shell.playing()) {
        for (int finger = 0; finger < Input::maxFingers; ++finger)
            if (pressedOnPlay(finger)) press(fingerInWorld(finger));
        if (ball.fly(Time::delta, Camera::main()->visible().top() - 0.5f)) {
            struck.mark();
            sounds().play("bounce");
        }
        // Changes the state, so from the next frame on the ball drifts instead of flying and the
        // run cannot end twice.
        if (ball.inWater()) OnGameOver();
    } else if (state == GameState::gameOver) {
        ball.drift(Time::delta);
    }
    trail.follow(ball.at);
    moveSeal();
}

// It keeps its nose under the ball, leaps for a late one, and gives way to one that is lost.
void GameManager::moveSeal() {
    // In play the seal aims 0.6 to the right of the ball, capped at 1.9. After a loss it moves to
    // the other side: a ball at x = 1 sends it to -0.9.
    const float aside = state != GameState::gameOver ? 0.6f : ball.at.x > 0 ? -1.9f : 1.9f;
    const float x = swim(seal->object().position().x, std::min(ball.at.x + aside, 1.9f), 0.16f, Time::delta);
    // The root makes the leap rise fast and sink slowly: the peak comes at a quarter of 0.6
    // seconds, where sqrt(0.25) * pi is a right angle.
    const float leap = std::sin(std::sqrt(header.share(0.6f)) * pi);
    seal->object().at(x, waterLine - 0.68f + 0.05f * look::sway(2.2f) + 1.2f * leap).turned(-15 * leap);
}

void GameManager::OnGameOver() {
    state = GameState::gameOver;
    sounds().play("wallHit");
    shell.bursts().crumbs({ball.at.x, waterLine}, white, 16);
    shell.bursts().dust({ball.at.x, waterLine});
    Camera::main()->shake(0.05f);
    seal->droop();
    shell.endRun({.reason = "球掉进水里了", .delay = 0.9f});
}

void GameManager::draw(Painter& p) {
    if (ball.velocity.length() > 7) trail.draw(p, 1.3f, white.alpha(0.55f));
    drawBeachBall(p, shell.palette, ball, 0.18f * struck.recoil(0.3f, 26));
    // Halfway through its quarter second the ring has radius 0.5 and width 0.07; it thins to
    // nothing as it grows.
    if (const float t = tapped.share(0.25f); t < 1) p.ring(lastTap, 0.2f + 0.6f * t, 0.14f * (1 - t), white);
}

}  // namespace Tovani::Game::Boring::BJ

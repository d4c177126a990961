/*
 * Lets the finger lay blocks into a River and shows what comes of it. Each update lays first, then
 * advances the river, and only then moves the camera, wake and score and plays the events. The
 * river advances even when the shell is not playing, since the picture's foam and falls run on its
 * clock. Three stamps space out sounds and mark the end.
 */
#include "games/boring/htb/game_manager.h"

#include "engine/device/stays_lit.h"
#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "games/boring/htb/river_picture.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/start_prompt.h"

namespace Tovani::Game::Boring::HTB {

using namespace engine;

// The upper stakes stay just below the score; taller screens see farther down the river.
static void aim(Camera& camera, float viewY) { camera.object().at(0, viewY + 7.2f - camera.visible().h / 2, -10); }

void GameManager::awake() {
    aim(shell.flatWorld(7.2f), 0);
    spareBackdrop();
    object().add<StaysLit>();
    first = object().add<FirstTouch>(shell);
    addStartPrompt(shell, "铺成斜坡，小熊才滚得下去", [this] {
        // The prompt goes away with the first block, and no longer comes once the best score is 5.
        if (shell.user().best_score >= 5 || !river.blocks.empty()) return look::Gesture{};
        const float below = std::max(-560.0f, shell.seenAt(river.player.at).y - 400);
        return look::Gesture::drag({{-220, below + 70}, {220, below - 70}}, 0.5f);
    });
}

void GameManager::layBlock() {
    if (!heldOnPlay() || Input::position().y < 250) return;
    // The block is laid before the time is looked at, so a fast drag leaves every block but
    // clatters at most once in 0.09 s.
    if (!river.lay(fingerInWorld()) || clattered.since() < 0.09f) return;
    clattered.mark();
    sounds().play("clatter", {.variant = dice().range(0, 4)});
}

void GameManager::update() {
    if (shell.playing()) layBlock();
    const bool waits = first->awaited() && river.state == GameState::playing;  // by then a finger finds it ready
    // Zero seconds hold clock, score and ball still while the first touch is awaited.
    river.advance(waits ? 0 : Time::delta);
    if (!shell.playing()) return;
    aim(*Camera::main(), river.viewY);
    wake.follow(river.player.at);
    // Must come before the score is copied below, or the two would be equal and no tenth point
    // would sparkle.
    if (river.score > shell.user().score && river.score % 10 == 0) {
        shell.bursts().spark(river.player.at, 130);
        sounds().play("star");
    }
    shell.user().score = river.score;
    for (const Event& event : river.takeEvents()) {
        // Any other event ends the run, and the river reports it last.
        if (event.kind != Event::knock) return Gameover(event);
        // Skips only the dust and the sound; the loop goes on, so an end that follows is still
        // seen.
        if (knocked.since() < 0.12f) continue;
        knocked.mark();
        shell.bursts().dust(event.at);
        sounds().play("bounce");
    }
}

void GameManager::Gameover(const Event& hit) {
    ended.mark();
    shell.bursts().crumbs(hit.at, shell.palette.pop);
    shell.bursts().dust(hit.at);
    Camera::main()->shake(0.07f);
    sounds().play("pop");
    sounds().play("fail");
    // The upper stakes catch a ball that sinks more slowly than the view, the lower ones a ball
    // that fell too far.
    shell.endRun(
        {.reason = hit.kind == Event::hitAbove ? "漂得太慢，撞上尖桩了" : "没接住，撞上尖桩了", .delay = 0.7f});
}

void GameManager::draw(Painter& p) {
    const look::Palette& c = shell.palette;
    const Rect seen = Camera::main()->visible();
    const Ball& ball = river.player;
    drawWater(p, c, seen);
    if (!ended.marked()) wake.draw(p, 0.8f, white.alpha(0.45f));
    drawDriftwood(p, c, river);
    drawShores(p, c, seen, river);

    // What the ball gains in width after a knock it loses in height.
    const float flat = 0.16f * knocked.recoil(0.3f, 28);
    p.push(ball.at, 0, {1 + flat, 1 - flat});
    drawBear(p, c, ball, ended.marked());
    p.pop();
}

}  // namespace Tovani::Game::Boring::HTB

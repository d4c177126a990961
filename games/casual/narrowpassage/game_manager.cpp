/*
 * Turns taps into wingbeats, moves the run on and shows what came of it in sound, picture and
 * camera. The rules live in the run; this code passes it presses and releases, advances it once a
 * frame while playing and acts on the hit it returns. Moments such as a flap, a clap or the end
 * are marked on stamps, and drawing derives its motion from the time since then.
 */
#include "games/casual/narrowpassage/game_manager.h"

#include "engine/data/settings.h"
#include "engine/device/stays_lit.h"
#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/record/cache_notices.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/splash.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::NarrowPassage {

using namespace engine;

constexpr float clapTime = 0.12f, shakeTime = 15 * frameTime;

void GameManager::onResult() { tellFailedSave(); }

void GameManager::awake() {
    tellBrokenRecord(shell.spec.settingsKey());
    object().add<StaysLit>();
    camera = shell.flatWorld(9.4f);
    shell.hud().misty = true;
    sounds().setMasterVolume(settings().getInt("Mute") == 1 ? 0 : 1);
    addStartPrompt(shell, "连点岩壁向上飞，点石头不算",
                   [this] { return run.player.flying() ? look::Gesture{} : look::Gesture::tap({430, -420}); });
}

void GameManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    SplashScreen::onto(panel, {.seconds = 3, .fade = 1, .pieces = {"stone-wheel", "cave-crystal"}});
}

// The master volume is not this game's own, so the mute set in awake is taken back on leaving.
void GameManager::onDestroy() { sounds().setMasterVolume(1); }

void GameManager::startRun() {
    run = {};
    run.MakeWalls(dice());
    ended.clear();
    clappedRow = 0;
}

void GameManager::update() {
    // This comes before the check for playing, because the camera has to go on shaking after the
    // run has ended.
    camera->object().turned(0.7f * ended.left(shakeTime) * look::sway(90));
    if (!shell.playing()) return;
    // The press comes before the advance, so a tap already counts in this frame's movement.
    if (const auto tap = tapPlace()) flap(camera->toWorld(*tap).xy());
    if (Input::fingers() == 0) run.player.release();
    const Hit hit = run.advance();
    camera->object().at(0, run.ex, -10);
    if (hit != Hit::none) EndGame(hit);
    else clapBehind();
}

void GameManager::flap(Vec2 at) {
    // A refused press gives only a dull sound and dust where the finger was.
    if (!run.press(at, dice())) {
        sounds().play("hit", {.volume = 0.5f});
        shell.bursts().dust(at);
        return shell.bursts().crumbs(at, shell.palette.pop, 6);
    }
    flapped.mark();
    sounds().play("flap");
    // The score changes within the press, and the stored one still has the old value, so a
    // difference means a new point.
    if (run.score == shell.user().score) return;
    shell.user().score = run.score;
    // The variants go round from 1 to 5, so score 6 sounds like score 1 again.
    sounds().play("coin", {.variant = 1 + (run.score - 1) % 5});
    shell.bursts().spark({0, run.player.y}, 130);
}

// For the eye only: the walls snap at a bat that is safely through.
void GameManager::clapBehind() {
    for (const WallScript& row : run.rows) {
        const Vec2 between{0, row.y + WallScript::wallsAbove};
        // Skips rows that have clapped before and those the bat hasn't cleared by 1.3.
        if (row.y <= clappedRow || run.player.y < between.y + 1.3f) continue;
        clappedRow = row.y;
        clapped.mark();
        if (row.gap() < 0.8f) shell.shout({2, run.player.y + 0.6f}, "好险！");
        // The sound waits until the walls meet. The place is captured by value, since the row may
        // be gone by then.
        after(clapTime, [this, between] {
            sounds().play("clap");
            shell.bursts().dust(between);
            camera->shake(0.05f, 0.2f);
        });
    }
}

void GameManager::EndGame(Hit hit) {
    ended.mark();
    sounds().play("break");
    sounds().play("fail");
    shell.bursts().crumbs({0, run.player.y}, shell.palette.pop, 16);
    camera->shake(0.08f, shakeTime);
    // Falling after an unheard tap comes before the kind of hit, so the player learns why the bat
    // sank.
    const bool fellUnheard = run.unheard && run.player.velocity < 0;
    shell.endRun({.reason = fellUnheard         ? "点在石头上不算，要点岩壁"
                            : hit == Hit::shape ? "撞到石轮了"
                            : hit == Hit::wall  ? "被石门夹住了，要快一点"
                                                : "掉到尖石上了",
                  .delay = 0.8f});
}

void GameManager::draw(Painter& p) {
    const Rect seen = camera->visible().grown(0.1f);
    cave.drawDepths(p, seen);
    // The walls shut within 0.12 seconds, hold until 0.25 and are open again at 0.6. Squaring
    // makes the start slow: a share of 0.5 closes them by a quarter.
    const float shut = std::min(clapped.share(clapTime), 1 - smoothstep(0.25f, 0.6f, clapped.since()));
    for (const WallScript& row : run.rows) {
        cave.drawShape(p, row);
        cave.drawWalls(p, row, row.y == clappedRow ? shut * shut : 0);
    }
    cave.drawRim(p, seen);
    cave.drawFloor(p, seen, run.ex - floorBelow);
    drawBat(p);
}

void GameManager::drawBat(Painter& p) const {
    const Vec2 at{0, run.player.y + (run.player.flying() ? 0 : 0.08f * look::sway(4))};
    const float fallen = ended.marked() ? ended.since() : 0;
    p.pushAlpha(ended.marked() ? ended.left(0.8f) : 1);
    p.glow(at, {1.5f, 1.5f}, shell.palette.lit().alpha(0.8f));
    p.glow(at, {0.9f, 0.9f}, look::paper.alpha(0.8f));
    // Its call spreads above it with every wingbeat.
    for (float later : {0.0f, 0.25f})
        p.arc(at, 0.6f + later + flapped.share(0.4f), 0.06f, 55, 125, white.alpha(0.6f * flapped.left(0.4f)));
    const float beat = flapped.hump(0.24f) + 0.15f * look::sway(14);
    // After the end the bat hops before it drops: the height peaks at 0.2 after 0.2 seconds, is
    // back at 0 after 0.4 and reaches -1.6 at 0.8, when the fade is over.
    p.push(at + Vec2{fallen, fallen * (2 - 5 * fallen)}, 420 * fallen, {1 - 0.34f * beat, 1 + 0.16f * beat});
    p.picture("bat", Vec2{}, 1.6f);
    p.pop();
    p.popAlpha();
}

}  // namespace Tovani::Game::Casual::NarrowPassage

/*
 * Carries the finger to a Meadow each frame and turns the events it hands back into sounds,
 * bursts, coins and new colours. startRun builds a new meadow, which update, waitsForFence and the
 * hint then use without checking; draw allows for there being none. Each bounce picks a new colour
 * pair, and fence, obstacle and aim dots are drawn in its contrast colour. An escape ends the run
 * through GameOver.
 */
#include "games/boring/cme/game_controller.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "games/boring/cme/shop.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/counter_place.h"
#include "platform/kit/fingers.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/wardrobe/views.h"
#include "platform/look/aim_dots.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::CME {

using namespace engine;

void GameController::awake() {
    shell.flatWorld(meadowWidth);
    spareBackdrop();
    Shop::start();
    addFirstRunHand(shell, shell.over(), [this] {
        if (meadow->currentLine) return look::Gesture{};
        // The hint crosses the path 2.1 units from the world's origin, one unit to each side: for
        // a heading straight up, it runs along y 2.1 between x -1 and 1.
        const Vec2 ahead = meadow->player.velocity.normalized(), across = ahead.perpendicular();
        return look::Gesture::drag({shell.seenAt(ahead * 2.1f - across).xy(), shell.seenAt(ahead * 2.1f + across).xy()},
                                   0.4f);
    });
}

void GameController::startRun() {
    meadow.emplace(dice(), Camera::main()->visible());
    // gold_coins counts the coins of this run; money, fed alongside it in show(), is not reset
    // here.
    shell.user().set("gold_coins", 0);
    const Wardrobe skins = Shop::wardrobe(shell.spec);
    // Looked up once per run, so a change made in the shop shows from the next start.
    skin = Picture(skins.items[skins.worn()].sprite);
    isPiglet = skins.worn() == 0;
}

std::vector<look::Panel::Choice> GameController::ways() {
    return {{"ui/store", "商店", [this] {
                 openWardrobeGrid(shell.canvas(), shell.palette, Shop::wardrobe(shell.spec),
                                  {.title = "换个伙伴", .wearText = "Use", .wornText = "Selected"});
             }}};
}

// startRun leaves the `fenced` stamp alone, so one fence ends this waiting for later runs too.
// Until then the player is held once it is over 1.2 from the origin.
bool GameController::waitsForFence() const {
    return !fenced.marked() && shell.user().best_score == 0 && meadow->player.at.length() > 1.2f;
}

void GameController::update() {
    if (!shell.playing()) return;
    const Vec2 finger = fingerInWorld();
    if (pressedOnPlay()) meadow->press(finger);
    meadow->hold(finger);
    if (!Input::held()) meadow->release();
    // Runs after press, hold and release, so the meadow moves on with this frame's finger already
    // taken in.
    if (!waitsForFence()) meadow->advance(Time::delta);
    trail.follow(meadow->player.at);
    shell.user().score = meadow->score;
    for (const Event& event : meadow->takeEvents()) show(event);
}

void GameController::show(const Event& event) {
    switch (event.kind) {
        case Event::fenced:
            fenced.mark();
            sounds().play("drop");
            break;
        case Event::discarded:
            shell.bursts().crumbs(event.at, look::berry);
            sounds().play("break");
            break;
        case Event::bounce:
            bounced.mark();
            // Colours change first so that the crumbs below take the new contrast colour.
            colors.NewColors(event.at);
            shell.bursts().crumbs(event.at, colors.currentColor.inversionColor, 6);
            shell.bursts().spark(event.at);
            sounds().play("knock", {.variant = dice().range(0, 4)});
            break;
        case Event::coin:
            for (Name field : {"money", "gold_coins"}) shell.user().add(field, 1);
            shell.save();
            shell.bursts().flight("coin", event.at, Camera::main()->toWorld(firstCounterPlace()).xy(), 1);
            sounds().play("coin");
            break;
        case Event::escaped:
            shell.bursts().crumbs(event.at * 0.93f, shell.palette.main);
            shell.bursts().dust(event.at * 0.93f);
            GameOver();
            break;
    }
}

void GameController::GameOver() {
    settings().add("GameCount", 1);
    sounds().play("fail");
    Camera::main()->shake(0.05f);
    const int score = meadow->score, best = shell.user().best_score;
    // An equal score is no new best: 5 against 5 shows BEST SCORE: 5 and LAST SCORE: 5.
    shell.endRun({.title = score > best ? "NEW BEST SCORE!" : concat("BEST SCORE: ", best),
                  .reason = "跑出草地啦",
                  .figure = concat(score > best ? "SCORE: " : "LAST SCORE: ", score),
                  .tellsBest = true,
                  .delay = 0.5f});
}

void GameController::drawPlayer(Painter& p) const {
    const PlayerController& ball = meadow->player;
    const Color color = colors.currentColor.inversionColor;
    for (int i = 2; i < 8; ++i)
        p.circle(trail.at(i / 7.0f).xy() + Vec2{0.08f, 0}.rotated(140.0f * i), 0.26f - 0.025f * i,
                 look::paper.alpha(0.9f - 0.1f * i));
    if (meadow->score == 0)
        look::drawAimDots(p, ball.at, ball.at + ball.velocity * 1.3f, {.count = 6, .radius = 0.08f, .color = color});
    const float flat = 0.22f * bounced.recoil(0.3f, 30);
    p.glow(ball.at + Vec2{-0.06f, -0.16f}, {0.85f, 0.8f}, color.alpha(0.6f));
    if (isPiglet) {
        // The body turns with the velocity, while the face drawn last only rocks, so it stays
        // upright.
        p.push(ball.at, angleOf(ball.velocity) + 7 * look::sway(13), {0.45f + 0.55f * bounced.share(0.3f), 1});
        // leg % 3 sets legs 0 and 3 against 1 and 2, so diagonal legs swing together.
        for (int leg = 0; leg < 4; ++leg)
            p.ellipse(
                {(leg < 2 ? -0.56f : -0.2f) + (leg % 3 ? 0.09f : -0.09f) * look::sway(18), leg % 2 ? 0.34f : -0.34f},
                {0.12f, 0.09f}, look::shaded(look::berry));
        p.picture("piglet-back", Vec2{-0.42f, 0}, 0.8f);
        p.pop();
    }
    p.push(ball.at, 10 * look::sway(13), {1 + flat, 1 - flat});
    p.picture(skin, Vec2{0, 0.03f}, ball.radius * 2.9f);
    p.pop();
}

void GameController::draw(Painter& p) {
    colors.drawGround(p, Camera::main()->visible());
    if (!meadow || !meadow->inGame) return;
    const Color color = colors.currentColor.inversionColor;
    if (meadow->obstacle) drawObstacle(p, *meadow->obstacle, color);
    const float shaken = 0.14f * bounced.left(0.35f) + 0.06f * fenced.left(0.25f);
    if (meadow->currentLine) drawFence(p, *meadow->currentLine, color, 1, shaken * look::sway(45));
    if (const auto& line = meadow->bufferLine) {
        // A fence that touches the player turns berry red and opaque; otherwise 0.6 makes
        // drawFence show its end posts only.
        const bool inObject = meadow->player.touches(*line);
        drawFence(p, *line, inObject ? look::berry : color, inObject ? 1 : 0.6f);
    }
    drawPlayer(p);
}

}  // namespace Tovani::Game::Boring::CME

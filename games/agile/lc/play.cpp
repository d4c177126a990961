/*
 * Runs LC on the screen: a pull on the ball becomes an impulse, the rules advance by one frame,
 * and the events they return become sounds, particles, score and coins. The ball, the rows and the
 * end of a run belong to the GameController; this side keeps the gesture and the stamps that time
 * its effects. awake has to come first, as it supplies the camera and the half height the rules
 * measure their edges with. startRun then resets both sides, and drawing changes neither.
 */
#include "games/agile/lc/play.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/agile/lc/jungle.h"
#include "games/agile/lc/shop.h"
#include "platform/kit/fingers.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::LC {

using namespace engine;

void Play::awake() {
    camera = shell.flatWorld(2 * halfWidth);
    // StartGame leaves this value alone, so setting it once serves all runs.
    game.halfHeight = camera->visible().h / 2;
    spareBackdrop();
    shell.hud().misty = true;
    addStartPrompt(
        shell, "按住它向后拉，松手弹出",
        [this] {
            // The hint is only for a player whose best score is at most 2, before the first point,
            // with the ball at rest and no pull under way.
            if (game.score > 0 || startLaunch || !game.player.resting || shell.user().best_score > 2)
                return look::Gesture{};
            const Vec2 ball = shell.seenAt(game.player.at).xy();
            // The hint drags away from the first deck, because the ball flies opposite to the
            // pull.
            return look::Gesture::drag({ball, ball - (game.buffer[0].platform - game.player.at) * Vec2{22, 70}});
        },
        stage().screen().y / 2 - stage().bottomInset - 450);
    shell.over().child("Coin").add<look::Drawing>([this](Painter& p, Rect) {
        if (coined.left(1.7f) == 0) return;
        p.pushAlpha(clamp01(3 * coined.hump(1.7f)));
        p.picture("coin", Vec2{-70, 380 + 60 * coined.since()}, 120);
        p.text("+1", {70, 380 + 60 * coined.since()}, look::shout(shell.palette, 96, false));
        p.popAlpha();
    });
}

void Play::startRun() {
    const Wardrobe shop = skins(shell.spec);
    skin = std::string_view(shop.items[shop.worn()].sprite);
    game.StartGame(dice());
    startLaunch = false;
    // Marks left from the last run would show: draw paints the lava while revealed is marked, and
    // drawBall tumbles the ball away while ended is.
    trail.clear(), revealed.clear(), ended.clear();
}

look::Readings Play::readings() const {
    return {.counters = {{"coin", static_cast<double>(shell.user().number("gold_coins"))}}};
}

std::vector<look::Panel::Choice> Play::ways() {
    return {{"ui/store", "商店", [this] { ShowShopCanvas(shell); }}};
}

Vec2 Play::pointer() const { return camera->toWorld(Input::position()).xy(); }

void Play::update() {
    if (Time::delta == 0) return;
    // Aiming comes before the step, so a launch takes effect in the same frame.
    if (shell.playing()) aim();
    // Remembered before the step, so that the end is announced once, in the frame where started
    // drops.
    const bool running = game.started;
    show(game.advance(Time::delta, dice()));
    if (game.camera.isMoving && !revealed.marked()) revealed.mark(), sounds().play("rumble");
    if (running && !game.started) OnShowGameover();
    trail.follow(game.player.at);
    camera->object().at(0, game.camera.y, -10);
}

// The ball is taken by a thumb's width round it; a finger that has not moved has pulled nothing.
void Play::aim() {
    if (pressedOnPlay() && distance(pointer(), game.player.at) < 0.9f) {
        startLaunch = true;
        // Kept in screen units: the camera may climb during the pull, and a world position would
        // then shift under a still finger.
        grabbedAt = Input::position();
        sounds().play("stretch");
    }
    if (!startLaunch || Input::held()) return;
    // Cleared before the tests, so a touch that ends without a release, or within 20 units of its
    // start, cancels the pull.
    startLaunch = false;
    if (!Input::released() || distance(Input::position(), grabbedAt) < 20) return;
    const Vec2 impulse = game.player.impulse(pointer());
    game.launch(impulse);
    facing = impulse.x > 0 ? 1 : -1;
    sounds().play("sling");
}

void Play::show(GameController::Events events) {
    if (events.bounced) sounds().play("bounce");
    if (events.landed) {
        landed.mark();
        sounds().play("land");
        shell.bursts().dust(game.player.at - Vec2{0, ballRadius});
    }
    if (!events.scored) return;
    shell.user().score = game.score;
    // Five notes in a circle: scores 1 to 5 play variants 1 to 5, and 6 starts again at 1. The
    // fifth falls together with the coin.
    sounds().play("deck", {.variant = 1 + (game.score - 1) % 5});
    shell.bursts().spark(game.player.at);
    if (events.coin) AddCoin();
}

void Play::AddCoin() {
    shell.user().add("gold_coins", 1);
    shell.save();
    coined.mark();
    sounds().play("coin");
}

void Play::OnShowGameover() {
    const bool sawn = game.end == GameController::End::saw;
    startLaunch = false;
    ended.mark();
    sounds().play("hit");
    sounds().play("fail");
    shell.bursts().crumbs(game.player.at, sawn ? look::paper : shell.palette.pop, 14);
    camera->shake(0.06f);
    shell.endRun({.reason = sawn ? "撞到锯子了" : "掉进岩浆了", .buttons = ways(), .delay = 0.9f});
}

void Play::draw(Painter& p) {
    const Rect seen = camera->visible();
    drawJungle(p, seen, shell.palette);
    drawTrunks(p, seen, shell.palette);
    // Rows start 2.2 above the view because their saws hang below them: the largest is centred 1.5
    // under the deck and its teeth reach 0.66 further, 2.16 in all. Only a deck that is being
    // touched dips.
    for (const Row& row : game.buffer)
        if (row.platform.y < seen.top() + 2.2f)
            drawRow(p, row, row.timer > 0 ? 0.1f * landed.wobble(0.4f, 18) : 0, shell.palette);
    if (revealed.marked()) {
        p.pushAlpha(revealed.share(1));
        // The surface is the same lowerEdge that ends the run, so the lava seen is the lava that
        // counts.
        drawLava(p, seen, game.lowerEdge(), shell.palette);
        p.popAlpha();
    }
    if (!game.player.resting && game.started) trail.draw(p, 0.4f, white.alpha(0.8f));
    if (startLaunch) drawArrow(p);
    drawBall(p);
}

void Play::drawArrow(Painter& p) const {
    const Vec2 pull = game.player.at - pointer();
    // The arrow grows from 1.2 to 2.2, its longest from a pull of 2; the colour is already full at
    // a pull of 1.
    const float d = pull.length(), head = clamp01(d * 0.5f) + 1.2f;
    const Color minColor = look::sun, maxColor = look::berry, color = mix(minColor, maxColor, clamp01(d));
    for (float side : {-0.25f, 0.25f}) p.line(game.player.at + Vec2{side, 0}, pointer(), 0.06f, look::sand);
    p.circle(pointer(), 0.13f, look::paper);
    // The arrow is drawn along +y, hence the 90 degrees taken off.
    p.push(game.player.at, angleOf(pull) - 90);
    p.line({0, 0.75f}, {0, head - 0.05f}, 0.15f, color);
    const Vec2 tip[]{{-0.22f, head - 0.2f}, {0, head + 0.05f}, {0.22f, head - 0.2f}};
    p.line(tip, 0.15f, color);
    p.pop();
    // A newcomer sees where the flight ends; later only how it begins.
    const bool newcomer = shell.user().best_score < 10;
    const std::vector<Vec2> way = game.flight(game.player.impulse(pointer()));
    const size_t shown = newcomer ? way.size() : std::min<size_t>(way.size(), 10);
    // The first two points are skipped as too near the ball. For others than newcomers the fade
    // divides by 12, not 10, so the last dot, number 9, still has an alpha of 0.25.
    for (size_t dot = 2; dot < shown; ++dot) {
        const float gone = static_cast<float>(dot) / static_cast<float>(newcomer ? shown : 12);
        p.circle(way[dot], 0.09f - 0.04f * gone, white.alpha(newcomer ? 0.9f : 1 - gone));
    }
    if (newcomer && way.size() > 4 && way.back().y > game.player.at.y + 1) p.ring(way.back(), 0.3f, 0.07f, look::sun);
}

// It can't fly, but it tries.
static void drawDodo(Painter& p, float facing, bool flapping) {
    constexpr float size = 1.4f;
    p.push({0, 0.64f}, 0, {facing, 1});
    p.picture("slung-dodo", Vec2{}, size);
    p.picture("slung-dodo-wing", Vec2{0, -0.11f}, size, white, flapping ? 42 * look::sway(34) - 26 : 5 * look::sway(3));
    p.pop();
}

void Play::drawBall(Painter& p) const {
    const Player& ball = game.player;
    const float out = ended.marked() ? std::min(ended.since(), 3.0f) : 0;
    // Positive values make the ball wide and low, negative ones tall and thin. A landing and a
    // full pull add up to 0.2 each; a vertical speed of 10 takes off 0.12.
    const float flat = 0.2f * landed.hump(0.22f) +
                       (startLaunch ? 0.2f * ball.impulse(pointer()).length() / maxPower : 0) -
                       0.012f * std::fabs(ball.velocity.y);
    // After the end the ball hops 0.8 up in about 0.27 s, falls past its old place at 0.55 s and
    // drifts to the middle. The origin is at the feet, so squashing keeps them on the deck.
    const Vec2 feet = ball.at + Vec2{-ball.at.x * 0.3f * out, out * (6 - 11 * out) - ballRadius};
    p.push(feet, (ball.resting ? 0 : -4 * ball.velocity.x) + 400 * out, {1 + flat, 1 - flat});
    p.glow({0, 0.55f}, {1, 1}, look::sunLight.alpha(0.3f));
    if (skin.id == Picture("dodo").id) drawDodo(p, facing, !ball.resting || startLaunch);
    else p.picture(skin, Vec2{0, 0.58f}, 1.32f);
    p.pop();
}

}  // namespace Tovani::Game::Agile::LC

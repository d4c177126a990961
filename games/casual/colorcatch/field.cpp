/*
 * Shows and steers a round in which socks fall from a line and the basket below must have their
 * colour on top. Presses and keys both end in turn, which rotates the basket; update advances the
 * round and hands each arrival to AddScore or GameOver. These two and draw share the last sock and
 * the time of its arrival, from which the movements after a catch or a miss are taken. Until a new
 * player's first turn the round can stand still.
 */
#include "games/casual/colorcatch/field.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/casual/colorcatch/yard.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::ColorCatch {

using namespace engine;

namespace {

constexpr float unit = 118;
// One unit of the world is 118 on the screen, and a sock at spawn height hangs 90 below the line.
constexpr Vec2 placeOf(Vec2 world) {
    return {world.x * unit, lineHeight - 90 + (world.y - GameController::spawnHeight) * unit};
}
constexpr Vec2 basket = placeOf(PlayerController::centre);
// Numbers the lanes from right to left, for the pegs that open; it relies on the outer lanes lying
// more than 1 from the middle.
size_t laneOf(float x) { return x > 1 ? 0 : x < -1 ? 2 : 1; }

}  // namespace

void Field::awake() {
    object().stretched();
    // The lessons below and draw read the round, so there must be one before the first run starts.
    game.emplace(dice());
    pair = object().child("Friend").at(basket - Vec2{0, 100}).add<look::Friend>("socks", 200);
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
    const auto lesson = [this] {
        return neededTurn() ? look::Gesture::tap(buttonPlace(neededTurn())) : look::Gesture{};
    };
    // This hand and the start prompt use opposite conditions, so the lesson is never given by both
    // at once.
    addFirstRunHand(shell, object(), [this, lesson] { return waitsForTurn() ? look::Gesture{} : lesson(); });
    const float aboveBasket = stage().screen().y / 2 - stage().bottomInset - 230;
    addStartPrompt(
        shell, "把篮子转到袜子的颜色", [this, lesson] { return waitsForTurn() ? lesson() : look::Gesture{}; },
        aboveBasket);
}

void Field::startRun() {
    game.emplace(dice());
    washed.clear();
    turned = false;
    met.clear();
    pair->cheerUp();
}

int Field::neededTurn() const {
    if (game->enemies.empty()) return 0;
    const int wanted = game->enemies.front().color;
    // The sign is the way to turn: 1 for the left button, -1 for the right. Any colour but these
    // two gives 1 untested; if it is farther off, the next call asks again.
    return wanted == game->player.colorOnTop() ? 0 : wanted == game->player.colorOnTop(-1) ? -1 : 1;
}

// Who has never played finds the first sock that needs a turn hanging in the air until the first press.
bool Field::waitsForTurn() const {
    return !turned && shell.user().best_score == 0 && neededTurn() && game->enemies.front().position.y < 4.8f;
}

Vec2 Field::buttonPlace(int turn) const {
    // The sign is reversed on purpose: turn 1 belongs to the button on the left, at -396.
    return {-396.0f * turn, std::max(-900.0f, object().rect().y + stage().bottomInset + 150)};
}

void Field::onPress(const Touch& touch) { turn(touch.position.x < stage().screen().x / 2 ? 1 : -1); }

void Field::turn(int way) {
    if (!shell.playing()) return;
    turned = true;
    way > 0 ? game->player.LeftButton() : game->player.RightButton();
    // The truth value is the index: 1 for the left button and 0 for the right, as drawButton reads
    // it.
    pushed[way > 0].mark();
    sounds().play("swish", {.pitch = way > 0 ? 1.0f : 1.12f});
}

void Field::update() {
    if (!shell.playing()) return;
    if (Input::released(Key::Left)) turn(1);
    else if (Input::released(Key::Right)) turn(-1);
    // Comes after the keys, so that a turn made in this frame sets the round going at once. While
    // it waits, nothing is advanced and the sock hangs still.
    if (waitsForTurn()) return;
    for (const auto& event : game->advance(Time::delta)) {
        if (event.kind == GameController::Event::spawned) {
            unpegged[laneOf(event.enemy.position.x)].mark();
            sounds().play("flick", {.volume = 0.5f});
            continue;
        }
        // Set before the calls below, which take the place and colour from it.
        last = event.enemy;
        met.mark();
        game->over ? GameOver() : AddScore();
    }
}

void Field::AddScore() {
    const int score = ++shell.user().score;
    washed.push_back(last.color);
    // The five variants go round with the score: 1 to 5, then 6 is the first again.
    sounds().play("flop", {.variant = 1 + (score - 1) % 5});
    bursts->spark(placeOf(last.position), 90);
    bursts->dust(placeOf(last.position) - Vec2{0, 50});
    pair->hop();
    if (score % 10 == 0) look::shoutOut(object(), basket + Vec2{0, 190}, "洗好一筐", shell.palette, 100);
}

void Field::GameOver() {
    sounds().play("fail");
    bursts->crumbs(placeOf(last.position), dyeOf(last.color, shell.palette).color, 14);
    pair->droop();
    look::shoutOut(object(), {0, 200}, "串色啦", shell.palette, 108);
    shell.endRun({.reason = "袜子放错颜色了", .delay = 1});
}

void Field::draw(Painter& p) {
    const auto& c = shell.palette;
    drawPegs(p);
    const float half = PlayerController::half * unit, corner = PlayerController::corner * unit;
    // A catch makes the basket wider and lower by up to 6 percent; a miss shakes it instead.
    const float angle = game->player.angle(), clap = game->over ? 0 : 0.06f * met.hump(0.22f);
    const float shake = game->over ? 18 * met.wobble(0.35f, 70) : 0;
    const Rect outline = Rect::centred({}, {2 * half, 2 * half});
    p.glow(basket - Vec2{0, half + 30}, {440, 70}, c.deep.alpha(0.4f));
    p.push(basket + Vec2{shake, 0}, 0, {1 + clap, 1 - clap});
    // The shift is made outside the rotation, so the dark underside stays 22 below however the
    // basket is turned.
    p.push({0, -22}, angle);
    p.roundBox(outline, corner, mix(c.deep, c.main, 0.2f));
    p.pop();
    p.push({}, angle);
    // After the end, the side that the sock was looking for blinks.
    drawBasket(p, half, corner, c, last.color, game->over ? std::fabs(std::sin(met.since() * 9)) : met.left(0.3f));
    // Still inside the rotation, so the caught socks turn with the basket.
    drawLoad(p);
    p.pop();
    p.pop();

    for (const Enemy& sock : game->enemies) {
        const float fallen = GameController::spawnHeight - sock.position.y;
        const Vec2 at = placeOf(sock.position);
        const Dye dye = dyeOf(sock.color, c);
        // The trail is no longer than the way fallen, so it doesn't reach above the place where
        // the sock began: after half a unit it is at most 59.
        const Vec2 tail = at + Vec2{10, std::min(fallen * unit, 120 + sock.speed * 36)};
        p.line(at + Vec2{10, 0}, tail, 56,
               Paint::linear(at, dye.color.alpha(0.45f), tail + Vec2{0, 28}, dye.color.alpha(0)));
        // The sock grows from 0.7 to 1.15 over the first half unit of its fall, and the drawing
        // after its arrival goes on from 1.15.
        drawSock(p, at, dye, 0.7f + 0.45f * ease::outBack(clamp01(fallen * 2)), 13 * std::sin(fallen * 1.8f));
    }
    // A missed sock stays where it landed and tips over by 70 degrees. A caught one goes 60
    // percent of the way to the basket's middle in 0.2 seconds, shrinking to 0.65.
    if (game->over)
        drawSock(p, placeOf(last.position), dyeOf(last.color, c), 1.15f, 70 * ease::outCubic(met.share(0.4f)));
    else if (const float t = met.share(0.2f); t < 1)
        drawSock(p, mix(placeOf(last.position), basket, t * 0.6f), dyeOf(last.color, c), 1.15f - 0.5f * t, 120 * t);
    for (int way : {1, -1}) drawButton(p, way);
}

void Field::drawPegs(Painter& p) const {
    for (float lane : GameController::XPosition) {
        const float open = unpegged[laneOf(lane)].left(0.5f);
        for (float side : {-1.0f, 1.0f}) {
            // An opening peg swings each leg from 6 degrees to 28 the other way. The outer pegs
            // sit 5 higher than the middle one.
            p.push({lane * unit + 14 + side * 8, lineHeight + (lane == 0 ? 0 : 5)}, side * (6 - 34 * open));
            p.roundBox({-9, -40, 18, 76}, 8, side > 0 ? look::sunLight : look::sunLip);
            p.pop();
        }
    }
}

void Field::drawLoad(Painter& p) const {
    const int count = static_cast<int>(washed.size());
    // The last ten are shown, numbered over the whole run so that a sock keeps its place. Ten
    // steps of 108 degrees are three full turns, so the eleventh lies where the first one was.
    for (int i = std::max(0, count - 10); i < count; ++i)
        drawSock(p, Vec2{122, 0}.rotated(i * 108.0f), dyeOf(washed[static_cast<size_t>(i)], shell.palette), 0.55f,
                 look::scatter(i, 360));
}

// It wears the colour that it would bring to the top.
void Field::drawButton(Painter& p, int way) const {
    const float depth = pushed[way > 0].left(0.16f);
    const Vec2 at = buttonPlace(way), face = at - Vec2{0, 14 * depth};
    look::pressable(p, Rect::centred(at, {192, 176}), 64, white, look::paper, look::sand, 16, depth);
    const Color color = dyeOf(game->player.colorOnTop(way), shell.palette).color;
    // Scaling by the way mirrors one drawing of the arrow for both buttons.
    p.push(face, 0, {static_cast<float>(way), 1});
    p.arc({}, 46, 22, -70, 160, color);
    const Vec2 head[]{{-82, 24}, {-8, 10}, {-56, -38}};
    p.fill(Path::rounded(head, 7), color);
    p.pop();
}

}  // namespace Tovani::Game::Casual::ColorCatch

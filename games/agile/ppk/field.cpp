/*
 * Turns the ball rules into a scene that can be played. Touches move the bat, and each frame
 * update() advances the rules and passes what happened on to returned(), lost() and faster(),
 * which keep score, make noise and set the clock's speed. The stamps marked there are read again
 * while drawing, where their age drives the bat's dip and the swelling sign. Until startRun() has
 * made a game, the drawing falls back to three lives and a bat in the middle.
 */
#include "games/agile/ppk/field.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"

namespace Tovani::Game::Agile::PPK {

using namespace engine;

namespace {

constexpr size_t many = 10;  // balls in the air
// Centred on the height where balls begin and reaching from 546 to 654, so a new ball, 34 in
// radius, starts wholly inside it.
const Rect beam{-580, GameManager::spawnValues.y - 54, 1160, 108};

// Only a falling ball asks for the eye: one that was sent back is white and small, and fades.
void drawBall(Painter& p, const BallMove& ball, const look::Palette& c) {
    constexpr float radius = BallMove::radius;
    if (ball.speed > 0) {
        // 0 at the bat and 1 from 700 above it. A ball 70 above the bat has 0.1 and a tail of 70,
        // so the tail never reaches below the bat.
        const float risen = clamp01((ball.at.y - GameManager::paddleHeight) / 700);
        const Vec2 tail = ball.at - Vec2{0, std::min(130.0f, 700 * risen)};
        p.pushAlpha(1 - 0.15f * risen);
        // The extra 1 keeps the ends of the gradient apart when the ball is at the bat and its
        // tail has no length.
        p.line(ball.at, tail, 20, Paint::linear(ball.at, white.alpha(0.7f), tail - Vec2{0, 1}, white.alpha(0)));
        p.circle(ball.at, radius * mix(0.9f, 0.68f, risen),
                 Paint::radial(ball.at + Vec2{8, 10}, radius * 1.6f, white, c.field));
        p.popAlpha();
        return;
    }
    const Color color = ball.lost ? mix(c.pop, c.deep, 0.35f) : mix(c.pop, look::berry, 0.25f);
    // The tail ends at the top of the beam at the latest: a ball at 600 trails 54, and the full
    // 120 from 534 down.
    const Vec2 tail = ball.at + Vec2{0, std::min(120.0f, beam.top() - ball.at.y)};
    p.polygon({ball.at - Vec2{radius * 0.8f, 0}, ball.at + Vec2{radius * 0.8f, 0}, tail},
              Paint::linear(ball.at, c.pop.alpha(0.6f), tail, c.pop.alpha(0)));
    p.circle(ball.at, radius, Paint::radial(ball.at + Vec2{11, 14}, radius * 1.2f, look::lit(c.pop), color));
}

}  // namespace

void Field::awake() {
    object().stretched();
    first = object().add<FirstTouch>(shell);
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    Object& awning = object().child("Awning");
    awning.add<look::Drawing>([this](Painter& p, Rect) { drawAwning(p); });
    guest = awning.child("Friend").at(0, beam.y - 34).add<look::Friend>(shell.spec.friendIcon, 126);
    addFirstRunHand(shell, object(), look::Gesture::drag({{-230, -690}, {230, -690}}));
}

void Field::startRun() {
    // A new game brings fresh lives, waves and balls. The flag and the stamps live outside it, so
    // they have to be reset here as well.
    game.emplace(dice());
    manyFlying = false;
    struckAt.clear();
    fasterAt.clear();
    guest->cheerUp();
}

void Field::follow(const Touch& touch) {
    if (!Input::held(finger)) finger = touch.finger;  // of two, the first one counts until it lifts
    if (!shell.playing() || touch.finger != finger) return;
    // update() stands still while this touch is awaited, so no ball drops before the player has a
    // finger on the bat.
    first->touch();
    // Touches count from the left edge, the rules from the middle: on a screen 1080 wide, 340
    // becomes -200, and 1060 is held at 420.
    game->movePaddle(
        std::clamp(touch.position.x - stage().screen().x / 2, -PlayerController::reach, PlayerController::reach));
}

void Field::update() {
    if (!game || first->awaited()) return;
    const auto events = game->advance(Time::delta);
    // Returns go before losses, so a point made in the frame that takes the last life is counted
    // before the run ends.
    for (Vec2 at : events.returned) returned(at);
    for (Vec2 at : events.lost) lost(at);
    if (events.faster) faster();
}

void Field::returned(Vec2 at) {
    const int score = ++shell.user().score;
    struckAt.mark();
    // The variants go round from 1 to 5: score 5 plays the fifth, score 6 the first again.
    sounds().play("celluloid", {.variant = 1 + (score - 1) % 5});
    bursts->spark(at - Vec2{0, BallMove::radius}, 60);
    // With ten or more balls flying, each return gets the drumroll but only the first gets the
    // shout. A return with fewer in the air arms the shout again.
    if (game->balls().size() < many) {
        manyFlying = false;
        return;
    }
    sounds().play("drumroll");
    if (manyFlying) return;
    manyFlying = true;
    guest->hop();
    look::shoutOut(object(), {0, 400}, "十球齐飞", shell.palette, 108);
}

void Field::lost(Vec2 at) {
    sounds().play("drop");
    bursts->crumbs(at, shell.palette.pop);
    object().shake(10, 0.3f);
    guest->droop();
    if (game->lives() > 0) return;
    Time::scale = 1;
    sounds().play("fail");
    shell.endRun({.reason = "漏掉的球太多了", .delay = 0.9f});
}

void Field::faster() {
    // The balls keep their own speed and the clock runs faster instead: the third wave plays at 1
    // + 0.08 * 2 = 1.16.
    Time::scale = game->TimeSpeed();
    fasterAt.mark();
    if (game->lives() == 0) return;  // the result has its own fanfare
    sounds().play("whoosh");
    guest->hop();
}

void Field::draw(Painter& p) {
    if (game) {
        for (auto& ball : game->balls()) {  // where it will come down
            // 0 at 700 above the bat, 1 at its height. At 350 above, the glow measures 43 by 16
            // with an alpha of 0.25. Below the bat the value passes 1, hence the cap on the alpha.
            const float near = 1 - (ball.at.y - GameManager::paddleHeight) / 700;
            if (ball.lost || ball.speed > 0 || near <= 0) continue;
            p.glow({ball.at.x, GameManager::paddleHeight - 74}, {30 + 26 * near, 12 + 8 * near},
                   shell.palette.deep.alpha(0.5f * std::min(near, 1.0f)));
        }
    }
    // The bat goes first so that the balls lie over it.
    drawBat(p);
    if (!game) return;
    for (auto& ball : game->balls()) drawBall(p, ball, shell.palette);
}

void Field::drawBat(Painter& p) const {
    const auto& c = shell.palette;
    // A struck bat sits 16 lower and comes back within 0.14: after 0.07 the dip is 8.
    const float since = struckAt.since() / 0.14f, dip = since < 1 ? 16 * (1 - since) : 0;
    const Color rubber = look::berry, wood = mix(look::sand, look::sunLip, 0.3f);
    constexpr float half = GameManager::paddle.x;
    p.push({game ? game->paddlePlace() : 0, GameManager::paddleHeight - dip});
    p.glow({20, -92}, {half * 1.4f, 44}, c.deep.alpha(0.4f));
    // It lies flat, seen from above at a slant, with its handle towards a right hand.
    const auto blade = [&](float drop, const Paint& face, Color handle) {
        p.push({0, -22 - drop}, 0, {1, 0.6f});
        p.push({}, -44);
        p.polygon({{half - 34, 66}, {half + 34, 27}, {half + 34, -27}, {half - 34, -66}}, handle);
        p.roundBox({half, -30, 150, 60}, 24, handle);
        p.pop();
        p.circle({}, half, face);
        p.pop();
    };
    const Color edge = mix(wood, c.deep, 0.35f);
    // Three layers from the bottom up make the thickness. Each covers the one before except for a
    // lower rim, so their order matters.
    blade(20, c.deep, edge);
    blade(12, wood, edge);
    blade(0, Paint::radial({50, 50}, half * 1.6f, look::lit(rubber), rubber), wood);
    p.push({0, -14}, 0, {1, 0.6f});
    // The ends are rotated by hand instead of turning the frame, so the shift of 12 goes straight
    // down and not along the slant of the handle.
    p.line(Vec2{half + 34, 0}.rotated(-44) - Vec2{0, 12}, Vec2{half + 124, 0}.rotated(-44) - Vec2{0, 12}, 18, rubber);
    p.pop();
    p.pop();
}

void Field::drawAwning(Painter& p) const {
    const auto& c = shell.palette;
    for (float side : {-1.0f, 1.0f})
        p.line({side * 296, beam.top()}, {side * 296, object().rect().top()}, 7, white.alpha(0.45f));
    constexpr int scallops = 12;
    const float wide = beam.w / scallops;
    for (int i = 0; i < scallops; ++i) {
        // Each scallop is 1160 / 12, about 97, wide and reaches 20 up into the beam, which is
        // drawn afterwards and hides the join.
        const Rect cloth{beam.x + wide * static_cast<float>(i), beam.y - 50, wide, 70};
        p.roundBox(cloth, {0, 0, wide / 2, wide / 2}, i % 2 ? look::white : mix(c.pop, white, 0.15f));
    }
    look::lipBox(p, beam, 0, look::lit(c.main), c.main, c.shaded(), 12);

    const int lives = game ? game->lives() : 3;
    for (int i = 0; i < 3; ++i)
        p.picture("ui/heart", Vec2{-462 + 78.0f * static_cast<float>(i), GameManager::spawnValues.y}, 70,
                  i < lives ? look::white : c.deep.alpha(0.3f));
    const float swell = 1 + 0.3f * fasterAt.hump(0.5f);
    p.push({384, GameManager::spawnValues.y}, 0, {swell, swell});
    // The sign shows the number of the wave, while the clock's scale comes from TimeSpeed().
    p.text(concat("速率:", game ? game->speedMultiplier() : 1, "x"), {}, look::round(look::rowTitleSize, c.onMain));
    p.pop();
}

}  // namespace Tovani::Game::Agile::PPK

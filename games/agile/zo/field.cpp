/*
 * Runs the prize wheel's board: input, scoring, effects and drawing. A run begins in Menu with the
 * wheel still; the first tap moves it to Playing, where update() turns the Picker and later taps
 * are judged by it. A wrong tap or a missed colour both end in GameOver(). The Picker holds the
 * angle and the wanted colour, which the drawing merely reads, while the stamps `rightAt` and
 * `lostAt` time the effects after a hit or a loss.
 */
#include "games/agile/zo/field.h"

#include <array>

#include "engine/core/time.h"
#include "engine/input/key.h"
#include "engine/sound/sound.h"
#include "platform/look/speech.h"

namespace Tovani::Game::Agile::ZO {

using namespace engine;

namespace {

constexpr Vec2 hub{0, 10};
constexpr float radius = 424, rim = 34, needleRadius = 138, needleTip = 264;
// Where the needle ends on the board, at {0, 274}; sparks and crumbs fly from here.
constexpr Vec2 tip = hub + Vec2{0, needleTip};

/// Told apart by their signs too, for who can't see the colour.
struct Prize {
    // `onColor` is for what stands on `color` in the needle: the sign and the score.
    Color color, onColor;
    Picture sign;
};
// The position in this list is the Picker's colour number and also the segment's place on the
// wheel, counter-clockwise from its zero angle.
const std::array<Prize, Picker::colours>& colorList(const look::Palette& c) {
    static const std::array<Prize, Picker::colours> all{{{c.main, white, "ui/star"},
                                                         {c.pop, c.deep, "ui/sun"},
                                                         {look::leaf, white, "ui/moon"},
                                                         {look::valueColor(5), white, "ui/heart"}}};
    return all;
}

// Round below and pointed above, like a drop.
Path drop(float grown) {
    // `touch` is the angle from the axis to where a line from the point meets the circle: for 138
    // and 264 about 58.5 degrees. The arc runs from the left contact round the bottom to the right
    // one, and closing the path draws the second side. The point grows 1.6 times as much as the
    // round part, since a sharp corner needs more to keep its border.
    const float r = needleRadius + grown, top = needleTip + grown * 1.6f, touch = toDegrees(std::acos(r / top));
    return Path().moveTo({0, top}).arc({}, r, 90 + touch, 450 - touch).close();
}

}  // namespace

// Creates the children that startRun() and the effects use, so it has to run first. The invitation
// stays hidden until a run begins.
void Field::awake() {
    object().stretched();
    Object& stand = object().child("Stand").at(-300, -880);
    guest = stand.add<look::Friend>("partying-face", 250);
    needle = object().child("Needle").at(hub);
    needle->add<look::Drawing>([this](Painter& p, Rect) { drawNeedle(p); });
    invitation = object().child("Invitation").sized(560, 190).at(150, -715).ordered(1);
    invitation->add<look::Drawing>([this](Painter& p, Rect box) { drawInvitation(p, box); });
    invitation->setActive(false);
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
}

void Field::startRun() {
    // A fresh Picker puts the wheel back at its starting angle and picks a new colour.
    game.emplace(dice());
    state = GameState::Menu;
    sounds().play("star");
    // Otherwise the lights or the blinking of the last run could carry over into this one.
    rightAt.clear();
    lostAt.clear();
    guest->cheerUp();
    invitation->setActive(true);
    look::pop(*invitation);
}

void Field::onKey(int key, bool down) {
    // Reacts to the press and not to the release, so one keystroke is one tap.
    if (down && key != Key::Escape) tap();
}

void Field::tap() {
    if (!game || !shell.playing()) return;
    // Without this the first finger would start the wheel and the second be judged at once, most
    // likely as wrong.
    if (std::exchange(pressedIn, Time::frame) == Time::frame) return;  // two fingers at once are one tap
    if (state == GameState::Menu) {
        state = GameState::Playing;
        if (shell.user().best_score > 0) invitation->setActive(false);
        else look::pop(*invitation);  // tells a newcomer what comes next
        sounds().play("whoosh");
        guest->hop();
        return;
    }
    // Kept before the tap is judged, because a right one replaces `choosenID` with the next
    // colour, and CorrectPick() needs the old one for its crumbs.
    last = game->choosenID;
    if (game->tap()) CorrectPick();
    else GameOver("点错了");
}

void Field::update() {
    // The order matters: advance() is reached only during play, so the wheel stands still in the
    // menu, in a pause and after a loss.
    if (state == GameState::Playing && shell.playing() && !game->advance(Time::delta)) GameOver("错过了");
}

void Field::CorrectPick() {
    const int score = ++shell.user().score;
    invitation->setActive(false);
    rightAt.mark();
    const Color color = colorList(shell.palette)[static_cast<size_t>(last)].color;
    bursts->spark(tip, 96);
    bursts->crumbs(tip, color, 9);
    // Five variants in turn: scores 1 to 5 use 1 to 5, and score 6 starts again at 1.
    sounds().play("correct", {.variant = 1 + (score - 1) % 5});
    look::swell(*needle);
    guest->hop();
    if (score % 5 == 0) look::shoutOut(object(), hub + Vec2{250, 470}, "好手气", shell.palette, 100);
}

void Field::GameOver(const char* why) {
    // Stops update() from turning the wheel further, so the player sees where it ended.
    state = GameState::Fail;
    invitation->setActive(false);
    lostAt.mark();
    sounds().play("fail");
    // Neither a wrong tap nor a miss changes `choosenID`, so this is still the colour that was
    // asked for.
    bursts->crumbs(tip, colorList(shell.palette)[static_cast<size_t>(game->choosenID)].color);
    look::refuse(*needle);
    look::shoutOut(object(), hub + Vec2{0, 500}, why, shell.palette, 108);
    guest->droop();
    shell.endRun({.reason = why, .delay = 0.9f});
}

void Field::draw(Painter& p) {
    const auto& c = shell.palette;
    const Color wood = mix(c.deep, c.main, 0.35f);
    for (float side : {-1.0f, 1.0f}) p.line(hub, {side * 210, -850}, 46, wood);
    p.line({-150, -640}, {150, -640}, 34, mix(wood, c.deep, 0.3f));
    p.picture("wrapped-gift", Vec2{330, -800}, 190);
    p.picture("teddy-bear", Vec2{200, -830}, 170);
    // Comes last so that the wheel covers the upper ends of the legs, which meet at the hub.
    drawWheel(p);
}

void Field::drawWheel(Painter& p) const {
    const auto& c = shell.palette;
    // Before the first run there is no Picker; this is the angle a new one starts with, so the
    // wheel doesn't jump.
    const float angle = game ? game->spin.angle : Picker::slice / 2;
    const auto sinceRight = rightAt.since(), sinceLost = lostAt.since();
    p.shadow(Rect::centred(hub - Vec2{0, 40}, Vec2{2, 2} * (radius + rim)), radius + rim, 60, c.deep.alpha(0.32f));
    p.circle(hub - Vec2{0, 18}, radius + rim, mix(c.deep, c.main, 0.12f));
    p.circle(hub, radius + rim, mix(c.deep, c.main, 0.42f));

    // What is drawn up to the pop turns with the wheel.
    p.push(hub, angle);
    for (int i = 0; i < Picker::colours; ++i) {
        const auto& prize = colorList(c)[static_cast<size_t>(i)];
        const float from = static_cast<float>(i) * Picker::slice;
        Color color = prize.color;
        // After the end the colour that was asked for keeps blinking.
        if (game && i == game->choosenID && sinceLost < 1.2f)
            color = mix(color, white, 0.35f + 0.35f * std::sin(sinceLost * 22));
        p.pie({}, radius, from, from + Picker::slice, Paint::radial({}, radius, color, mix(color, white, 0.2f)));
        // Turned so that a sign is upright when the middle of its segment is under the needle: for
        // segment 0 at wheel angle 45, 45 + 45 - 90 = 0.
        p.picture(prize.sign, Vec2{radius * 0.83f, 0}.rotated(from + Picker::slice / 2), 98, white.alpha(0.85f),
                  from + Picker::slice / 2 - 90);
    }
    // A loop of its own, because a later segment would cover half of a divider drawn along with
    // the segments.
    for (int i = 0; i < Picker::colours; ++i) {
        const float at = static_cast<float>(i) * Picker::slice;
        p.line({}, Vec2{radius + 4, 0}.rotated(at), 16, white);
        p.circle(Vec2{radius + 4, 0}.rotated(at), 22, white);
    }
    // Bulbs: those beside the wanted colour are lit, all of them right after a hit.
    constexpr int perSlice = 5;
    for (int i = 0; i < perSlice * Picker::colours; ++i) {
        // These places are on the borders between segments, where the pegs sit, which leaves four
        // bulbs to a colour.
        if (i % perSlice == 0) continue;
        const Vec2 at = Vec2{radius + rim / 2, 0}.rotated(static_cast<float>(i) * Picker::slice / perSlice);
        const bool lit = (game && i / perSlice == game->choosenID) || sinceRight < 0.25f;
        if (lit) p.glow(at, {44, 44}, look::sunLight.alpha(0.7f));
        p.circle(at, 12, lit ? mix(look::sunLight, white, 0.5f) : mix(c.main, c.field, 0.4f));
    }
    p.pop();

    if (sinceRight < 0.45f) {  // the snap into reverse runs once round the rim
        // tap() has already reversed the direction, so the arc runs the new way. A negative sweep
        // is why the ends are sorted below.
        const float t = sinceRight / 0.45f, sweep = 300 * ease::outQuad(t) * game->spin.direction;
        const float from = std::min(90.0f, 90 + sweep), to = std::max(90.0f, 90 + sweep);
        p.arc(hub, radius + rim + 22, 16 * (1 - t) + 4, from, to, white.alpha(0.9f * (1 - t)));
    }
}

// Drawn in an object of its own at the hub, so it stays upright while the wheel turns and can
// swell or shake alone. The larger white drop beneath leaves a border.
void Field::drawNeedle(Painter& p) const {
    const auto& prize = colorList(shell.palette)[game ? static_cast<size_t>(game->choosenID) : 0];
    p.shadow({-needleRadius - 10, -needleRadius - 34, 2 * needleRadius + 20, 2 * needleRadius + 20}, needleRadius, 40,
             shell.palette.deep.alpha(0.4f));
    p.fill(drop(20), white);
    p.fill(drop(0), prize.color);
    p.picture(prize.sign, Vec2{0, 144}, 74, prize.onColor);
    p.text(std::to_string(shell.user().score), {0, -14}, look::round(look::scoreSize, prize.onColor));
}

void Field::drawInvitation(Painter& p, Rect box) const {
    look::floatShadow(p, box, 52);
    look::drawSpeechBubble(p, box, 52, {box.x - 44, box.centre().y - 20}, white);
    // Cutting off the negative half of the sine makes the hand press, then rest for as long.
    const float press = std::max(0.0f, static_cast<float>(std::sin(Time::now * 5)));
    p.picture("ui/hand", Vec2{box.x + 88, box.centre().y - 10 * press}, 104, shell.palette.main);
    p.text(state == GameState::Menu ? "点一下\n转盘就转" : "指到同色\n再点一下", {box.x + 168, box.centre().y},
           look::round(look::rowTitleSize, look::ink, Align::Left));
}

}  // namespace Tovani::Game::Agile::ZO

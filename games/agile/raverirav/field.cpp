/*
 * Joins the rules of GameController to the shell, sounds and drawing. awake() builds the children
 * once and starts the first run; from then on update() advances the rules and turns their events
 * into score or the end of the run. The rules count in their own lengths, so places are multiplied
 * by `unit` on their way to the screen.
 */
#include "games/agile/raverirav/field.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/agile/raverirav/reef_art.h"

namespace Tovani::Game::Agile::RaverIrav {

using namespace engine;

void Field::awake() {
    object().stretched();
    octopus = object().child("Octopus").at(0, -112).add<look::Friend>("octopus", 220);
    object().child("Hint").add<look::Drawing>([this](Painter& p, Rect) { drawHint(p); });
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
    startRun();
}

void Field::startRun() {
    // Half the screen in the rules' lengths: 1080 by 1920 gives a border of 2.8125 by 5.
    game.emplace(stage().screen() / (2 * unit), dice());
    recolour();
    // recolour() has just set `before` to the last run's colour; this makes the new run begin
    // without a fade.
    before = water;
    begun.mark();
    firedAt.clear();
    escapedAt.clear();
    struck = false;
    octopus->cheerUp();
}

look::Readings Field::readings() const {
    const int best = shell.user().best_score;
    return {.best = concat("BEST : ", best < 10 ? "0" : "", best)};
}

void Field::recolour() {
    const auto& c = shell.palette;
    const Color BGColors[]{c.sky, mix(c.sky, look::valueColor(8), 0.34f), mix(c.sky, look::valueColor(7), 0.45f),
                           mix(c.sky, look::valueColor(9), 0.4f)};
    // Has to come before the pick, or the fade would start from the new colour.
    before = water;
    water = dice().pick(BGColors);
    recoloured.mark();
}

void Field::onPress(const Touch&) {
    constexpr double gate = 0.5;  // a second tap on the start button is no shot
    if (!shell.playing() || begun.since() < gate) return;
    game->fire();
    firedAt.mark();
    sounds().play("drop");
    look::swell(octopus->object());
}

void Field::update() {
    // Read before advance(), which may raise it. At top speed the ring still changes shape every
    // fifth point, but then nothing got faster and the shout is left out.
    const float pace = game->ring.rotateSpeed;
    // Runs even while the shell isn't playing, so that ring and cannon keep turning; events of
    // that time are dropped.
    const auto events = game->advance(Time::delta);
    if (!shell.playing()) return;
    for (Vec2 place : events.escaped) OnScoreUpdated(place * unit);
    for (Vec2 place : events.struck) OnGameOver(place * unit);
    if (!events.faster) return;
    recolour();
    sounds().play("star");
    if (game->ring.rotateSpeed > pace) look::shoutOut(object(), {0, 560}, "加速", shell.palette, 108);
}

void Field::OnScoreUpdated(Vec2 place) {
    const int score = ++shell.user().score;
    escape = place;
    escapedAt.mark();
    // Variants go round from 1 to 5: point 5 plays variant 5, point 6 variant 1 again.
    sounds().play("collect", {.variant = 1 + (score - 1) % 5});
    bursts->spark(place * 0.94f, 100);
    if (!struck) octopus->hop();
}

// What is still on its way for another second counts.
void Field::OnGameOver(Vec2 place) {
    sounds().play("hit");
    bursts->crumbs(place, shell.palette.main, 14);
    object().shake(26, 0.3f);
    // Only the first hit sets the end in motion; later ones just sound, crumble and shake.
    if (std::exchange(struck, true)) return;
    octopus->droop();
    shell.holdEnd([this] { ExecuteGameOver(); });
    after(1, [this] { ExecuteGameOver(); });
}

void Field::ExecuteGameOver() { shell.endRun({.reason = "珍珠撞上珊瑚了"}); }

void Field::draw(Painter& p) {
    const auto& c = shell.palette;
    const auto lit = escapedAt.since() / 0.8f;
    // Fades with the square over 0.8 s: halfway, at 0.4 s, a quarter of the light is left.
    const float light = lit < 1 ? (1 - lit) * (1 - lit) : 0;
    const Color now = mix(before, water, recoloured.share(0.4f));
    // Grown by more than the 26 of the shake in OnGameOver(), so that shaking bares no edge.
    drawWater(p, object().rect().grown(30), now, light, c);
    if (light > 0) p.glow(escape, Vec2{1, 1} * (500 + 500 * lit), rgb(0xFFF3C9, 0.5f * light));

    p.glow({}, {400, 400}, mix(now, white, 0.4f).alpha(0.4f));
    // Pearls go under ring and cannon, so they slip out from beneath the muzzle.
    for (auto& ball : game->balls()) drawPearl(p, ball);
    drawRing(p, game->ring.currentRing, game->ring.angle, c);
    const float kick = firedAt.left(0.12f);
    drawCannon(p, game->cannon.angle, kick, white.alpha(0.7f), c);
}

// Until two pearls are out, a finger presses whenever the way is free.
void Field::drawHint(Painter& p) const {
    if (!shell.playing() || struck || shell.user().score >= 2) return;
    const bool open = game->open();
    const Vec2 place{0, -690};
    p.circle(place, open ? 92 : 80, open ? shell.palette.pop : shell.palette.deep.alpha(0.5f));
    p.picture("ui/hand", place - Vec2{0, open ? 8.0f : 0}, 104, open ? look::ink : white.alpha(0.6f));
}

}  // namespace Tovani::Game::Agile::RaverIrav

/*
 * Moves and paints the rising water and the cat on its buoy. pass runs the water for a frame and
 * then sets the cat by the buoy's height and its current state; playAnim is what checks the water
 * and updates that state. The picture comes in two parts: draw paints the distance, the rear wave
 * and the buoy, and drawFront, on a child added after the cat, paints the snorkel, the near wave,
 * bubbles, tears and the reading.
 */
#include "games/eliminate/tetromino/harbour.h"

#include <array>
#include <cstdio>

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/kit/scenery/band.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::TT {

using namespace engine;

namespace {

constexpr float catX = 0, catHeight = 310, metre = 28, taut = -17.2f;  // the level at which the chain is stretched
float now() { return static_cast<float>(Time::now); }

}  // namespace

void Harbour::awake() {
    object().sized(1080, 0).anchored({0.5f, 0}).at(0, stage().bottomInset);
    cat = object().child("Cat").add<look::Friend>("black-cat", catHeight);
    object().child("Front").add<look::Drawing>([this](Painter& p, Rect) { drawFront(p); });
}

void Harbour::startRun() {
    water = {};
    catManager = {};
    cat->cheerUp();
}

// Starts at 62 and gains 28 for each unit of level, so 2 units above the start give 118. It does
// not sink below 36.
float Harbour::surface() const {
    return std::max(36.0f, 62 + (water.level - TetrominoWaterManager::startLevel) * metre);
}
// The buoy follows the water from 0.6 below the start level up to taut. Beyond that it stands
// still and stops bobbing, so the surface climbs past it.
float Harbour::buoyTop() const {
    float afloat = std::clamp(water.level, TetrominoWaterManager::startLevel - 0.6f, taut),
          bob = water.level < taut ? 5 * std::sin(now() * 1.9f) : 0;
    return 104 + (afloat - TetrominoWaterManager::startLevel) * metre + bob;
}

// A rest skips just creep; flow and the cat's motion go on.
void Harbour::pass(bool running) {
    if (running) water.creep();
    water.flow(Time::delta);
    const TetrominoCatAnimState anim = catManager.catAnimState;
    Vec3 at{catX, buoyTop() - 22};
    if (anim == TetrominoCatAnimState::Cry) at.x += 3 * std::sin(now() * 30);
    if (anim == TetrominoCatAnimState::Stifle) at.x += 7 * std::sin(now() * 38);
    bool puffed = anim == TetrominoCatAnimState::Breathhold || anim == TetrominoCatAnimState::Stifle;
    cat->object().at(at).setScale({puffed ? 1.08f + 0.04f * std::sin(now() * 7) : 1, 1, 1});
    cat->object().turned(9 * winked.hump(0.35f));
}

WaterStatus Harbour::playAnim() {
    const WaterStatus status = water.getWaterStatus(catManager.isPipe());
    if (catManager.playAnim(status)) sounds().play("count");
    return status;
}

void Harbour::playWink() {
    catManager.playWink();
    winked.mark();
}

// The water is judged as if there were no snorkel, so a cat that would stifle without it does not
// hop.
void Harbour::playPraise() {
    const WaterStatus status = water.getWaterStatus(false);
    if (status != WaterStatus::stifle) cat->hop();
    catManager.playPraise(status);
}
void Harbour::playBreath() {
    catManager.playBreath();
    cat->hop();
}
void Harbour::playGameover() { cat->droop(); }
// The water keeps its level, less the descent, unlike in startRun. The new catManager drops the
// cat's earlier state.
void Harbour::revive() {
    water.waterDescend(3);
    catManager = {};
    cat->cheerUp();
}

// Two sines of different length run against each other, so the crest keeps changing shape. It
// rises at most 1.4 times swell above height: 12.6 for a swell of 9.
void Harbour::wave(Painter& p, float height, float swell, float phase, const Paint& paint) const {
    const Band<24> water(-540, 540, -stage().bottomInset, [&](float x) {
        return height + swell * (std::sin(x / 95 + phase) + 0.4f * std::sin(x / 41 - phase * 1.7f));
    });
    water.fill(p, paint);
}

// Sun, clouds, and the far shore on the lightest line of the picture.
void Harbour::drawDistance(Painter& p) const {
    float sky = stage().screen().y - stage().bottomInset, horizon = 350;
    look::drawSky(p, {}, {.light = {330, sky - 420}, .reach = 620},
                  {{{-400, sky - 330}, 300, 0.7f}, {{440, sky - 270}, 240, 0.6f}});
    Color shore = mix(palette.sky, palette.main, 0.34f);
    p.glow({0, horizon}, {800, 260}, look::white.alpha(0.75f));
    p.ellipse({-470, horizon}, {330, 84}, shore);
    p.ellipse({420, horizon}, {260, 58}, mix(shore, palette.sky, 0.35f));
    Rect sea{-540, 0, 1080, horizon};
    p.rect(sea, Paint::vertical(sea, mix(palette.sky, palette.main, 0.2f), mix(palette.field, palette.main, 0.4f)));
    // Runs from -650 to 650 at 7 a second, about 186 seconds a crossing. The jump back happens
    // beyond the sea's edges at ±540.
    float sail = std::fmod(now() * 7 + 620, 1300.0f) - 650;
    p.picture("sailboat", Vec2{sail, horizon + 26 + 2 * std::sin(now() * 1.3f)}, 92, look::white.alpha(0.9f));
}

void Harbour::draw(Painter& p) {
    float top = surface(), foot = buoyTop();
    drawDistance(p);
    wave(p, top + 34, 9, now() * 0.7f,
         Paint::linear({0, top + 40}, mix(palette.field, palette.main, 0.35f), {0, 0}, palette.main));
    // The buoy: a red and white float under a round deck.
    Rect hull{catX - 140, foot - 96, 280, 96};
    p.line({catX, foot - 80}, {catX - 30, 0}, 12, mix(palette.main, palette.deep, 0.7f));
    p.roundBox(hull, {26, 26, 70, 70}, Paint::vertical(hull, rgb(0xFF7A66), rgb(0xC93A4E)));
    p.rect({hull.x, foot - 60, hull.w, 20}, look::white);
    p.roundBox({hull.x - 14, foot - 22, hull.w + 28, 26}, 13, palette.pop);
}

void Harbour::drawFront(Painter& p) const {
    const TetrominoCatAnimState anim = catManager.catAnimState;
    float top = surface();
    if (anim == TetrominoCatAnimState::Breath) {
        Path tube;
        Vec2 mouth{catX - 116, buoyTop() + 150};
        // From the mouth the tube dips and then climbs to at least 46 above the surface, so its
        // end stays out of the water however high that rises.
        tube.moveTo(mouth)
            .quadTo(mouth + Vec2{-46, -22}, mouth + Vec2{-48, 40})
            .lineTo({mouth.x - 48, std::max(mouth.y + 130, top + 46)});
        p.stroke(tube, 17, palette.pop);
        p.stroke(Path().moveTo(tube.loops[0].points.back()).lineTo(tube.loops[0].points.back() + Vec2{0, -30}), 17,
                 rgb(0xE8505B));
    }
    wave(p, top, 7, now() * 1.1f + 2,
         Paint::linear({0, top}, palette.main.alpha(0.55f), {0, 0},
                       mix(palette.main, palette.deep, 0.55f).alpha(0.92f)));
    if (anim == TetrominoCatAnimState::Stifle || anim == TetrominoCatAnimState::Breath)
        for (int i = 0; i < 5; ++i) {
            // The five bubbles are a fifth of a cycle apart and climb from the mouth to the
            // surface. With the mouth above the water none passes the test below.
            float t = std::fmod(now() * 0.8f + 0.2f * static_cast<float>(i), 1.0f);
            Vec2 at{catX - 116 + 16 * std::sin(t * 9 + static_cast<float>(i)), mix(buoyTop() + 150, top, t)};
            if (at.y < top) p.ring(at, 5 + 7 * t, 4, look::white.alpha(0.8f * (1 - t * t)));
        }
    if (anim == TetrominoCatAnimState::Cry)
        for (float side : {-1.0f, 1.0f}) {
            // The two tears are half a cycle apart. Each rises about 8 until t = 0.27, then falls
            // to 50 below its start.
            float t = std::fmod(now() * 1.4f + (side > 0 ? 0.5f : 0), 1.0f);
            p.circle({catX - 84 + side * (50 + 50 * t), buoyTop() + 190 + 60 * t - 110 * t * t}, 13 * (1 - t * 0.5f),
                     mix(palette.field, look::white, 0.4f));
        }
    char text[16];
    std::snprintf(text, sizeof text, "%.1f M", static_cast<double>(water.metres()));
    Rect pill = Rect::centred({catX, std::max(buoyTop() - 56, 44.0f)}, {170, 52});
    p.roundBox(pill, 28, look::white.alpha(0.9f));
    // The colour changes at -12.5, which is 4.7 above the level where the chain goes taut.
    p.text(text, pill.centre(), look::round(look::noteSize, water.level > -12.5f ? look::berry : palette.deep));
}

}  // namespace Tovani::Game::Eliminate::TT

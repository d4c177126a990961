/*
 * Shows and sounds out a Climb, which decides what happens. update passes time and taps to its
 * advance and turns the event that comes back into sounds, bursts, falling petals or the end of
 * the run, while the drawing callbacks set up in awake read the same Climb. The stamps landed,
 * launched and crashed carry the moment of an event over to the drawing, which times its effects
 * and hints by them.
 */
#include "games/casual/circleleap/game_manager.h"

#include "engine/assets/assets.h"
#include "engine/device/stays_lit.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/casual/circleleap/meadow.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/cycled_sky.h"
#include "platform/kit/shared_switches.h"
#include "platform/look/aim_dots.h"
#include "platform/look/hand.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::CircleLeap {

using namespace engine;

namespace {

constexpr const char* kSoundEnabledKey = "SoundEnabled";
constexpr float petalLife = 1.3f;

}  // namespace

void GameManager::awake() {
    models = LoadLevelJSON(readTextAsset("level").value_or(""));
    // A Climb has to exist before the first startRun, because update and the drawing callbacks use
    // game without checking it.
    game.emplace(models, dice());
    object().add<SharedSwitches>(shell, SharedSwitches::soundUnder(kSoundEnabledKey));
    object().add<StaysLit>();
    camera = shell.flatWorld(viewWidth);
    shell.hud().misty = true;
    stage().create("Sky").ordered(-90).add<CycledSky>(
        shell.palette, 0.34f,
        [this](Painter& p, Rect screen, float climbed) { drawDistance(p, screen, climbed, shell.palette); });
    stage().create("Course").add<look::Drawing>([this](Painter& p, Rect) { drawCourse(p); });
    shell.over().add<look::Drawing>([this](Painter& p, Rect screen) {
        const Rect haze{screen.x, screen.top() - look::Hud::below() - 60, screen.w, look::Hud::below() + 60};
        p.rect(haze, Paint::vertical(haze, white, white.alpha(0)));  // keeps the score clear of the flowers
        if (shell.playing() && !launched.marked()) p.text("点一下起飞", {0, -720}, look::shout(shell.palette, 72));
    });
    shell.over().child("Hand").add<look::Hand>([this] {
        // The hand is for players whose best score is below 10, and it goes away with the second
        // leap of a run.
        const bool learning = shell.playing() && shell.user().best_score < 10 && leaps < 2;
        return learning ? look::Gesture::tap({330, -480}) : look::Gesture{};
    });
}

// models stay as awake read them, and a fresh Climb is built from them. Clearing launched brings
// the take-off hint back.
void GameManager::startRun() {
    game.emplace(models, dice());
    falling.clear();
    trail.clear();
    launched.clear();
    crashed.clear();
    leaps = 0;
}

void GameManager::update() {
    std::erase_if(falling, [](Petal& petal) {
        // Closes 5% of the gap to a steady fall of 1.8 a second per frame at 60 frames, so the
        // push that shed gave dies away softly.
        petal.speed = mix(petal.speed, Vec2{0, -1.8f}, 3 * Time::delta);
        petal.at += petal.speed * Time::delta;
        petal.angle += 170 * Time::delta;
        return petal.loose.since() > petalLife;
    });
    trail.follow(game->arrow.position);
    // Petals and trail keep moving after the run has ended; only the climb stops.
    if (!shell.playing()) return;

    // Flower and petal count are taken before advance, since afterwards the arrow may have left
    // the flower and the count may be lower.
    const CircleController* held = game->arrow.circle;
    const int had = held ? petalsLeft(*held) : 0;
    const Climb::Event event = game->advance(Time::delta, anyTap());
    camera->object().at(0, game->cameraY, -10);
    // Petals go from the highest number down, so the one just lost is had - 1. The last five are
    // counted aloud.
    if (held && petalsLeft(*held) < had) {
        shed(*held, had - 1, 1.2f);
        if (had <= 5) sounds().play("count");
    }
    if (event == Climb::Event::launched) {
        launched.mark();
        ++leaps;
        sounds().play("whoosh");
        // Throws off every second petal that was left: with had at 7 these are 0, 2, 4 and 6.
        for (int i = 0; held && i < had; i += 2) shed(*held, i, 4.5f);
    } else if (event == Climb::Event::landed) {
        onLanded();
    } else if (event != Climb::Event::none) {
        // Whatever is neither a launch nor a landing counts as a crash, so a new harmless event
        // needs a branch of its own above.
        arrowCrashed(event);
    }
}

// Petal 0 points straight up at 90 degrees and the others follow at even angles; a quarter of the
// way through the count gives 180. The petal sets off outward from 0.67 of the radius.
void GameManager::shed(const CircleController& flower, int petal, float speed) {
    const float degrees = 90 + 360.0f * petal / petals, r = flower.Radius();
    const Vec2 out = Vec2{1, 0}.rotated(degrees);
    falling.push_back({flower.position + out * r * 0.67f, out * speed, degrees, r * 0.55f});
}

void GameManager::onLanded() {
    static constexpr const char* messages[]{"好香", "真甜", "漂亮", "好准"};
    const CircleController& flower = *game->arrow.circle;
    shell.user().score = game->score;
    landed.mark();
    // The launch has already been counted, so leaps is at least 1 here. The seventh leap gives 1 +
    // 6 % 5 = 2.
    sounds().play("nectar", {.variant = 1 + (leaps - 1) % 5});
    shell.bursts().spark(flower.position, flower.Radius() * 120);
    // circleType is the index into messages, so each type needs an entry there.
    shell.shout(flower.position, messages[flower.circleType], 76);
}

// The last text serves for any event not named before it, so a new kind of crash needs its own
// case here.
void GameManager::arrowCrashed(Climb::Event why) {
    const char* reason = why == Climb::Event::hitSpike  ? "撞到刺球了"
                         : why == Climb::Event::hitWall ? "撞到荆棘了"
                         : why == Climb::Event::faded   ? "花瓣掉光了"
                                                        : "掉到地上了";
    crashed.mark();
    sounds().play("fail");
    camera->shake(0.1f, 1);
    for (Color color : {look::valueColor(9), look::sun, shell.palette.pop})
        shell.bursts().crumbs(game->arrow.position, color, 14);
    // Placed by the camera and not by the butterfly, which may have crashed at the edge of the
    // view.
    shell.shout({0, game->cameraY + 1.5f}, reason, 100);
    shell.endRun({.reason = reason, .delay = 1.1f});
}

void GameManager::drawCourse(Painter& p) {
    const auto& c = shell.palette;
    const Rect seen = camera->visible();
    // The start circle is kept apart from the loaded pieces, so it has to be added here to be
    // drawn.
    std::vector<const CircleController*> flowers{&game->StartCircle};
    for (const auto& piece : game->level.loadedLevelPieces)
        for (const auto& circle : piece.circles) flowers.push_back(&circle);
    // Stems come in a pass of their own, so that none crosses a flower. The range reaches 4.5
    // above the view because a stem hangs below its flower and comes into sight first.
    for (auto flower : flowers)
        if (flower->position.y > seen.y - 1 && flower->position.y < seen.top() + 4.5f) drawStem(p, *flower, c);
    const float swell = 0.14f * landed.wobble(0.4f, 24);
    for (auto flower : flowers)
        if (seen.grown(1.6f).contains(flower->position))
            drawSunflower(p, *flower, flower == game->arrow.circle ? swell : 0, c);
    drawHedges(p, seen, c);
    // The root keeps a petal long until late: with a quarter of its time left it still has half
    // its length.
    for (const Petal& petal : falling)
        drawPetal(p, petal.at, petal.angle, petal.length * std::sqrt(petal.loose.left(petalLife)));
    for (const auto& spike : game->spikes())
        if (seen.grown(1).contains(spike.position)) drawBurr(p, spike, c);
    drawButterfly(p);
}

void GameManager::drawButterfly(Painter& p) const {
    const ArrowController& arrow = game->arrow;
    // As long as currentRotationX has no value, startRotation gives the heading.
    const Vec2 way = arrow.tangent(arrow.currentRotationX.value_or(arrow.startRotation), arrow.movingClockwise);
    if (crashed.marked()) {
        // The butterfly hops up by 0.2 at t = 0.2, is back at its height at 0.4 and 3 below it at
        // 1, when alpha reaches 0. Meanwhile it drifts a quarter of the way to the middle.
        const float t = crashed.share(1);
        p.picture("butterfly", arrow.position + Vec2{-0.25f * arrow.position.x * t, 2 * t - 5 * t * t}, 1.1f,
                  white.alpha(1 - t * t), 500 * t);
        return;
    }
    trail.draw(p, 0.3f, shell.palette.pop.alpha(0.8f));
    if (arrow.circle)
        look::drawAimDots(p, arrow.position + way * 0.4f, arrow.position + way * 1.9f, {4, 0.1f, shell.palette.deep});
    p.glow(arrow.position, {0.8f, 0.8f}, white.alpha(0.7f));
    const float wings = 0.84f + 0.16f * look::sway(launched.marked() ? 24 : 6);
    // A heading of 90, straight up, leaves the picture unturned. The scale narrows it across the
    // heading only, which makes the wings beat.
    p.push(arrow.position, angleOf(way) - 90, {wings, 1});
    p.picture("butterfly", Vec2{}, 1.25f);
    p.pop();
}

}  // namespace Tovani::Game::Casual::CircleLeap

/*
 * Answers flight events with sounds and sparks, and paints the garden with its bird. show() leaves
 * stamps, a column number and shed feathers behind, and the const draw methods read them later by
 * age. drawWorld() paints from back to front, so the cloud bank covers the upper ends of the
 * lantern strings and the ground the feet of the canes.
 */
#include "games/crackpot/vezeda/garden.h"

#include "engine/sound/sound.h"
#include "games/crackpot/vezeda/scenery.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Vezeda {

using namespace engine;
using Flight::Event;

namespace {
constexpr Color plumage = rgb(0xF2204E);
}

void Garden::show(const Event& event) {
    const Vec2 at = seen(event.at);
    if (event.kind == Event::flapped) {
        sounds().play("wing");
        // The distance travelled is added here and taken off again in drawing, so the feather
        // stays behind in the garden. Shed at 1000 from x 200 it is kept at 1170, and at 1300 it
        // shows at -130.
        feathers.push_back({at + Vec2{travelled() - 30, -20}, look::Stamp::now()});
        if (feathers.size() > 8) feathers.pop_front();
    } else if (event.kind == Event::scored) {
        passed.mark();
        passedIndex = control.score;
        // The score already counts this pass, so points 1 to 5 play variants 1 to 5 and point 6
        // starts again at 1.
        sounds().play("point", {.variant = 1 + (control.score - 1) % 5});
        bursts->spark(seen(control.bird.at()), 110);
        look::shoutOut(*world, at + Vec2{210, 0}, control.score % 5 ? "+1" : "真轻巧", shell.palette);
    } else if (event.kind == Event::struck) {
        sounds().play("hit");
        sounds().play("fail");
        bursts->crumbs(at, plumage, 12);
        bursts->dust(seen({Flight::Bird::x, Flight::groundHeight}));
    }
}

Ending Garden::ending() {
    constexpr const char* reasons[]{"掉到地上了", "撞到灯笼了", "撞到竹竿了"};
    // The value of struck is the index, so the reasons must stay in the order of its enumerators.
    return {.reason = reasons[static_cast<int>(control.struck)]};
}

void Garden::drawWorld(const Flight::Frame& frame) {
    Painter& p = frame.p;
    const Rect all = frame.all;
    const Scenery scenery{frame};
    scenery.drawDistance();
    for (const Flight::Column& column : control.pool.columns) {
        const Vec2 at = seen(column.at);
        if (at.x < all.x - 260) continue;
        // passedIndex holds a score, so this relies on a column's index being equal to the score
        // that passing it gave.
        const bool stirred = column.index == passedIndex;
        const float gust = stirred ? passed.wobble(2.2f, 7) : 0;
        scenery.drawCanes({at.x, at.y - column.halfGap * unit}, column.index);
        scenery.drawLanterns({at.x, at.y + column.halfGap * unit}, gust, column.passed);
    }
    scenery.drawCloudBank();
    scenery.drawGround();
    drawFeathers(p);
    drawBird(p);
}

void Garden::drawFeathers(Painter& p) const {
    for (const Feather& feather : feathers) {
        const float age = feather.shed.since(), rock = std::sin(age * 6);
        // Old feathers are only skipped; they leave the queue when a ninth is shed.
        if (age > 1.2f) continue;
        // The rocking swings the feather 18 to either side and turns it between -45 and 15
        // degrees.
        p.push(feather.from + Vec2{18 * rock - travelled(), -110 * age}, 30 * rock - 15);
        p.pushAlpha(clamp01(3 * feather.shed.left(1.2f)));
        p.ellipse({}, {28, 11}, mix(plumage, white, 0.45f));
        p.line({-18, 0}, {38, 0}, 4, white);
        p.popAlpha();
        p.pop();
    }
}

void Garden::drawBird(Painter& p) const {
    const bool dead = control.bird.isDead;
    Vec2 at = seen(control.bird.at());
    // Eases from the place of death into the bird's real position, so the fall starts without a
    // jump.
    if (dead) at = mix(diedAt, at, ease::inQuad(died.share(0.25f)));
    // The higher the bird, the smaller and fainter its shadow: from 80 wide on the ground to 50 at
    // 1300 above it.
    const float high = clamp01((at.y - groundLine()) / 1300), stretch = 0.12f * flapped.left(0.2f);
    p.glow({at.x, groundLine() - 12}, {80 - 30 * high, 16}, shell.palette.deep.alpha(0.5f - 0.4f * high));
    if (control.night) p.glow(at, {150, 150}, shell.palette.sky.alpha(0.45f));
    constexpr float size = 176;  // the wing turns about the middle of its picture
    p.push(at, dead ? 165 * died.share(0.25f) : 0.65f * tilt() - 6, {1 - stretch, 1 + stretch});
    p.picture("flyer", Vec2{}, size);
    p.picture("flyer-wing", Vec2{4, -10}, size, white,
              dead ? 20 : 7 * look::sway(16) + mix(-34.0f, 56.0f, flapped.hump(0.3f)));
    p.pop();
    // Three sparkles circle 120 degrees apart; the factor 0.3 flattens their circle into a ring
    // seen from the side.
    for (int i = 0; dead && i < 3; ++i)
        p.sparkle(at + Vec2{0, 90} + Vec2{64, 0}.rotated(died.since() * 400 + i * 120.0f) * Vec2{1, 0.3f}, 22,
                  look::sunLight);
}

}  // namespace Tovani::Game::Vezeda

/*
 * Draws planes of each level, their silhouettes and level tags, and the gift boxes, purely from
 * shapes and colours. drawPlane looks up the level's design, scales a square of 200 to the wanted
 * side, and paints from the lowest layer up: extra wings and tail, main wing, engines, body,
 * ornaments. Inside that square the nose points up and y grows towards it. The wing's kind also
 * picks its outline, which places the engines and the wing tips.
 */
#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "games/casual/duvorodova/art.h"
#include "games/casual/duvorodova/tables.h"

namespace Tovani::Game::Casual::DuvorOdova {

using namespace engine;

namespace {

// Used as an index into outlines and the wing paths, so the order here and there must be the same.
enum Wing { plank, twin, tapered, swept, delta, forward };

struct Design {
    Wing wing;
    uint32_t body, wings, trim;
    int propellers, jets;  // one of either sits on the body
};

// From bare balsa through painted propeller planes and jets to gold.
constexpr Design designs[topLevel]{
    {plank, 0xB87545, 0xFFEBC0, 0xFFEBC0, 0, 0},   {plank, 0xF0527A, 0xFFEBC0, 0xF0527A, 1, 0},
    {twin, 0x3FB56B, 0xC3E68C, 0xFFFBF2, 1, 0},    {twin, 0xD93A58, 0xFF7458, 0xFFFBF2, 1, 0},
    {tapered, 0x3B8EEA, 0x9DD2FA, 0xFFC42E, 1, 0}, {tapered, 0xFF8B38, 0xFFFBF2, 0xFF8B38, 2, 0},
    {tapered, 0x8A60E6, 0xCFBCFA, 0xFFC42E, 2, 0}, {tapered, 0xFFFBF2, 0x14A79B, 0xFFC42E, 4, 0},
    {swept, 0xFFFBF2, 0xF0527A, 0xFFFBF2, 0, 1},   {swept, 0xFFFBF2, 0x4F6BEF, 0xFFC42E, 0, 2},
    {swept, 0xFFCB66, 0x24814A, 0xFFFBF2, 0, 4},   {delta, 0xFFFBF2, 0xD93A58, 0xFFC42E, 0, 1},
    {delta, 0x9CE2CF, 0x1C3D82, 0x25B199, 0, 2},   {forward, 0xFFFBF2, 0xC04CC4, 0xFFD369, 0, 2},
    {forward, 0x42267C, 0xFF8B38, 0xFFFBF2, 0, 2}, {delta, 0xDDF2FF, 0x2399D6, 0xFFFBF2, 0, 4},
    {forward, 0xFFD369, 0xF2466E, 0xFFD369, 0, 4}, {delta, 0xFFC42E, 0x42267C, 0xFFC42E, 0, 4},
    {forward, 0xFFC42E, 0xFFFBF2, 0x5A67E8, 0, 4}, {delta, 0xFFFBF2, 0xFFC42E, 0xD93A58, 0, 4},
};

// In a square of 200: where the leading and trailing edges meet the body, and the tip.
struct Outline {
    float rootFront, rootBack, tipFront, tipBack;
    // The height halfway between both edges at x, for either side of the body. On a swept wing at
    // x 49 the sums 22 and -66 mix to -22, which gives -11.
    float middleAt(float x) const { return mix(rootFront + rootBack, tipFront + tipBack, std::fabs(x) / 98) / 2; }
};
// One row for each Wing, in the order of the enum.
constexpr Outline outlines[]{{42, -2, 42, -2},    {52, 14, 52, 14},    {48, -12, 30, -2},
                             {44, -22, -20, -46}, {74, -62, -44, -74}, {14, -56, 44, 18}};

const Path& wingPath(Wing wing) {
    // Built at the first call and kept until the program ends, so the returned reference stays
    // valid and no path is rounded anew for each frame.
    static const auto paths = [] {
        std::vector<Path> all;
        for (auto [a, b, c, d] : outlines) {
            // The corners run once round the wing, right half and then left, to give one closed
            // outline across the body.
            const Vec2 corners[]{{0, a}, {98, c}, {98, d}, {0, b}, {-98, d}, {-98, c}};
            all.push_back(Path::rounded(corners, 14));
        }
        return all;
    }();
    return paths[wing];
}

void drawWing(Painter& p, Wing wing, Pose pose, Vec2 scale, Color color) {
    // The same shape 7 lower and darker gives the wing its thickness. Only the position of the
    // pose is used; the plane's rotation is already on the painter.
    p.push(pose.at - Vec2{0, 7}, 0, scale);
    p.fill(wingPath(wing), look::shaded(color));
    p.pop();
    p.push(pose.at, 0, scale);
    p.fill(wingPath(wing), Paint::linear({98, 0}, look::lit(color), {-98, 0}, color));
    p.pop();
}

void drawPropeller(Painter& p, Vec2 at, float reach, bool running) {
    // The blade's width swings 31 radians a second, which looks like turning. The time is cut to a
    // minute before it becomes a float, as a large number would lose the fractions the sine needs.
    // A resting propeller shows its full width.
    const float turn = running ? std::fabs(std::sin(static_cast<float>(std::fmod(Time::now, 60)) * 31)) : 1;
    if (running) p.ellipse(at, {reach, 7}, white.alpha(0.6f));
    p.ellipse(at, {4 + reach * turn, 5}, rgb(0x57301E));
    p.circle(at + Vec2{0, 2}, 7, look::sun);
}

void drawJet(Painter& p, Vec2 at, Color color, bool running) {
    const float flame = running ? 30 + 7 * look::sway(40) : 11;
    // Painted before the casing, which hides its upper part. The casing ends 24 below the middle:
    // at rest the flame reaches 33, so 9 stick out, and around 52 when running.
    p.ellipse(at - Vec2{0, 22}, {8, flame},
              Paint::linear(at - Vec2{0, 22}, look::sunLight, at - Vec2{0, 50}, rgb(0xFF7458)));
    p.roundBox(Rect::centred(at, {21, 48}), 9,
               Paint::linear(at + Vec2{6, 0}, color, at - Vec2{12, 0}, look::shaded(color)));
}

}  // namespace

void drawPlane(Painter& p, int level, Pose pose, float side, bool running) {
    // The level must lie between 1 and topLevel, or this reads outside the table.
    const Design& d = designs[level - 1];
    const Outline& outline = outlines[d.wing];
    const Color body = rgb(d.body), wings = rgb(d.wings), trim = rgb(d.trim);
    // Bodies grow thicker with the level, 18 at level 2 and 23 from level 7 on, while the first is
    // a thin stick of 11.
    const float rank = static_cast<float>(level), girth = level == 1 ? 11 : std::min(23.0f, 16 + rank);
    // Low levels are also drawn a little smaller than asked: 0.874 of the side at level 1, the
    // full side from level 10.
    p.push(pose.at, pose.degrees, Vec2{1, 1} * (side / 200 * std::min(1.0f, 0.86f + 0.014f * rank)));

    // The lower wing of a biplane comes first, so that the main wing covers part of it.
    if (d.wing == twin) drawWing(p, twin, {{0, -32}}, {0.84f, 0.9f}, mix(wings, body, 0.6f));
    // The tailplane, which delta wings do without. Jets get a swept one.
    if (d.wing != delta) drawWing(p, d.jets ? swept : tapered, {{0, d.jets ? -66.0f : -78.0f}}, {0.46f, 0.5f}, wings);
    // From level 13 on, a small extra wing near the nose.
    if (level >= 13) drawWing(p, swept, {{0, 62}}, {0.44f, 0.36f}, trim);
    drawWing(p, d.wing, {}, {1, 1}, wings);
    for (float way : {-1.0f, 1.0f}) {
        const Vec2 tip{way * 82, outline.middleAt(82)};
        if (level == 1)
            for (float x : {36.0f, 58.0f, 80.0f}) p.line({way * x, 4}, {way * x, 36}, 4, body.alpha(0.4f));
        else p.line(tip - Vec2{0, 11}, tip + Vec2{0, 11}, 11, trim);
        // Engines for one side. An odd one gives 1 / 2 = 0 here and is drawn on the body instead;
        // four give two a side.
        for (int i = 0; i < (d.propellers + d.jets) / 2; ++i) {
            // A pair sits at 48 from the body, four at 37 and 63.
            const float x = way * (d.propellers + d.jets == 2 ? 48 : 37 + 26 * static_cast<float>(i));
            const Vec2 at{x, outline.middleAt(x)};
            if (d.jets) {
                drawJet(p, at - Vec2{0, d.wing == delta ? 26.0f : 4.0f}, body, running);
            } else {
                p.roundBox(Rect::centred(at + Vec2{0, 14}, {20, 50}), 10, body);
                drawPropeller(p, at + Vec2{0, 40}, d.propellers == 2 ? 19 : 11, running);
            }
        }
    }
    // Drawn before the hull, which then covers its front end.
    if (d.jets == 1) drawJet(p, {0, -66}, trim, running);
    const Paint hull =
        Paint::linear({girth * 0.3f, 0}, look::lit(body), {-girth * 1.3f, 0}, mix(body, look::shaded(body), 0.8f));
    p.ellipse({0, 0}, {girth, d.jets ? 98.0f : 88.0f}, hull);
    if (!d.jets) p.roundBox({-girth, -6, 2 * girth, 86}, girth, hull);
    p.line({0, -58}, {0, -86}, 8, level == 1 ? look::shaded(body) : trim);
    if (level > 1) {
        p.ellipse({0, 38}, {girth * 0.58f, 21}, Paint::linear({8, 54}, rgb(0x9DD2FA), {-6, 24}, rgb(0x1C3D82)));
        p.circle({3, 47}, 3.5f, white);
    }
    // The emblem avoids vanishing into the body: white where trim and body share a colour, and the
    // wings' colour where the trim is cream.
    if (level >= 7) p.sparkle({0, -14}, 15, d.body == d.trim ? white : d.trim == 0xFFFBF2 ? wings : trim);
    if (d.propellers == 1) drawPropeller(p, {0, 88}, 32, running);
    // One sparkle at level 12, up to five at level 20. Below 12 the count is zero or negative and
    // the loop doesn't run. The index shifts their rhythm, so they don't pulse together.
    for (int i = 0; i < (level - 10) / 2; ++i)
        p.sparkle(look::scatter(i + 1, Rect{-90, -20, 180, 110}), 9 + 7 * look::sway(3, i), white);
    p.pop();
}

void drawSilhouette(Painter& p, int level, Vec2 at, float side) {
    // The tint lies over the whole drawing, so the shape shows without the design's colours.
    p.pushTint(mix(look::ink, black, 0.1f));
    drawPlane(p, level, {at}, side);
    p.popTint();
}

void drawLevelTag(Painter& p, int level, Vec2 at) {
    p.circle(at, 30, look::ink);
    p.text(concat(level), at, look::round(look::noteSize, white));
}

void drawGiftBox(Painter& p, Vec2 at, float side, bool precious, float open) {
    const Color paper = rgb(precious ? 0x8A60E6 : 0xF0527A);
    // A closed box rocks gently, and one that is opening shakes faster and wider.
    p.push(at, open > 0 ? 7 * look::sway(40) : 3 * look::sway(5), Vec2{1, 1} * (side / 200));
    look::lipBox(p, {-58, -58, 116, 92}, 18, look::lit(paper), paper, look::shaded(paper), 10);
    p.rect({-13, -58, 26, 92}, look::sun);
    // The lid and bow have a frame of their own, nested in the box's. At open 0.5 they are 15 to
    // the right, 35 above their resting height and turned by -17.5 degrees.
    p.push({30 * open, 38 + 70 * open}, -35 * open);
    for (float way : {-1.0f, 1.0f}) p.ring({way * 20, 30}, 14, 11, look::sun);
    look::lipBox(p, {-70, -14, 140, 34}, 14, look::lit(paper), paper, look::shaded(paper), 6);
    p.rect({-13, -14, 26, 34}, look::sunLight);
    p.pop();
    p.pop();
}

}  // namespace Tovani::Game::Casual::DuvorOdova

/*
 * Paints the airfield scenery and holds its geometry. Road, pond, runway and goal are laid out in
 * units counted from the pond's middle, with y pointing up, while the meadow and hangar take their
 * position from the caller. onRoad turns a share of a lap into a point and a heading, and drawRoad
 * takes its dashes from it, so markings and path agree. drawRoad fills its whole rounded box,
 * middle included, so the pond has to be painted after it, and the runway and goal lie on top of
 * the road.
 */
#include "games/casual/duvorodova/art.h"

namespace Tovani::Game::Casual::DuvorOdova {

using namespace engine;

namespace {

// bend is the corner radius of the road's middle line. The road's outer edge and the pond's edge
// derive their radii from it, so the three curves stay concentric.
constexpr float bend = 190, slotPitch = 50;
constexpr Color grass = rgb(0xA9D562), timber = rgb(0xB87545), tarmac = rgb(0x7B6A87);

}  // namespace

// Walks half a lap as straight, corner, straight, corner, straight, using up `way` until it runs
// out. With the present sizes half a lap is 326 + 298 + 484 + 298 + 326, about 1733 units. A share
// of 0.25 gives 866: 326 up, 298 round the corner, then 242 across, which ends at (0, 516) with
// the nose at -90 degrees. The share is not wrapped, so callers keep it from 0 to 1.
Pose onRoad(float share) {
    const float up = roadHalf.y - bend, across = 2 * (roadHalf.x - bend), turn = bend * pi / 2;
    // The second half is the first, turned round.
    const bool second = share >= 0.5f;
    float way = (share - (second ? 0.5f : 0)) * 2 * (2 * up + 2 * turn + across);
    Pose pose{runwayAt};
    for (float straight : {up, across, up}) {
        pose.at += Vec2{0, std::min(way, straight)}.rotated(pose.degrees);
        if ((way -= straight) <= 0) break;
        const Vec2 pivot = pose.at + Vec2{bend, 0}.rotated(pose.degrees);
        // A corner is a turn about a pivot one radius to the right of the nose. When `way` ends
        // inside the corner, only that part of the 90 degrees is taken.
        pose.degrees -= 90 * std::min(1.0f, way / turn);
        pose.at = pivot + Vec2{-bend, 0}.rotated(pose.degrees);
        if ((way -= turn) <= 0) break;
    }
    // Mirroring through the middle gives the other half, so 0.5 lands exactly on goalPlace. The
    // heading nears -180 just before that and reads 180 from there on: the same direction, but a
    // jump for code that blends degrees.
    return second ? Pose{-pose.at, pose.degrees + 180} : pose;
}

// Airlines count from 1 to 6. There is no range check, so 0 or 7 would read outside the table.
Color airlineColor(int airline) {
    constexpr uint32_t colors[]{0x5A67E8, 0x14A79B, 0xFF7458, 0xEE4C7C, 0xC04CC4, 0xE58E0A};
    return rgb(colors[airline - 1]);
}

void drawMeadow(Painter& p, Rect screen, float horizon, Rect built, const look::Palette& c) {
    const float top = screen.top();
    look::drawSky(p, {screen.x, horizon, screen.w, top - horizon}, {.light = {330, top - 150}, .reach = 300},
                  {{{-290, top - 70}, 200}, {{380, horizon + 150}, 240}, {{-40, horizon + 130}, 150}});
    p.ellipse({-300, horizon - 10}, {480, 110}, mix(c.field, c.main, 0.15f));
    p.ellipse({360, horizon - 20}, {440, 90}, mix(c.field, c.main, 0.35f));
    const Rect ground{screen.x, screen.y, screen.w, horizon - screen.y};
    p.rect(ground, Paint::vertical(ground, mix(c.field, c.sky, 0.2f), mix(c.field, c.main, 0.45f)));
    for (int i = 0; i < 26; ++i) {
        const Vec2 at = look::scatter(i, ground);
        // Spots that fall on the built area are skipped and not replaced, so a larger `built`
        // leaves fewer flowers and tufts.
        if (built.contains(at)) continue;
        if (i % 3 == 0) look::drawFlower(p, at - Vec2{0, 50}, 44, white, look::leaf);
        else p.ellipse(at - Vec2{0, 10}, {26, 7}, look::sunLip.alpha(0.3f));
    }
}

void drawRoad(Painter& p, const look::Palette& c) {
    // The same rectangle is grown for the kerb and the tarmac, and each radius grows by the same
    // amount as its box, which keeps the kerb equally wide round the corners.
    const Rect middle = Rect::centred({}, roadHalf * 2);
    look::lipBox(p, middle.grown(roadWidth / 2 + 10), bend + roadWidth / 2 + 10, look::paper, look::paper, c.shaded(),
                 14);
    p.roundBox(middle.grown(roadWidth / 2), bend + roadWidth / 2, mix(tarmac, c.pop, 0.18f));
    for (int i = 0; i < 40; ++i) {
        const float share = static_cast<float>(i) / 40;
        // A dash covers 0.009 of a lap, about 31 units, and starts every 1/40 of a lap, about 87
        // units. The last one ends at 0.984, still within the lap.
        p.line(onRoad(share).at, onRoad(share + 0.009f).at, 9, white.alpha(0.6f));
    }
}

void drawPond(Painter& p, const look::Palette& c) {
    // Shrinking by half the road's width puts the shore on the road's inner edge, with a radius of
    // 190 - 64 = 126.
    const Rect pond = Rect::centred({}, roadHalf * 2).grown(-roadWidth / 2);
    const Color water = rgb(0x6FC3EE);
    p.roundBox(pond, bend - roadWidth / 2, look::paper);
    p.roundBox(pond.grown(-10), bend - roadWidth / 2 - 10,
               Paint::vertical(pond, mix(water, c.pop, 0.3f), mix(water, white, 0.2f)));
    p.pushClip(pond.grown(-10));
    look::drawRipples(p, pond.grown(-90), 14);
    p.popClip();
    for (int i = 0; i < 4; ++i) {
        // Even pads go left and odd ones right, at heights 350, 260, -370 and -260. Only x sways.
        const Vec2 at = Vec2{i % 2 ? 300.0f : -296.0f, i < 2 ? 350.0f - 90.0f * static_cast<float>(i)
                                                             : -370.0f + 110.0f * static_cast<float>(i % 2)} +
                        Vec2{4 * look::sway(0.7f, i), 0};
        // Each pad is a disc lacking 40 degrees, and the notch is turned 70 degrees further from
        // one pad to the next.
        p.pie(at, 34, 70 * static_cast<float>(i), 70 * static_cast<float>(i) + 320, mix(look::leaf, grass, 0.4f));
        if (i % 3 == 0) p.picture("cherry-blossom", at + Vec2{4, 8}, 38);
    }
}

void drawPontoon(Painter& p, Vec2 at, float side, bool lit) {
    const Rect deck = Rect::centred(at, {side, side - 8});
    const Color plank = lit ? look::sunLight : rgb(0xECC590);
    p.roundBox(Rect::centred(at - Vec2{0, 14}, {side + 16, side + 8}), side * 0.24f, white.alpha(lit ? 0.9f : 0.28f));
    look::lipBox(p, deck, side * 0.2f, look::lit(plank), plank, timber, 13);
    for (float share : {-0.25f, 0.0f, 0.25f})
        p.rect(Rect::centred(at + Vec2{0, deck.h * share}, {side, 3}), timber.alpha(0.22f));
}

// 50 units a slot plus 76 at each end for the arrow and the caption: one slot gives 101, three
// give 151. Field's drop test uses this too, so the target grows with the picture.
float runwayHalf(int slots) { return slotPitch * static_cast<float>(slots) / 2 + 76; }

void drawRunway(Painter& p, int slots, int busy, int airline, bool lit) {
    const Color color = lit ? mix(airlineColor(airline), white, 0.25f + 0.15f * look::sway(8)) : airlineColor(airline);
    const float half = runwayHalf(slots);
    const Rect pad = Rect::centred(runwayAt, {roadWidth + 12, 2 * half});
    p.roundBox(pad.grown(8), 44, lit ? look::sunLight : look::paper);
    p.roundBox(pad, 36, Paint::vertical(pad, look::lit(color), color));
    p.picture("ui/arrow-up", runwayAt + Vec2{0, half - 42}, 58);
    p.text("跑道", runwayAt - Vec2{0, half - 42}, look::round(look::noteSize, white));
    for (int i = 0; i < slots; ++i) {
        // Centres the row on the runway: three slots lie at -50, 0 and 50. The busy ones fill up
        // from the bottom.
        const float y = (static_cast<float>(i) - static_cast<float>(slots - 1) / 2) * slotPitch;
        p.roundBox(Rect::centred(runwayAt + Vec2{0, y}, {96, 34}), 17,
                   i < busy ? look::sunLight : look::ink.alpha(0.35f));
    }
}

void drawGoal(Painter& p, int airline, float swing) {
    constexpr float check = roadWidth / 6;
    p.push(goalPlace, 0, Vec2{1, 1} * (1 + 0.18f * swing));
    p.rect(Rect::centred({}, {roadWidth, 3 * check}), white);
    for (int row = 0; row < 3; ++row)
        for (int column = row % 2; column < 6; column += 2)
            p.rect({static_cast<float>(column - 3) * check, (static_cast<float>(row) - 1.5f) * check, check, check},
                   look::ink);
    for (float way : {-1.0f, 1.0f}) {
        const Color color = airlineColor(airline);
        look::lipBox(p, Rect::centred({way * 72, 4}, {26, 84}), 13, look::lit(color), color, look::shaded(color), 8);
    }
    p.pop();
}

void drawHangar(Painter& p, Vec2 foot, const look::Palette& c) {
    // The arches below stand on y = 0, and their top radii are half their widths, so they are
    // round until this scale flattens them to 0.82 of their height.
    p.push(foot, 0, {1, 0.82f});
    p.glow({0, 0}, {190, 26}, c.deep.alpha(0.3f));
    p.roundBox({-132, 0, 264, 186}, {132, 132, 8, 8}, Paint::linear({100, 180}, rgb(0xFF7458), {-100, 0}, look::berry));
    p.roundBox({-112, 0, 224, 166}, {112, 112, 0, 0}, look::paper);
    p.roundBox({-98, 0, 196, 152}, {98, 98, 0, 0}, Paint::linear({0, 150}, c.main, {0, 0}, c.sky));
    p.line({96, 140}, {96, 214}, 6, look::paper);
    p.polygon({{99, 214}, {158, 200 + 5 * look::sway(4)}, {99, 184}}, c.pop);
    p.pop();
}

}  // namespace Tovani::Game::Casual::DuvorOdova

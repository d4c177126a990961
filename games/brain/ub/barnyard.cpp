#include "games/brain/ub/barnyard.h"

#include "engine/core/time.h"
#include "platform/kit/scenery/plants.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::UB {

using namespace engine;

namespace {

constexpr Color grass = rgb(0xA9D47C), grassLit = rgb(0xC9E597), grassShade = rgb(0x7DB964);
constexpr Color earth = rgb(0x8A5637), soil = rgb(0x57301E), track = rgb(0xF3DDB4);
constexpr Color honey = rgb(0xF2B765), painted = rgb(0x4CBFA9), straw = rgb(0xFFD873), barnWall = rgb(0xC9704B);

Color crateColor(bool horizontal) { return horizontal ? honey : painted; }
float gateHeight(int matrixSize) {
    return yardSide * ((static_cast<float>(matrixSize / 2) + 0.5f) / static_cast<float>(matrixSize) - 0.5f);
}

void drawBale(Painter& p, Vec2 at, float degrees) {
    p.push(at, degrees);
    look::lipBox(p, Rect::centred({}, {150, 84}), 24, look::lit(straw), straw, mix(straw, earth, 0.4f), 14);
    for (float x : {-38.0f, 38.0f}) p.line({x, -38}, {x, 38}, 8, mix(straw, earth, 0.55f));
    p.pop();
}

void drawBarn(Painter& p, Vec2 foot) {
    const Vec2 eaves[]{{-168, 96}, {-116, 186}, {0, 232}, {116, 186}, {168, 96}};
    const Vec2 front[]{{-146, 0}, {-146, 130}, eaves[1], eaves[2], eaves[3], {146, 130}, {146, 0}};
    p.push(foot);
    p.ellipse({-8, 0}, {190, 22}, grassShade);
    p.fill(Path::rounded(front, 8),
           Paint::linear({-146, 0}, mix(barnWall, soil, 0.15f), {146, 0}, look::lit(barnWall)));
    p.line(eaves, 26, earth);
    p.circle({0, 166}, 27, look::paper);
    p.circle({0, 166}, 18, straw);
    p.roundBox({-70, 0, 140, 116}, {14, 14, 0, 0}, look::paper);
    for (float x : {-59.0f, 5.0f}) {
        p.rect({x, 10, 54, 95}, mix(barnWall, soil, 0.35f));
        p.line({x, 10}, {x + 54, 105}, 8, look::paper);
        p.line({x, 105}, {x + 54, 10}, 8, look::paper);
    }
    p.pop();
}

void drawPond(Painter& p, Vec2 at) {
    p.ellipse(at, {216, 106}, track);
    p.ellipse(at, {194, 88}, rgb(0x7FD3D0));
    for (int i = 0; i < 3; ++i) {
        const Vec2 ripple = at + look::scatter(i, Rect::centred({}, {200, 80})) + Vec2{8 * look::sway(1, i), 0};
        p.line(ripple - Vec2{26, 0}, ripple + Vec2{26, 0}, 8, white.alpha(0.45f));
    }
    p.picture("duck", at + Vec2{-50 + 34 * look::sway(0.4f), 30}, 104, white, 4 * look::sway(2));
}

}  // namespace

void drawBarnyard(Painter& p, Rect screen, const look::Palette& palette) {
    const float top = yardAt.y + yardSide / 2, bottom = yardAt.y - yardSide / 2;
    const Rect meadow{screen.x, screen.y, screen.w, top + 120 - screen.y}, far{screen.x, meadow.top(), screen.w, 420};
    p.rect(meadow, Paint::vertical(meadow, grassLit, grass));
    p.rect(far, Paint::vertical(far, palette.sky.alpha(0), grassLit));
    for (int i = 0; i < 44; ++i) {
        const Vec2 at = look::scatter(i, {screen.x, screen.y, screen.w, top + 250 - screen.y});
        if (at.y > bottom - 60 && at.y < top + 50) continue;
        if (i % 3 == 0) p.picture("blossom", at, 44);
        else drawTuft(p, at, grassShade, look::sway(1.5f, i));
    }
    // Taller screens see the orchard behind the barn.
    for (int i = 0; screen.top() - top > 780 && i < 7; ++i)
        look::drawTree(p, {screen.x + 70 + 160 * static_cast<float>(i), top + 226 + look::scatter(i, 40)}, 170,
                       mix(grassLit, grassShade, 0.8f), mix(track, earth, 0.45f));
    drawBarn(p, {-340, top + 76});
    drawBale(p, {446, top + 124}, -8);
    drawBale(p, {470, top + 196}, 6);
    drawPond(p, {screen.right() - 150, screen.y + 56});
    p.glow({screen.x + 150, screen.y + 44}, {110, 30}, soil.alpha(0.25f));
    p.picture("tractor", Vec2{screen.x + 150, screen.y + 108}, 170);
}

void drawFloor(Painter& p, int matrixSize, bool wayOutClear) {
    const float cell = yardSide / static_cast<float>(matrixSize), gate = gateHeight(matrixSize);
    const Rect floor = Rect::centred({}, {yardSide, yardSide});
    p.roundBox({floor.x - 36, floor.y - 58, floor.w + 72, floor.h + 80}, 52, grassShade);
    p.roundBox(floor.grown(22), 36, mix(earth, soil, 0.35f));
    for (Index at : CellGrid<char>(matrixSize, matrixSize).cells())
        p.roundBox(
            Rect{floor.x + static_cast<float>(at.x) * cell, floor.y + static_cast<float>(at.y) * cell, cell, cell}
                .grown(-5),
            cell * 0.16f, earth);
    const Rect lane{floor.x + 5, gate - cell / 2 + 5, yardSide + 200, cell - 10};
    p.roundBox(
        lane, cell * 0.16f,
        Paint::linear({floor.right() - cell * 1.5f, 0}, mix(earth, track, 0.3f), {floor.right() + 30, 0}, track));
    for (int i = 0; i <= matrixSize; ++i) {
        const float x = std::min(floor.x + (static_cast<float>(i) + 0.5f) * cell, floor.right() + 72);
        const float wave =
            wayOutClear ? 0.7f + 0.3f * std::sin(static_cast<float>(Time::now) * 8 - static_cast<float>(i)) : 0.3f;
        const Vec2 arrow[]{{x - 12, gate + 24}, {x + 12, gate}, {x - 12, gate - 24}};
        p.line(arrow, 13, i == matrixSize ? cartRed : (wayOutClear ? look::sun : track).alpha(wave));
    }
}

void drawFence(Painter& p, int matrixSize, float gateOpen) {
    const float half = yardSide / 2 + 24, gap = yardSide / static_cast<float>(matrixSize) / 2 + 18,
                gate = gateHeight(matrixSize);
    const Vec2 rail[]{{half, gate + gap}, {half, half},  {-half, half},
                      {-half, -half},     {half, -half}, {half, gate - gap}};
    p.push({0, -9});
    p.line(rail, 24, mix(look::sand, earth, 0.3f));
    p.pop();
    p.line(rail, 24, look::paper);
    const auto post = [&](Vec2 at, Color color) {
        look::lipBox(p, Rect::centred(at + Vec2{0, 3}, {42, 42}), 15, look::lit(color), color, mix(color, earth, 0.35f),
                     13);
    };
    for (int i = 0; i <= 6; ++i) {
        const float along = half * (static_cast<float>(i) / 3 - 1);
        post({along, half}, white), post({along, -half}, white);
        if (i == 0 || i == 6) continue;
        post({-half, along}, white);
        if (std::fabs(along - gate) > gap + 56) post({half, along}, white);
    }
    for (float side : {1.0f, -1.0f}) {
        const Vec2 hinge{half, gate + side * gap};
        p.line(hinge, hinge + Vec2{0, -side * (gap - 10)}.rotated(side * 100 * gateOpen), 16, look::lit(cartRed));
        post(hinge, cartRed);
    }
}

void drawCrate(Painter& p, const Bar& bar, int load) {
    static constexpr const char* crops[] = {"eggplant", "broccoli",    "green-apple",
                                            "carrot",   "ear-of-corn", "cheese-wedge"};
    const Color wood = crateColor(bar.isHorizontal()), dark = mix(wood, soil, 0.36f);
    const Vec2 size{100 * static_cast<float>(bar.sizeH) - 8, 100 * static_cast<float>(bar.sizeV) - 15};
    const Rect face = Rect::centred({0, 4}, size);
    look::lipBox(p, face, 17, look::lit(wood), wood, dark, 8);
    const Rect hold = face.grown(-11);
    p.roundBox(hold, 9, dark);
    p.roundBox({hold.x, hold.y, hold.w - 3, hold.h - 6}, 8, mix(wood, soil, 0.14f));
    const Vec2 axis = bar.isHorizontal() ? Vec2{1, 0} : Vec2{0, 1};
    const float reach = dot(hold.size(), axis) / 2 - 7;
    for (float plank : {-12.0f, 11.0f}) {
        const Vec2 middle = Vec2{0, 2} + axis.perpendicular() * plank;
        p.line(middle - axis * reach, middle + axis * reach, 2.5f, dark.alpha(0.55f));
    }
    const Picture crop(crops[load % 3 + (bar.isHorizontal() ? 0 : 3)]);
    for (int i = 0; i < bar.length(); ++i)
        p.picture(crop, Vec2{0, 3} + axis * (84 * (static_cast<float>(i) - static_cast<float>(bar.length() - 1) / 2)),
                  56, white, i % 2 ? 10 : -8);
}

void drawCart(Painter& p, int length, float rolled, float bellSwing) {
    const float half = 50 * static_cast<float>(length);
    for (float x : {36 - half, half - 62})
        for (float y : {-41.0f, 41.0f}) {
            p.roundBox(Rect::centred({x, y}, {46, 16}), 7, look::ink);
            const float tread = x - 16 + look::wrapped(rolled, 32);
            p.line({tread, y - 4}, {tread, y + 4}, 4, look::ink2);
        }
    const Rect body = Rect::centred({0, 5}, {2 * half - 8, 72});
    look::lipBox(p, body, 22, mix(cartRed, look::lit(cartRed), 0.6f), cartRed, look::shaded(cartRed), 9);
    p.roundBox({body.x + 9, body.y + 10, body.w - 92, 52}, 15, look::shaded(cartRed));
    for (float x = body.x + 33; x < half - 90; x += 46) {
        p.circle({x, 2}, 21, rgb(0xB9C3DC));
        p.circle({x, 7}, 21, Paint::radial({x + 8, 18}, 40, white, rgb(0xDDE6F5)));
        p.circle({x, 10}, 12, rgb(0x8FC4EE));
        p.line({x - 5, 11}, {x + 5, 11}, 4, white);
    }
    p.push({half - 46, -16}, bellSwing);
    p.picture("bell", Vec2{0, -13}, 30);
    p.pop();
}

void drawPreview(Painter& p, const Level& level) {
    const float cell = 196 / static_cast<float>(level.matrixSize);
    for (const auto& [key, pos, size] : level.bars) {
        const Rect box{static_cast<float>(pos.x) * cell - 98, static_cast<float>(pos.y) * cell - 98,
                       static_cast<float>(size.x) * cell, static_cast<float>(size.y) * cell};
        p.roundBox(box.grown(-2), 6, key == "0" ? cartRed : crateColor(size.x > size.y));
    }
}

}  // namespace Tovani::Game::Brain::UB

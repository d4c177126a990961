#include "games/defence/stair/town.h"

#include "engine/scene/camera.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Defence::MG {

using namespace engine;

namespace {

constexpr float townEdge = townWidth / 2 + 0.15f;
constexpr Color tin = mix(look::ink2, white, 0.6f), tinShade = mix(look::ink2, white, 0.15f);

// The wall below a flight's landing.
void drawTerrace(Painter& p, const look::Palette& c, const Stairs& flight, float foot, Color color, int index) {
    const Rect wall{-townEdge, foot, 2 * townEdge, flight.y - foot};
    const Color dark = mix(color, c.deep, 0.24f);
    p.rect(wall, Paint::vertical(wall, mix(color, c.main, 0.16f), color));
    for (int i = 0; i < 3; ++i) {
        const float x = flight.side * (2.2f - 1.15f * i - look::scatter(index + i, 0.3f));
        const bool door = i == index % 3 && wall.h > 1;
        const float height = door ? 0.8f : std::min(0.42f, wall.h - 0.5f), half = door ? 0.25f : 0.16f;
        const Rect hole{x - half, door ? foot : foot + (wall.h - height) / 2 - 0.08f, 2 * half, height};
        p.roundBox(hole, {half, half, 0.02f, 0.02f}, door ? mix(color, c.pop, 0.35f) : dark);
        if (!door) p.roundBox({hole.x - 0.05f, hole.y - 0.05f, hole.w + 0.1f, 0.06f}, 0.03f, look::lit(color));
    }
    p.rect({wall.x, flight.y - 0.17f, wall.w, 0.08f}, c.deep.alpha(0.1f));
    for (int i = 0; i < 8; ++i) p.circle({-2.6f + 0.74f * i, flight.y - 0.2f}, 0.05f, dark);
    p.rect({wall.x, flight.y - 0.1f, wall.w, 0.1f}, mix(color, look::paper, 0.7f));
}

void drawCrates(Painter& p, const look::Palette& c, const Stairs& flight, Color wall, float haze) {
    const auto hazy = [&](Color color) { return mix(color, wall, haze); };
    p.push({}, 0, {flight.side, 1});
    for (int step = 1; step < flight.steps; ++step) {
        int i = 0;
        for (float x = flight.edge(step); x < townEdge; x += 2 * Stairs::Step, ++i) {
            const Rect crate{x, flight.y + Stairs::Step * (step - 1), 2 * Stairs::Step - 0.02f, Stairs::Step};
            const Color wood = mix(c.main, c.deep, (step + i) % 2 ? 0.2f : 0.34f),
                        dark = hazy(mix(wood, c.deep, 0.45f));
            p.roundBox(crate, 0.06f, Paint::vertical(crate, hazy(look::lit(wood)), hazy(wood)));
            p.rect(crate.grown(-0.075f), dark);
            if (haze < 0.3f)
                p.line({crate.x + 0.1f, crate.y + 0.1f}, {crate.right() - 0.1f, crate.top() - 0.1f}, 0.075f,
                       hazy(wood));
        }
    }
    p.pop();
}

// The signpost and the pennant point towards the middle.
void drawDecor(Painter& p, const look::Palette& c, const Stairs& flight) {
    constexpr int signpost = 4, pennant = 6;
    constexpr const char* sprites[]{"cactus", "amphora", "cactus", "potted-plant", nullptr, "basket", nullptr};
    if (const char* sprite = sprites[flight.decor]) return p.picture(sprite, Vec2{0, 0.29f}, 0.64f);
    p.push({}, 0, {-flight.side, 1});
    p.roundBox({-0.035f, 0, 0.07f, flight.decor == pennant ? 0.86f : 0.66f}, {0.035f, 0.035f, 0, 0}, c.shaded());
    if (flight.decor == signpost)
        p.polygon({{-0.2f, 0.38f}, {0.18f, 0.38f}, {0.32f, 0.49f}, {0.18f, 0.6f}, {-0.2f, 0.6f}},
                  Paint::linear({0, 0.6f}, look::sunLight, {0, 0.38f}, look::sunLip));
    else p.polygon({{0.03f, 0.82f}, {0.03f, 0.54f}, {0.46f, 0.68f + 0.03f * look::sway(5)}}, look::berry);
    p.pop();
}

void drawStreet(Painter& p, const look::Palette& c, float top, float bottom) {
    const Rect street{-townEdge, bottom, 2 * townEdge, top - bottom};
    p.rect(street, Paint::vertical(street, c.field, c.main));
    p.rect({street.x, top - 0.1f, street.w, 0.1f}, look::paper);
    for (int i = 0; i < 12; ++i)
        p.ellipse(look::scatter(i, {-2.7f, top - 2.6f, 5.4f, 2.2f}), {0.16f, 0.04f}, c.deep.alpha(0.12f));
    for (auto [sprite, at, size] : {std::tuple{"cactus", Vec2{2.05f, -2.1f}, 1.6f},
                                    {"rock", {-2.1f, -2.0f}, 0.8f},
                                    {"cactus", {-1.9f, -4.3f}, 1.7f},
                                    {"wood", {1.6f, -3.9f}, 1.0f}}) {
        p.glow(at + Vec2{0, top}, {size * 0.5f, 0.14f}, c.deep.alpha(0.35f));
        p.picture(sprite, at + Vec2{0, top + 0.44f * size}, size);
    }
}

}  // namespace

void drawTown(Painter& p, const look::Palette& c, const GameManager& level) {
    const Color starts[GameManager::StartColors]{c.sky, mix(c.sky, look::sunLight, 0.25f), mix(c.sky, c.field, 0.35f)};
    const Rect seen = Camera::main()->visible();
    const auto& flights = level.StairsList;
    const auto colorOf = [&](int i) {
        return mix(starts[level.startColor], c.main, std::min(0.8f, 1.3f * flights[i].shade));
    };
    for (int i = static_cast<int>(flights.size()) - 1; i >= 0; --i) {
        const Stairs& flight = flights[i];
        if (flight.y > seen.top() || flight.top() + 1 < seen.y) continue;
        Stairs landing = flight;
        landing.y = flight.top(), landing.side = -flight.side;
        drawTerrace(p, c, landing, flight.y, colorOf(i), i);
        const bool faced = i == level.currentStairs || i == level.currentStairs - 1;
        drawCrates(p, c, flight, colorOf(i), faced ? 0 : i < level.currentStairs ? 0.35f : 0.72f);
        const float x = std::min(2.55f, flight.edge(flight.steps - 1) + 2.7f - flight.decorOffset);
        p.push({x * flight.side, flight.top()});
        p.pushAlpha(faced ? 1 : 0.55f);
        drawDecor(p, c, flight);
        p.popAlpha();
        p.pop();
    }
    if (flights[0].y > seen.y) drawStreet(p, c, flights[0].y, seen.y - 0.2f);

    const Rect haze{-townEdge, seen.top() - 3.4f, 2 * townEdge, 3.6f};
    p.rect(haze, Paint::linear({0, seen.top() - 1.2f}, c.sky, {0, haze.y}, c.sky.alpha(0)));
}

void drawCork(Painter& p, Vec2 at, float degrees) {
    p.push(at, degrees);
    p.roundBox({-0.08f, -0.055f, 0.16f, 0.11f}, 0.03f, look::shaded(look::sunLip));
    p.roundBox({-0.08f, -0.02f, 0.16f, 0.075f}, 0.03f, look::sunLight);
    p.pop();
}

void drawGun(Painter& p, const look::Palette& c, const Weapon& gun) {
    const float end = 0.36f + 0.07f * gun.StartAimLineDistance;
    const Color barrel = gun.CurrentType == WeaponType::MachineGun ? look::berry
                         : gun.AimSpeed < 40                       ? look::sunLip
                                                                   : look::ink2;
    p.line({0.1f, -0.02f}, {0.03f, -0.15f}, 0.11f, c.deep);
    drawCork(p, {end + 0.04f, 0}, 0);
    if (gun.CurrentType == WeaponType::Shotgun) p.polygon({{0.2f, 0}, {end, -0.13f}, {end, 0.13f}}, barrel);
    p.line({0.08f, 0}, {end - 0.06f, 0}, 0.13f, Paint::linear({0, 0.06f}, look::lit(barrel), {0, -0.04f}, barrel));
    if (gun.CurrentType == WeaponType::MachineGun)
        p.circle({0.25f, -0.08f}, 0.06f + 0.008f * gun.BulletsCount, look::sun);
    if (gun.StartAimLineDistance > 3) p.line({0.18f, 0.11f}, {0.36f, 0.11f}, 0.08f, c.pop);
}

void drawPoncho(Painter& p, const look::Palette& c, float stride) {
    for (float side : {-1.0f, 1.0f})
        p.roundBox({0.11f * side - 0.08f, std::max(0.0f, 0.08f * side * stride), 0.19f, 0.2f},
                   {0.05f, 0.1f, 0.04f, 0.03f}, c.deep);
    const Rect poncho{-0.27f, 0.13f, 0.54f, 0.42f};
    p.roundBox(poncho, {0.24f, 0.24f, 0.07f, 0.07f}, Paint::vertical(poncho, look::lit(c.pop), c.pop));
    p.rect({-0.27f, 0.2f, 0.54f, 0.05f}, look::paper);
}

void drawBandit(Painter& p, const look::Palette& c, int look, bool fallen) {
    const Enemy shape{{}, look};
    const Rect body = shape.body(), head = shape.head();
    const Paint metal = Paint::linear({0.15f, 0}, tin, {-0.25f, 0}, tinShade);
    const Color label = look::valueColor(5 + look);
    p.roundBox(body, 0.07f, metal);
    p.rect({body.x, 0.09f, body.w, body.h - 0.18f}, Paint::linear({0.25f, 0}, look::lit(label), {-0.1f, 0}, label));
    constexpr const char* contents[Enemy::looks]{"tomato", "ear-of-corn", "peach", "fish"};
    p.picture(contents[look], body.centre(), 0.27f);
    p.roundBox(head, 0.07f, metal);
    p.roundBox({head.x - 0.015f, head.y + 0.12f, head.w + 0.03f, 0.17f}, 0.05f, c.deep);
    for (float x : {-0.05f, 0.12f}) {
        p.ellipse({x, head.y + 0.205f}, {0.06f, fallen ? 0.015f : 0.055f}, white);
        if (!fallen) p.circle({x + 0.02f, head.y + 0.195f}, 0.028f, look::ink);
    }
    if (!fallen) drawSombrero(p, c, {0, head.top() - 0.03f}, 4);
}

void drawSombrero(Painter& p, const look::Palette& c, Vec2 at, float degrees) {
    p.push(at, degrees);
    p.roundBox({-0.14f, 0, 0.28f, 0.19f}, {0.13f, 0.13f, 0, 0}, c.shaded());
    p.rect({-0.14f, 0.02f, 0.28f, 0.05f}, look::sunLight);
    p.roundBox({-0.36f, -0.04f, 0.72f, 0.07f}, {0.02f, 0.02f, 0.05f, 0.05f}, c.deep);
    p.pop();
}

}  // namespace Tovani::Game::Defence::MG

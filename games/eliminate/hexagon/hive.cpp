#include "games/eliminate/hexagon/hive.h"

#include <array>

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/camera.h"

namespace Tovani::Game::Eliminate::SH {

using namespace engine;

namespace {

// So pale and so many that cut corners pass for round ones.
std::array<Vec2, 12> hexagon(float radius) {
    std::array<Vec2, 12> outline;
    for (size_t i = 0; i < 6; ++i) {
        auto corner = [&](size_t n) { return Vec2{radius, 0}.rotated(static_cast<float>(n) * 60); };
        outline[2 * i] = mix(corner(i), corner(i + 5), 0.12f);
        outline[2 * i + 1] = mix(corner(i), corner(i + 1), 0.12f);
    }
    return outline;
}

// Which cells a wall has: always the same ones, without a list of them.
uint32_t mixed(int column, int row) {
    uint32_t h = static_cast<uint32_t>(column) * 0x9E3779B1u ^ static_cast<uint32_t>(row) * 0x85EBCA77u;
    h ^= h >> 15;
    h *= 0x2C1B3C6Du;
    return h ^ h >> 13;
}

}  // namespace

Hive::Hive(const look::Palette& palette) : palette(palette), cell(hexagon(0.94f)), hollow(hexagon(0.7f)) {}

void Hive::draw(Painter& p) {
    drawWall(p, {0.95f, 0.25f, 0.08f, 0});
    drawWall(p, {1.35f, 0.55f, 0.2f, 2});
}

void Hive::drawWall(Painter& p, const Wall& wall) {
    Rect seen = Camera::main()->visible();
    float across = wall.radius * 1.5f, up = wall.radius * std::sqrt(3.0f), moved = seen.centre().y * (1 - wall.share);
    Color wax = mix(palette.sky, palette.main, wall.tint), dark = mix(wax, palette.main, 0.13f);
    int side = static_cast<int>(seen.w / 2 / across) + 1;
    int first = static_cast<int>(std::floor((seen.y - moved) / up)) - 1,
        last = static_cast<int>((seen.top() - moved) / up) + 2;
    for (int column = -side; column <= side; ++column) {
        if (std::abs(column) < wall.open) continue;
        for (int row = first; row <= last; ++row) {
            uint32_t h = mixed(column, row);
            if (h % 8 >= (std::abs(column) > wall.open ? 6u : 3u)) continue;
            Vec2 at{static_cast<float>(column) * across,
                    (static_cast<float>(row) + (column % 2 ? 0.5f : 0)) * up + moved};
            p.push(at, 0, {wall.radius, wall.radius});
            if (wall.open > 0) p.polygon(cell, wax);  // far away the sky between them is wall enough
            p.polygon(hollow, h >> 8 & 1 ? mix(wax, look::sun, 0.22f) : dark);
            p.pop();
        }
    }
}

void Honey::drip(Vec2 at, float width) {
    static Random chance;  // for the eye only
    int count = 2 + static_cast<int>(width);
    for (int i = 0; i < count; ++i) {
        float x = (static_cast<float>(i) + chance.range(0.2f, 0.8f)) / static_cast<float>(count) - 0.5f;
        drops.push_back({at + Vec2{x * width, chance.range(-0.1f, 0.4f)},
                         {},
                         chance.range(0.07f, 0.15f),
                         chance.range(0.05f, 0.3f)});
    }
}

void Honey::splash(Vec2 at, float size) {
    float more = std::max(1.0f, 0.7f * size);
    for (int i = 0; i < 14; ++i) {
        Vec2 way = Vec2{1, 0}.rotated(20 + static_cast<float>(i) * 10);
        drops.push_back({at + way * 0.5f * size, way * (5 + static_cast<float>(i * 7 % 5)),
                         more * (0.1f + 0.03f * static_cast<float>(i % 4)), 0});
    }
}

void Honey::update() {
    for (auto& drop : drops) {
        drop.age += Time::delta;
        if (drop.age < drop.hangs) continue;
        drop.speed.y -= 16 * Time::delta;
        drop.at += drop.speed * Time::delta;
    }
    std::erase_if(drops, [](auto& drop) { return drop.age > 1.3f; });
}

void Honey::draw(Painter& p) {
    for (auto& drop : drops) {
        float formed = std::min(1.0f, drop.age / 0.12f), r = drop.size * formed,
              fades = std::min(1.0f, (1.3f - drop.age) * 4);
        Vec2 tail = drop.speed * -0.035f + Vec2{0, r * 1.4f};
        Color c = rgb(0xF29A10, fades);
        Vec2 side = tail.perpendicular().normalized() * r * 0.9f;
        p.polygon({drop.at + side, drop.at - side, drop.at + tail}, c);
        p.circle(drop.at, r, c);
        p.circle(drop.at + Vec2{r * 0.3f, r * 0.25f}, r * 0.3f, look::sunLight.alpha(fades));
    }
}

}  // namespace Tovani::Game::Eliminate::SH

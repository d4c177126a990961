#include "games/boring/htb/river_picture.h"

#include "platform/look/pieces.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::HTB {

using namespace engine;

namespace {

/// Each place down the river, `apart` from the next, that may be in sight.
void alongRiver(Rect seen, float apart, auto draw) {
    for (int i = static_cast<int>((20 - seen.top()) / apart) - 1; 20 - i * apart > seen.y - apart; ++i)
        draw(i, 20 - i * apart);
}

// The tips lie on y = 0 and point up.
void drawStakes(Painter& p, const look::Palette& c, float alarm) {
    const Color color = mix(c.pop, look::berry, 0.3f + 0.7f * alarm);
    if (alarm > 0)
        p.rect({-bank, -0.4f, 2 * bank, 1.6f},
               Paint::linear({0, -0.4f}, c.pop.alpha(0.7f * alarm), {0, 1.2f}, c.pop.alpha(0)));
    for (int i = 0; i < 13; ++i) {
        const float x = 0.48f * (i - 6);
        p.circle({x + 0.24f, -0.3f}, 0.17f + 0.04f * look::sway(6, i), white.alpha(0.85f));
        p.polygon({{x - 0.2f, -0.42f}, {x, 0.03f}, {x + 0.2f, -0.42f}}, color);
        p.polygon({{x, -0.42f}, {x, 0.03f}, {x + 0.2f, -0.42f}}, look::lit(color));
    }
    p.line({-bank - 0.15f, -0.46f}, {bank + 0.15f, -0.46f}, 0.18f, look::shaded(color));
}

}  // namespace

void drawWater(Painter& p, const look::Palette& c, Rect seen, float viewY) {
    const Color colors[]{mix(c.field, c.main, 0.25f), c.main, mix(c.main, c.deep, 0.45f)};
    const float upper = viewY + upperWall, lower = viewY + DownWall;
    const Rect above{seen.x, upper, seen.w, seen.top() - upper + 0.2f},
        between{seen.x, lower, seen.w, upper - lower + 0.02f};
    p.rect(above, Paint::linear({0, upper}, colors[0], {0, upper + 0.7f}, c.sky));
    p.rect(between, Paint::vertical(between, colors[0], mix(colors[1], colors[2], 0.3f)));
    p.rect({seen.x, seen.y - 0.2f, seen.w, lower - seen.y + 0.22f},
           Paint::linear({0, lower}, mix(colors[1], colors[2], 0.3f), {0, lower - 1}, colors[2]));
    alongRiver(seen, 0.55f, [&](int i, float y) {
        const Vec2 at{look::scatter(i, 5.4f) - 2.7f + 0.08f * look::sway(1.5f, i), y};
        if (y > upper + 0.2f) return;
        if (i % 9 == 0) p.picture("fish", at, 0.65f, white.alpha(0.35f), 10 * look::sway(3, i));
        else if (i % 9 == 4) p.pie(at, 0.28f, 40.0f * (i % 7), 40.0f * (i % 7) + 320, c.deep.alpha(0.12f));
        else p.line(at, at + Vec2{0, 0.3f + look::scatter(i, 0.5f, 1)}, 0.06f, white.alpha(0.26f));
    });
}

void drawDriftwood(Painter& p, const look::Palette& c, const River& river) {
    const Color bark = mix(mix(c.pop, look::sunLip, 0.5f), look::ink, 0.5f),
                wood = mix(look::sand, look::sunLight, 0.4f);
    Vec2 last{99, 0};
    for (const Block& block : river.blocks) {
        if (distance(block.at, last) < blockRadius * 1.1f) continue;  // it lies under its neighbour
        last = block.at;
        const float radius =
            (blockRadius + 0.03f) * mix(0.5f, 1.0f, ease::outBack(clamp01((river.clock - block.laidAt) / 0.16f)));
        p.circle(block.at + Vec2{-0.02f, -0.04f}, radius, bark);
        p.circle(block.at, radius * 0.76f, Paint::radial(block.at, radius * 0.5f, mix(wood, bark, 0.35f), wood));
    }
}

void drawShores(Painter& p, const look::Palette& c, Rect seen, const River& river) {
    for (float side : {-1.0f, 1.0f}) {
        p.rect(Rect::centred({side * (bank + 0.4f), seen.centre().y}, {0.8f, seen.h + 0.4f}), look::sand);
        p.rect(Rect::centred({side * bank, seen.centre().y}, {0.07f, seen.h + 0.4f}), white.alpha(0.7f));
        alongRiver(seen, 0.7f, [&](int i, float y) {
            const int which = i + (side > 0 ? 3 : 0);
            const Vec2 at{side * (bank + 0.68f), y};
            const Color bush = mix(look::leaf, c.deep, which % 2 ? 0.1f : 0.3f);
            p.circle(at, 0.42f + look::scatter(which, 0.14f),
                     Paint::radial(at + Vec2{0.1f, 0.25f}, 0.6f, look::lit(bush), bush));
            constexpr const char* things[]{"mushroom", "rock", "blossom", "honey-pot"};
            if (which % 3 == 0) p.picture(things[which / 3 % 4], Vec2{side * (bank + 0.3f), y + 0.3f}, 0.48f);
        });
    }
    for (float wall : {upperWall, DownWall}) {
        const float gap = std::fabs(river.player.at.y - river.viewY - wall);
        p.push({0, river.viewY + wall}, 0, {1, wall > 0 ? -0.7f : 1});
        drawStakes(p, c, river.state == GameState::idle ? 0 : clamp01(1.4f - gap / 1.8f));
        p.pop();
    }
}

}  // namespace Tovani::Game::Boring::HTB

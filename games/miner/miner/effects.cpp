/*
 * Keeps and draws the short-lived sights of the mine: crumbs, fading blocks, the glow of used
 * props and the notice about energy. Each list entry carries the stamp of its making; `update`
 * moves the crumbs and drops what has outlived its time, and `draw` works out size and strength
 * from the same stamps. `threat` and `drawThreat` stand apart: they read the game afresh for the
 * warning over the digger and store nothing.
 */
#include "games/miner/miner/effects.h"

#include "engine/scene/ease.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Miner {

using namespace engine;

void EffectsManager::loadEffect(Vec2 at, BlockType type, int pieces) {
    constexpr size_t most = 60;
    for (int i = 0; i < pieces; ++i) {
        const Vec2 way = Vec2{1, 0}.rotated(dice().range(0.0f, 360.0f));
        // Crumbs start a little off the centre and fly outwards, with an extra upward push so that
        // they spray before they drop.
        crumbs.push_back({at + way * 0.16f, way * dice().range(0.7f, 2.0f) + Vec2{0, 1.8f},
                          i % 2 ? look::lit(colourOf(type)) : colourOf(type), dice().range(0.12f, 0.27f),
                          dice().range(-400.0f, 400.0f), dice().range(0.4f, 0.65f)});
        // Past 60 crumbs the oldest goes first, which bounds the work however many blocks break at
        // once.
        if (crumbs.size() > most) crumbs.pop_front();
    }
}

void EffectsManager::fadeOut(Vec2 at, BlockType type) { fading.push_back({at, type}); }

void EffectsManager::update() {
    for (Crumb& crumb : crumbs) {
        crumb.speed.y -= 11 * Time::delta;
        crumb.at += crumb.speed * Time::delta;
    }
    std::erase_if(crumbs, [](const Crumb& crumb) { return crumb.made.since() > crumb.life; });
    std::erase_if(props, [](const Glow& prop) { return prop.made.since() > 1; });
    // The quarter second matches the time over which `draw` shrinks these blocks.
    std::erase_if(fading, [](const Glow& block) { return block.made.since() > 0.25f; });
}

// Shock and flash gather for half a second, and show meanwhile what they will take.
void EffectsManager::drawProp(Painter& p, const Glow& prop) const {
    // Swells from 0.3 to nearly 0.8, leaps to 1 at half a second and dies away to 0 at one second,
    // when `update` removes the glow; at 0.75 it is 0.5.
    const float age = prop.made.since(), strength = age < 0.5f ? 0.3f + age : 2 * (1 - age);
    const Color colour = look::lit(colourOf(prop.type)).alpha(strength);
    if (prop.type == BlockType::diamondGray) {
        const float width = age < 0.5f ? 0.1f + 0.3f * age : 0.7f * strength, length = 8.5f * Maps::SIZE;
        // The beam grows downwards from the prop and has its full length of 8.5 cells after 0.3
        // seconds.
        const float reached = length * prop.made.share(0.3f);
        p.roundBox({prop.at.x - width, prop.at.y - reached, 2 * width, reached}, width, colour.alpha(0.4f));
        p.roundBox({prop.at.x - width / 2, prop.at.y - reached, width, reached}, width / 2, white.alpha(strength));
    } else if (prop.type == BlockType::diamondPurple) {
        const float side = 7 * Maps::SIZE * ease::outCubic(prop.made.share(0.5f));
        p.roundBox(Rect::centred(prop.at, {side, side}), side / 12, colour.alpha(0.6f));
        // The ring closes in from 2.6 to 0.1 in the first half second and opens out again in the
        // second.
        p.ring(prop.at, std::fabs(age - 0.5f) * 5 + 0.1f, 0.12f, white.alpha(strength));
    } else {
        const float reach = propsTypeToBlockType(prop.type) == BlockType::empty ? 1.1f : 5.5f;
        for (float lag : {1.0f, 0.7f})
            p.ring(prop.at, 0.2f + reach * lag * ease::outQuad(age), 0.16f * lag, colour.alpha(1 - age * age));
    }
}

void EffectsManager::draw(Painter& p, Vec2 digger, const look::Palette& palette) const {
    for (const Glow& block : fading)
        p.roundBox(Rect::centred(block.at, Vec2{0.6f, 0.6f} * block.made.left(0.25f)), 0.1f, colourOf(block.type));
    for (const Glow& prop : props) drawProp(p, prop);
    for (const Crumb& crumb : crumbs) {
        // A crumb keeps its size until 0.4 of its life is left, and then shrinks to nothing.
        const float size = crumb.size * std::min(1.0f, 2.5f * crumb.made.left(crumb.life));
        p.push(crumb.at, crumb.spin * crumb.made.since());
        p.roundBox(Rect::centred({}, {size, size * 0.8f}), size / 4, crumb.colour);
        p.pop();
    }
    if (const float age = energyShown.since(); age < 3) {
        TextStyle style = look::shout(palette, 60);
        style.color = gained ? palette.lit() : rgb(0xFF9AA5);
        // Full strength for two seconds, then a fade during the third.
        p.pushAlpha(clamp01(3 - age));
        p.push(digger + Vec2{0, 0.9f}, 4, Vec2{screenUnit, screenUnit} * ease::outBack(energyShown.share(0.2f)));
        p.text(gained ? "能量增加" : "能量减少", {}, style);
        p.pop();
        p.popAlpha();
    }
}

const Block* threat(const GameControl& game) {
    const Player& player = game.player;
    const Block* lowest = nullptr;
    // Only the lowest rock above the head in the digger's column counts. If that one is at rest
    // the answer is null, even when others fall above it.
    for (const Block& block : game.maps.blocks)
        if (block.X == player.posX && block.position.y > player.head().y && isBlock(block.blockType) && !block.queued)
            if (!lowest || block.position.y < lowest->position.y) lowest = &block;
    // `MovingPosition` is the height where the rock will stop; less than a cell above the digger
    // means that it comes down to the digger's cell.
    const bool reaches = lowest && lowest->falling && lowest->MovingPosition < player.position.y + Maps::SIZE;
    return reaches && !player.died ? lowest : nullptr;
}

void drawThreat(Painter& p, const Block& rock, Vec2 digger) {
    const Rect shaft{rock.position.x - 0.29f, digger.y - 0.08f, 0.58f, rock.position.y - digger.y - 0.22f};
    const float beat = 0.5f + 0.5f * look::sway(16);
    p.rect(shaft, Paint::vertical(shaft, look::berry.alpha(0.6f + 0.3f * beat), look::berry.alpha(0.2f)));
    // The sign stays within 2.6 units of the digger, so it follows the digger while the rock is
    // still far above.
    const Vec2 sign{rock.position.x, std::min(rock.position.y, digger.y + 2.6f)};
    p.circle(sign, 0.24f + 0.02f * beat, white);
    p.circle(sign, 0.2f + 0.02f * beat, look::berry);
    p.line(sign + Vec2{0, 0.1f}, sign, 0.075f, white);
    p.circle(sign - Vec2{0, 0.11f}, 0.042f, white);
}

}  // namespace Tovani::Game::Miner

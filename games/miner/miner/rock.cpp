/*
 * Draws the blocks of the mine that are in view: finds, rock, and the marks or cracks on the rock.
 * drawBlocks walks over maps.blocks in three passes, and the helpers work out each look from the
 * block and, for rock, its four neighbours, without changing the map. Rows count downwards while y
 * grows upwards, so the neighbour below has Y + 1 and y0 is a lump's lower edge.
 */
#include "games/miner/miner/cave.h"
#include "games/miner/miner/kinds.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Miner {

using namespace engine;

namespace {

constexpr float seam = 0.014f, rockLip = 0.065f, rockCorner = 0.13f;

// Rock of one colour melts into one lump, as long as it moves as one.
void drawLump(Painter& p, const Maps& maps, const Block& block, Vec2 at) {
    const auto joins = [&](int right, int down) {
        const Block* next = maps.at({block.X + right, block.Y + down});
        // Blocks part once their ways left differ by 0.1: 0.50 and 0.55 stay joined, 0.50 and 0.70
        // don't. A queued block joins nothing itself, and bronze always stands alone.
        return next && !block.queued && next->blockType == block.blockType && next->trembles() == block.trembles() &&
               std::fabs(next->wayLeft() - block.wayLeft()) < 0.1f && block.blockType != BlockType::blockBronze;
    };
    const bool left = joins(-1, 0), right = joins(1, 0), up = joins(0, -1), down = joins(0, 1);
    // A corner is round only if neither side meeting there is joined: with a neighbour on the
    // right alone, the two left corners stay round.
    const auto rounded = [](bool a, bool b) { return a || b ? 0 : rockCorner; };
    const Corners corners{rounded(left, up), rounded(right, up), rounded(right, down), rounded(left, down)};
    const float half = Maps::SIZE / 2, lap = p.pixel();
    // A joined side reaches slightly past the cell, so no gap shows within a lump; a free side
    // draws back by the seam.
    const float x0 = at.x - half + (left ? -lap : seam), x1 = at.x + half - (right ? -lap : seam);
    const float y0 = at.y - half + (down ? -0.04f : seam), y1 = at.y + half - (up ? -lap : seam);

    Color colour = colourOf(block.blockType);
    if (block.queued) colour = mix(colour, white, block.blockType == BlockType::blockGround ? 0.15f : 0.5f);
    else if (block.smashIn > 0) colour = mix(colour, white, 0.3f + 0.25f * look::sway(22));
    // Drawn before the face, which starts rockLip higher, so a dark strip of 0.065 stays visible
    // along a free lower edge.
    if (!down)
        p.roundBox({x0, y0, x1 - x0, 0.28f}, {0, 0, corners.bottomRight, corners.bottomLeft}, look::shaded(colour));
    const float face = down ? y0 : y0 + rockLip;
    p.roundBox({x0, face, x1 - x0, y1 - face}, corners, colour);
    // A lit edge below other rock would cut the lump in two.
    if (up) return;
    const Rect top{x0, y1 - 0.26f, x1 - x0, 0.26f};
    p.roundBox(top, {corners.topLeft, corners.topRight, 0, 0}, Paint::vertical(top, look::lit(colour), colour));
}

void drawCracks(Painter& p, Vec2 at, int count) {
    for (int i = 0; i < count; ++i) {
        // The turn depends only on i: 50, 147, 244. A further blow adds a crack and leaves the
        // earlier ones in place.
        const Vec2 way = Vec2{1, 0}.rotated(50 + 97.0f * float(i));
        const Vec2 crack[]{at, at + way * 0.11f + way.perpendicular() * 0.04f,
                           at + way * 0.17f - way.perpendicular() * 0.03f, at + way * 0.27f};
        p.line(crack, 0.034f, rgb(0x3F2226));
    }
}

// Each colour has a sign of its own, for eyes that confuse them.
void drawMark(Painter& p, const Block& block, Vec2 at) {
    const Color tone = mix(colourOf(block.blockType), look::shaded(colourOf(block.blockType)), 0.5f);
    at.y += 0.025f;
    switch (block.blockType) {
        case BlockType::blockBlue: return p.picture("ui/drop", at, 0.26f, tone);
        case BlockType::blockGreen: return p.picture("ui/leaf", at, 0.26f, tone);
        case BlockType::blockRed: return p.picture("ui/fire", at, 0.26f, tone);
        case BlockType::blockYellow: return p.picture("ui/star", at, 0.26f, mix(tone, look::sunLip, 0.6f));
        case BlockType::blockGround:
            if (block.Y == Maps::goalRow + 1) return p.picture("ui/down", at, 0.4f, look::sunLight);
            return p.ellipse(at + Vec2{look::scatter(block.X * 9 + block.Y, 0.3f) - 0.15f, 0}, {0.12f, 0.07f}, tone);
        default: break;
    }
    // The coloured kinds and the ground have returned above. Each point of health lost gives one
    // crack, and a cracked block no longer shows its picture or fossil.
    if (block.Health < Block::bronzeHealth) return drawCracks(p, at, Block::bronzeHealth - block.Health);
    p.picture("bronze", at - Vec2{0, 0.02f}, Maps::SIZE);
    if (block.fossil != Block::Fossil::none)
        p.picture(block.fossil == Block::Fossil::key ? "ui/key" : "ui/lock", at, 0.3f, rgb(0xFFE0A6));
}

void drawFind(Painter& p, const Block& block, Vec2 at) {
    // Differs between neighbours, by 7 sideways and 1 downwards, so that they don't all sway in
    // step.
    const int index = block.X * 7 + block.Y;
    const bool lucky = block.blockType == BlockType::diamondBlack;
    p.glow(at, {0.44f, 0.44f}, lucky ? look::sunLight : colourOf(block.blockType).alpha(0.55f));
    if (lucky) p.ring(at, 0.28f, 0.03f, look::sunLight);
    drawPickUp(p, block.blockType, at + Vec2{0, 0.015f * look::sway(3, index)}, 0.47f);
    // The lower bound keeps the size positive when the sway is zero or negative.
    p.sparkle(at + Vec2{0.16f, 0.17f}, std::max(0.01f, 0.13f * look::sway(2.6f, index)), white);
}

}  // namespace

void drawBlocks(Painter& p, const Maps& maps, Rect view, Vec2 shake) {
    const auto each = [&](bool rock, const auto& draw) {
        for (const Block& block : maps.blocks)
            if (block.touches(view) && isBlock(block.blockType) == rock)
                draw(block, block.position + (block.trembles() ? shake : Vec2()));
    };
    each(false, [&](const Block& block, Vec2 at) { drawFind(p, block, at); });
    each(true, [&](const Block& block, Vec2 at) { drawLump(p, maps, block, at); });
    // A pass of its own after all the rock, because joined lumps overlap their neighbours and
    // would cover marks drawn earlier.
    each(true, [&](const Block& block, Vec2 at) { drawMark(p, block, at); });
}

}  // namespace Tovani::Game::Miner

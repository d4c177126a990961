
/*
 * Draws a rose bush or a fortune tree as a pure function of growth and clock, keeping nothing
 * between frames but the loaded pictures. drawCrop() makes a CropPainter for one call, whose two
 * plant methods turn each part's stage into a size through reached() and grown(), and sway it
 * through wind(). Parts are painted from back to front, so the order of the calls decides what
 * covers what. cropHeight() gives the overall height both plants are scaled from.
 */
#include "platform/farm/crop_picture.h"

#include "engine/scene/ease.h"

#include "platform/look/palette.h"

namespace Tovani {

namespace {

using engine::mix;
using engine::Paint;
using engine::Painter;
using engine::Picture;
using engine::rgb;
using engine::Vec2;

constexpr engine::Color leafInShade = rgb(0xA9CDB4);

class CropPainter {
public:
    CropPainter(Painter& p, float growth, float clock) : p(p), growth(growth), clock(clock) {}

    void rose() {
        struct Stem {
            Vec2 tip;  // in shares of the height
            // Stages for grown() and reached(); 0 counts as stage 1, and also marks the main stem,
            // which is drawn thicker and with more leaves.
            int born, blooms;
        };
        constexpr Stem stems[] = {{{-0.33f, 0.76f}, 3, 6},
                                  {{0.34f, 0.72f}, 3, 6},
                                  {{0, 1}, 0, 5},
                                  {{-0.25f, 0.42f}, 4, 7},
                                  {{0.24f, 0.38f}, 5, 7}};
        const float height = cropHeight(growth) * 0.86f;
        // Seven leaves fan out from the ground behind the stems, the middle one 250 long and the
        // outermost 196. Even ones come in stage 3, odd ones in stage 4.
        for (int i = -3; i <= 3; ++i) {
            const float side = static_cast<float>(i);
            leaf({side * 12, 6}, -side * 24 + wind(side, 2), (250 - std::fabs(side) * 18) * grown(3 + std::abs(i) % 2),
                 leafInShade);
        }
        // Stalks and flowers both take the tip from here, so a flower stays on its stalk as the
        // wind moves it. The cap of 1.04 holds back the overshoot of grown() for these long stems.
        const auto tipOf = [&](const Stem& stem) {
            return (stem.tip * (height * std::min(grown(stem.born), 1.04f))).rotated(wind(stem.tip.x * 6, 1.6f));
        };
        // All stalks are drawn before the first flower, so no stem crosses a bloom.
        for (const Stem& stem : stems) {
            if (grown(stem.born) <= 0) continue;
            // The main stem's tip lies almost straight above its foot, so it gets 22 of sideways
            // bend to keep it from looking like a rod.
            const Vec2 tip = tipOf(stem), bend{tip.x * 0.15f - (stem.born == 0 ? 22 : 0), tip.y * 0.6f};
            stalk(bend, tip, stem.born == 0 ? 20 : 15);
            for (int i = 0; i < (stem.born == 0 ? 4 : 2); ++i) {
                // Leaves alternate between the sides, and stems leaning right begin on the
                // opposite side from the others.
                const float side = (i % 2 == 0) == (stem.tip.x <= 0) ? 1.0f : -1.0f;
                // Main-stem leaves sit at 0.74, 0.60, 0.46 and 0.32 of the way up, those of a side
                // stem at 0.68 and 0.78.
                const float way =
                    stem.born == 0 ? 0.74f - 0.14f * static_cast<float>(i) : 0.68f + 0.1f * static_cast<float>(i);
                leaf(along(bend, tip, way), side * 62 - stem.tip.x * 70 + wind(way * 9, 4),
                     (stem.born == 0 ? 140.0f : 112.0f) * grown(std::max(stem.born, 2 + i / 2)));
            }
        }
        static const Picture bud("crop-bud"), bloom("crop-rose");
        for (const Stem& stem : stems) {
            const Vec2 tip = tipOf(stem);
            const float lean = -stem.tip.x * 42 + wind(stem.tip.x * 6, 3), main = stem.born == 0 ? 1.25f : 1;
            // Buds come two stages before the bloom but not before stage 4: the main stem blooms
            // at 5 and still buds at 4.
            const int buds = std::max(4, stem.blooms - 2);
            seedLeaves(tip, (stem.born == 0 ? 150 : 84) * grown(stem.born) * (1 - reached(buds)));
            // The bud shrinks as the bloom opens in its place. At growth 4.5 the main bud is at
            // 104 × 1.25 × 0.5 = 65, half its full size.
            const float closed = 104 * main * grown(buds) * (1 - reached(stem.blooms));
            const float open = 168 * main * grown(stem.blooms) * (1 + 0.16f * reached(7));
            if (closed > 0) p.picture(bud, tip + Vec2{0, closed * 0.36f}.rotated(lean), closed, look::white, lean);
            if (open > 0) p.picture(bloom, tip + Vec2{0, open * 0.22f}.rotated(lean), open, look::white, lean);
        }
    }

    void fortuneTree(Picture fruit) {
        static const Picture leaves("leaves"), coin("coin"), packet("red-envelope"), blossom("cherry-blossom");
        const float height = cropHeight(growth);
        // The trunk's share of the height falls from 84% at growth 1 to 60% at growth 4, leaving
        // room for the crown.
        const Vec2 top = Vec2{0, height * mix(0.84f, 0.6f, engine::clamp01((growth - 1) / 3))}.rotated(wind(0, 1));
        // Between growth 1 and 2 the young stalk and the braid are both drawn, the braid fading in
        // on top; at 2 it is opaque and the stalk can go.
        if (growth < 2) stalk({18, top.y * 0.5f}, top, 20);
        if (growth > 1) braid(top);
        seedLeaves(top, 150 * std::min(1.0f, growth) * (1 - reached(2)));
        // The planted coin grows up to growth 1, stays whole until 2 and has shrunk to nothing at
        // 3.
        if (growth < 3) p.picture(coin, Vec2{46, 22}, 92 * std::min(1.0f, growth) * (1 - reached(3)), look::white, -14);

        // From here to pop() the origin is the top of the trunk, so the crown's coordinates are
        // relative to it and sway and grow with it.
        p.push(top, wind(1, 1.2f), Vec2{1, 1} * mix(0.86f, 1.08f, engine::clamp01((growth - 3) / 4)));
        struct Part {
            Vec2 at;
            float size;
            int born;
        };
        for (const Part& fan :
             {Part{{-160, 40}, 130, 3}, {{160, 50}, 130, 3}, {{-112, 160}, 120, 5}, {{118, 168}, 120, 5}}) {
            if (grown(fan.born) > 0) p.line({0, -30}, fan.at * grown(fan.born), 16, rgb(0xB9774F));
            hand(fan.at * grown(fan.born), -fan.at.x * 0.3f, fan.size * grown(fan.born));
        }
        // The first hand climbs 80 in stage 3 and another 110 in stage 4, making room for the leaf
        // clumps, and ends a fifth smaller.
        hand({0, 80 * reached(3) + 110 * reached(4)}, 0, 170 * grown(2) * (1 - 0.2f * reached(4)));
        if (growth > 2) p.line({0, -10}, {0, 80 * reached(3)}, 16, rgb(0xB9774F));
        for (const Part& clump : {Part{{0, 130}, 270, 4}, {{-122, 22}, 196, 5}, {{126, 28}, 196, 5}, {{0, 16}, 176, 4}})
            if (grown(clump.born) > 0) p.picture(leaves, clump.at, clump.size * grown(clump.born));

        constexpr Vec2 places[] = {{-84, 168}, {92, 150},  {4, 62},   {-178, 30},
                                   {182, 26},  {-84, -14}, {92, -18}, {6, 222}};
        for (int i = 0; i < 8; ++i) {
            const float swing = wind(static_cast<float>(i) * 2, 9), bloom = grown(5) * (1 - reached(6));
            // Places 2 to 4 give up their coin for a gift in stage 7; the other five coins swell
            // by 15% instead, from 76 to 87.4.
            const bool gift = i >= 2 && i <= 4;
            const float gold = 76 * grown(6) * (gift ? 1 - reached(7) : 1 + 0.15f * reached(7));
            if (bloom > 0) p.picture(blossom, places[i], 64 * bloom, look::white, swing);
            if (gold > 0) p.picture(coin, places[i], gold, look::white, swing);
            if (gift && grown(7) > 0) p.picture(fruit ? fruit : packet, places[i], 128 * grown(7), look::white, swing);
        }
        p.pop();
    }

private:
    // How far a stage has unfolded, from 0 to 1: at growth 4.5 stage 4 gives 1, stage 5 gives 0.5
    // and stage 6 gives 0.
    float reached(int stage) const { return engine::clamp01(growth - static_cast<float>(std::max(stage, 1) - 1)); }
    // The ease overshoots 1 before it settles, so sizes briefly pass their final value. An unborn
    // part stays at exactly 0, which lets callers test for > 0.
    float grown(int stage) const { return reached(stage) > 0 ? engine::ease::outBack(reached(stage)) : 0; }
    float wind(float phase, float degrees) const { return degrees * std::sin(clock * 1.4f + phase); }
    // A quadratic Bézier curve from the origin to `tip` with `bend` as its control point: t = 0 is
    // the foot, t = 1 the tip.
    static Vec2 along(Vec2 bend, Vec2 tip, float t) { return bend * (2 * t * (1 - t)) + tip * (t * t); }

    void stalk(Vec2 bend, Vec2 tip, float width) {
        Vec2 points[9];
        for (int i = 0; i < 9; ++i) points[i] = along(bend, tip, static_cast<float>(i) / 8);
        p.line(points, width, Paint::linear({}, rgb(0x2F8F55), tip, rgb(0x74C75C)));
    }
    void leaf(Vec2 base, float degrees, float length, engine::Color tint = look::white) {
        static const Picture picture("crop-leaf");
        // Moves the picture's anchor almost half a length along the leaf, so that the leaf turns
        // about its base. A length of 0 draws nothing, so callers need not check for unborn
        // leaves.
        if (length > 0) p.picture(picture, base + Vec2{0, length * 0.47f}.rotated(degrees), length, tint, degrees);
    }
    void seedLeaves(Vec2 at, float length) {
        leaf(at, 58 + wind(1, 5), length * 0.88f);
        leaf(at, -48 + wind(2, 5), length);
    }
    /// Five leaves from one point, as a fortune tree has them.
    void hand(Vec2 at, float degrees, float length) {
        // The outer fingers come first and the middle one last, on top; they stand at ±84, ±42 and
        // 0 degrees with 80%, 90% and 100% of the length.
        for (const float finger : {-2.0f, 2.0f, -1.0f, 1.0f, 0.0f})
            leaf(at, degrees + finger * 42 + wind(finger + at.x, 3), length * (1 - 0.1f * std::fabs(finger)));
    }
    /// Two trunks wound round each other, with a red ribbon once they are strong.
    void braid(Vec2 top) {
        constexpr int turns = 4, steps = 6;
        // The trunks share one line until growth 2, then move apart during stage 3.
        const float thick = 14 + 6.5f * growth, apart = thick * 0.5f * reached(3);
        p.pushAlpha(reached(2));
        // Within a turn the two strands swap sides, the dark one drawn first and the light one
        // across it. The dark strand ends where the next turn's light one begins, so each trunk
        // passes in front and behind by turns.
        for (int turn = 0; turn < turns; ++turn)
            for (const float way : {-1.0f, 1.0f}) {
                Vec2 points[steps + 1];
                for (int i = 0; i <= steps; ++i) {
                    const float part = static_cast<float>(i) / steps, up = (static_cast<float>(turn) + part) / turns;
                    // The cosine carries a strand from one side to the other over the turn. The
                    // swing narrows from 1.15 at the foot to 0.75 at the top, and depends only on
                    // `up`, so neighbouring turns meet.
                    points[i] = top * up + Vec2{-way * std::cos(part * engine::pi) * apart * (1.15f - 0.4f * up), 0};
                }
                p.line(points, thick * (1 - 0.07f * static_cast<float>(turn)),
                       Paint::linear({-thick, 0}, way < 0 ? rgb(0x84484F) : rgb(0xA9664C), {thick, 0},
                                     way < 0 ? rgb(0xB4714F) : rgb(0xE0A066)));
            }
        p.popAlpha();
        static const Picture ribbon("ribbon");
        if (grown(5) > 0) p.picture(ribbon, top * 0.42f, 112 * grown(5));
    }

    Painter& p;
    float growth, clock;
};

}  // namespace

float cropHeight(float growth) {
    // The last height is repeated because growth 7 also reads the entry after its own; without it
    // the mix would read past the end.
    constexpr float heights[] = {0, 170, 310, 450, 560, 630, 670, 690, 690};
    const float at = std::clamp(growth, 0.0f, 7.0f);
    const auto whole = static_cast<std::size_t>(at);
    // At growth 4.5 this mixes 560 and 630 half and half to 595.
    return mix(heights[whole], heights[whole + 1], at - static_cast<float>(whole));
}

void drawCrop(Painter& p, bool rose, float growth, float clock, Picture fruit) {
    if (growth <= 0) return;
    CropPainter painter(p, growth, clock);
    if (rose) painter.rose();
    else painter.fortuneTree(fruit);
}

}  // namespace Tovani

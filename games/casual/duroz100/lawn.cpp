/*
 * Shows a memory game in which a pattern of nuts flashes under leaf tiles and is tapped back. Each
 * frame update advances the Run, and beginPhase answers a new phase with sounds, tile pops and, at
 * the last, the end of the run. onPress passes a touched tile to Run::tap and shows the outcome.
 * The drawing methods read the Run and the time stamps in popped and failedAt, so the game's state
 * is held in the rules and not in the picture.
 */
#include "games/casual/duroz100/lawn.h"

#include "engine/core/concat.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/shared_switches.h"
#include "platform/look/speech.h"

namespace Tovani::Game::Casual::Duroz100 {

using namespace engine;
using Phase = Run::Phase;

namespace {

constexpr float bedSide = 984, gridEdgeSize = 928, space = 18;
constexpr Color wrongSelectionColor = look::berry, soil = rgb(0x8A5A36), openedSpriteColor = rgb(0xFFF1C4);

void drawLeaf(Painter& p, float size, float degrees, Color color, Color vein) {
    static const Path leaf = Path::svg("M0 30C-34 22-30-20 0-38C30-20 34 22 0 30Z");
    p.push({}, degrees, {size / 100, size / 100});
    p.fill(leaf, color);
    p.line({0, -36}, {0, 20}, 3.5f, vein);
    // Side veins are left out on small tiles: a grid of side 5 has cells of about 171, one of side
    // 6 only about 140.
    if (size > 150)
        for (float y : {-16.0f, -1.0f}) {
            const Vec2 veins[]{{-12, y + 11}, {0, y}, {12, y + 11}};
            p.line(veins, 2.6f, vein);
        }
    p.pop();
}

}  // namespace

Rect Lawn::boxOf(int tile) const {
    // A row has one gap fewer than cells, so one space is added before dividing: for side 3, 946 /
    // 3 gives a pitch of 315.3 and cells of 297.3, and three cells with two gaps fill 928 again.
    // Tile 0 is at the top left, and rows run downwards while y grows upwards.
    const float pitch = (gridEdgeSize + space) / static_cast<float>(rules.side), cell = pitch - space;
    return {-gridEdgeSize / 2 + pitch * static_cast<float>(tile % rules.side),
            gridEdgeSize / 2 - cell - pitch * static_cast<float>(tile / rules.side), cell, cell};
}

void Lawn::awake() {
    object().sized(bedSide, bedSide).at(0, -120);
    chipmunk = object().child("Chipmunk").anchored({1, 1}).at(-170, 20).add<look::Friend>("chipmunk", 240);
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
    addFirstRunHand(shell, object(), [this] {
        const auto first = std::ranges::find(rules.pics, true, &Tile::inPattern) - rules.pics.begin();
        // Outside the tapping phase there may be no pattern tile to find, so first is used only
        // when canClick holds.
        return rules.canClick() ? look::Gesture::tap(boxOf(static_cast<int>(first)).centre()) : look::Gesture{};
    });
    object().add<SharedSwitches>(shell, SharedSwitches::Keys{});
}

void Lawn::startRun() {
    // Assigned in place, so references handed out by current() stay good over a replay. The stamps
    // go by tile number and would otherwise carry over to the new grid.
    rules = Run(dice());
    popped.clear();
    wrongTile = -1;
    paused = false;
    chipmunk->cheerUp();
    sounds().playMusic("listening");
}

void Lawn::update() {
    if (!shell.playing()) return;
    const bool changed = rules.advance(Time::delta);
    // The score is handed over before beginPhase, which may end the run. Points due in this very
    // step are then included.
    shell.user().score = rules.score;
    if (changed) beginPhase();
}

void Lawn::beginPhase() {
    const Phase phase = rules.phase();
    // These are the phases in which pattern tiles turn over, so each gets a stamp for drawTile to
    // animate.
    if (phase == Phase::flashing || phase == Phase::closing || phase == Phase::revealed)
        for (size_t tile = 0; tile < rules.pics.size(); ++tile)
            if (rules.pics[tile].inPattern) popped[static_cast<int>(tile)].mark();
    if (phase == Phase::flashing) sounds().play("peek");
    if (phase == Phase::closing) sounds().play("flick", {.volume = 0.5f});
    if (phase == Phase::completed) chipmunk->hop();
    if (phase == Phase::leaving) sounds().play("success");
    if (phase != Phase::revealed) return;
    sounds().stopMusic();
    // The nuts are revealed 0.3 s after the wrong tap and stay in view for another 0.8 s.
    shell.endRun({.reason = "这里没有坚果", .delay = dieAfter - revealAfter});
}

void Lawn::onPress(const Touch& touch) {
    if (!shell.playing()) return;
    // boxOf works in the board's own coordinates. Its boxes are 18 apart, so a touch meets one
    // tile at most and a touch in a gap does nothing.
    const Vec2 at = toLocal(object(), touch.position);
    for (int tile = 0; tile < rules.side * rules.side; ++tile) {
        const Rect box = boxOf(tile);
        const Run::Tap tap = box.contains(at) ? rules.tap(tile) : Run::Tap::ignored;
        if (tap == Run::Tap::ignored) continue;
        popped[tile].mark();
        if (tap == Run::Tap::correct) {
            sounds().play("dig", {.variant = rules.count, .vary = false});
            bursts->crumbs(box.centre(), shell.palette.main, 6);
            bursts->spark(box.centre(), box.w / 2);
            // Run::tap has already raised count, so this nut's place in the row is count - 1.
            bursts->flight("chestnut", box.centre(), nutPlace(rules.count - 1), 1);
        } else {
            wrongTile = tile;
            failedAt.mark();
            sounds().play("fail");
            bursts->crumbs(box.centre(), soil);
            chipmunk->droop();
        }
    }
}

// --- the picture ---

// Out to the right, and in from so far left that the grid grows out of sight.
float Lawn::shift() const {
    if (rules.phase() != Phase::leaving) return 18 * failedAt.wobble(0.3f, 84);
    // Each leg takes 0.4 s. Run swaps in the next grid 0.6 s into the phase, when legs is 1.5 and
    // the shift is -1150, which puts the grid's right edge at -686, well left of the bed.
    const float legs = 2 * rules.phaseAge() / disappearTime;
    return legs < 1 ? 1100 * ease::inQuad(legs) : -2300 * (1 - clamp01(legs - 1));
}

void Lawn::draw(Painter& p) {
    const Rect bed = object().rect();
    const Color bark = mix(soil, shell.palette.deep, 0.3f);
    p.roundBox({bed.right() - 290, bed.top() - 60, 240, 90}, 20, bark);  // the chipmunk's stump
    p.ellipse({bed.right() - 170, bed.top() + 30}, {120, 26}, look::lit(look::lit(soil)));
    drawCall(p);
    drawFinds(p);
    // Drawn after the stump and the row of finds, and outside the shift, so the bed stays put
    // while the tiles shake or slide.
    look::lipBox(p, bed, 60, soil, mix(soil, bark, 0.6f), mix(soil, shell.palette.deep, 0.65f), 18);
    p.push({shift(), 0});
    for (int tile = 0; tile < rules.side * rules.side; ++tile) drawTile(p, tile);
    p.pop();
}

void Lawn::drawTile(Painter& p, int tile) const {
    const auto& c = shell.palette;
    const Rect box = boxOf(tile);
    const auto pop = popped.find(tile);
    // A turning tile shrinks to half and grows back: shares of 0, 0.5 and 1 give scales of 1, 0.5
    // and 1. A tile without a stamp has full size.
    const float scale = pop == popped.end() ? 1 : 0.5f + std::abs(pop->second.share(popTime) - 0.5f);
    const float lip = 0.055f * box.w + 2, corner = 0.2f * box.w;
    const Rect face{-box.w / 2, -box.w / 2 + lip / 2, box.w, box.w - lip};
    p.push(box.centre() + Vec2{0, lip / 2}, 0, {scale, scale});
    // Comes first because the wrong tile holds no nut and would otherwise be drawn as a closed
    // leaf.
    if (tile == wrongTile) {
        const Color red = wrongSelectionColor;
        look::lipBox(p, face, corner, look::lit(red), red, look::shaded(red), lip);
        p.picture("ui/close", Vec2{}, 0.55f * box.w);
    } else if (rules.isOpen(tile) && !paused) {  // a pause is no time to learn the pattern
        // Once the run has failed, nuts never tapped get a ground of their own to set them apart
        // from those found.
        const bool missed = rules.isFail() && !rules.pics[static_cast<size_t>(tile)].isHit;
        const Color ground = missed ? look::sun : openedSpriteColor;
        look::lipBox(p, face, corner, mix(ground, white, 0.5f), ground, mix(ground, soil, 0.4f), lip);
        p.ellipse({0, -0.29f * box.w}, Vec2{0.28f, 0.07f} * box.w, soil.alpha(0.25f));
        p.picture("chestnut", Vec2{}, 0.72f * box.w);
    } else {
        look::lipBox(p, face, corner, c.lit(), c.main, c.shaded(), lip);
        drawLeaf(p, box.w, -35, mix(c.main, c.deep, 0.2f), c.lit());
    }
    p.pop();
}

Vec2 Lawn::nutPlace(int index) const {
    // Up to 8 nuts stand 104 apart; from 9 on the row is squeezed to a width of 900, so 9 stand
    // 100 apart. The row is centred: three nuts are at -104, 0 and 104.
    const float pitch = std::min(104.0f, 900 / static_cast<float>(rules.numberOfHit));
    return {(static_cast<float>(index) - static_cast<float>(rules.numberOfHit - 1) / 2) * pitch, -bedSide / 2 - 112};
}

void Lawn::drawFinds(Painter& p) const {
    const float pitch = nutPlace(1).x - nutPlace(0).x;
    p.roundBox(Rect::centred({0, nutPlace(0).y}, {pitch * static_cast<float>(rules.numberOfHit) + 56, 120}), 56,
               look::paper);
    for (int i = 0; i < rules.numberOfHit; ++i) {
        if (i < rules.count) p.picture("chestnut", nutPlace(i), 0.85f * pitch);
        else p.circle(nutPlace(i), 0.28f * pitch, look::sand);
    }
}

// The chipmunk says whether it is time to look or to tap.
void Lawn::drawCall(Painter& p) const {
    if (!shell.playing() || rules.isFail()) return;
    const Rect bubble = Rect::centred({-70, bedSide / 2 + 140}, {440, 124});
    look::drawSpeechBubble(p, bubble, 56, {bubble.right() + 40, bubble.centre().y - 16}, white);
    // Relies on the order of Phase: the failed phases have returned above, so anything past
    // tapping is completed or leaving, and anything before it is still time to look.
    const std::string call = rules.canClick()                 ? concat("还有 ", rules.numberOfHit - rules.count, " 颗")
                             : rules.phase() > Phase::tapping ? "全找到啦！"
                                                              : "看仔细……";
    p.text(call, bubble.centre(), look::round(look::sectionSize, shell.palette.deep));
}

}  // namespace Tovani::Game::Casual::Duroz100

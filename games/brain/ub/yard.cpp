/*
 * Turns touches into drags on the board's rules and draws the bars as they follow. A press makes a
 * grip for its finger, drags pass the pull to `rules`, and the release drops the bar and may start
 * the roll through the gate. `rules` holds the true positions, while `shown` holds the drawn ones,
 * which update eases towards them. Both use the same bar index, so their order must stay the same.
 */
#include "games/brain/ub/yard.h"

#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/brain/ub/barnyard.h"

namespace Tovani::Game::Brain::UB {

using namespace engine;

namespace {

constexpr float exitSpeed = 1350;

Vec2 axisOf(const Bar& bar) { return bar.isHorizontal() ? Vec2{1, 0} : Vec2{0, 1}; }

}  // namespace

void Yard::awake() {
    object().sized(yardSide, yardSide);
    // Bars start where they belong, so nothing slides in on the first frame.
    for (int bar = 0; bar < std::ssize(rules.listBars()); ++bar) shown.push_back(placeOf(bar));
    cow = object().child("Cow").add<look::Friend>("cow-face", barSize() * 0.8f);
    bursts = object().child("Bursts").add<look::Bursts>(palette);
    laid.mark();
}

float Yard::barSize() const { return yardSide / static_cast<float>(rules.matrixSize); }

Vec2 Yard::centreOf(Index cell) const {
    // The origin is the middle of the board: with six cells a side, cell 0 lies 2.5 cells to the
    // left of it.
    return Vec2{static_cast<float>(cell.x) + 0.5f, static_cast<float>(cell.y) + 0.5f} * barSize() -
           Vec2{yardSide, yardSide} / 2;
}

Vec2 Yard::placeOf(int index) const {
    const Bar& bar = rules.listBars()[index];
    // `pos` is the bar's first cell, so its middle lies (length - 1) / 2 further on: one cell for
    // a length of 3.
    return centreOf(bar.pos) + axisOf(bar) * (barSize() * (bar.dragged + static_cast<float>(bar.length() - 1) / 2));
}

bool Yard::isHeld(int bar) const {
    return std::ranges::any_of(grips, [bar](auto& grip) { return grip.second.bar == bar; });
}

look::Gesture Yard::lesson() const {
    if (!grips.empty() || rules.isSolved()) return {};
    const auto slide = [this](int bar, int cells) {
        return look::Gesture::drag(
            {placeOf(bar), placeOf(bar) + axisOf(rules.listBars()[bar]) * (barSize() * static_cast<float>(cells))});
    };
    if (rules.isWayOutClear()) return slide(rules.redBar(), 2);
    const Index red = rules.listBars()[rules.redBar()].pos;
    for (int i = 0; i < std::ssize(rules.listBars()); ++i) {
        const Bar& bar = rules.listBars()[i];
        // Passes over bars that start no further right than the red one, and those that don't
        // cross its row.
        if (bar.pos.x <= red.x || !bar.holds({bar.pos.x, red.y})) continue;
        // There must be room for the whole bar beyond the red row. A bar of length 3 at y = 2 with
        // red at 3 doesn't fit above when `highest` is 5, but with `lowest` 0 it fits below and
        // slides by -2.
        if (rules.limit(i).highest - red.y >= bar.length()) return slide(i, red.y + 1 - bar.pos.y);
        if (red.y - rules.limit(i).lowest >= bar.length()) return slide(i, red.y - bar.length() - bar.pos.y);
    }
    // No single slide takes a blocking bar out of the row, so there is nothing simple to show.
    return {};
}

void Yard::onPress(const Touch& touch) {
    const Vec2 at = (toLocal(object(), touch.position) + Vec2{yardSide, yardSide} / 2) / barSize();
    const Index cell{static_cast<int>(at.x), static_cast<int>(at.y)};
    for (int bar = 0; bar < std::ssize(shown) && !rules.isSolved(); ++bar)
        if (rules.listBars()[bar].holds(cell) && !isHeld(bar)) {
            grips[touch.finger] = {bar};
            sounds().play("tap", {.volume = 0.5f});
        }
}

void Yard::onDrag(const Touch& touch) {
    const auto found = grips.find(touch.finger);
    if (found == grips.end()) return;
    Grip& grip = found->second;
    const Bar& bar = rules.listBars()[grip.bar];
    // The pull is measured from where the touch began, not from the last event, so a blocked bar
    // meets the finger again when it comes back.
    const float wanted = dot(touch.position - touch.start, axisOf(bar)) / barSize();
    rules.drag(grip.bar, wanted);
    // `bar` refers into `rules`, so this compares the wish with what the clamp allowed: 3.4 wanted
    // and 3 given is blocked.
    const bool blocked = std::fabs(wanted - bar.dragged) > 0.15f;
    // The knock sounds once when the bar gets stuck, not on each event while the finger pushes on.
    if (blocked && !grip.blocked) {
        sounds().play("knock");
        if (bar.isRedBar) rang.mark(), cow->droop();
    }
    grip.blocked = blocked;
}

void Yard::onRelease(const Touch& touch) {
    // Takes in the finger's last position before the drop rounds it.
    onDrag(touch);
    const auto grip = grips.extract(touch.finger);
    if (!grip) return;
    const int bar = grip.mapped().bar;
    if (bar == rules.redBar()) cow->cheerUp();
    if (!rules.drop(bar)) return;
    sounds().play("slide");
    bursts->dust(placeOf(bar) - Vec2{0, barSize() * static_cast<float>(rules.listBars()[bar].sizeV) / 2});
    if (rules.isSolved()) rollOut();
}

void Yard::onCancel(const Touch& touch) {
    const auto grip = grips.extract(touch.finger);
    if (!grip) return;
    // A pull of 0 brings the bar back without a move being recorded.
    rules.drag(grip.mapped().bar, 0);
    if (grip.mapped().bar == rules.redBar()) cow->cheerUp();
}

void Yard::letGo() {
    grips.clear();
    rules.letGo();
    cow->cheerUp();
}

void Yard::undo() {
    if (!rules.Undo()) return;
    // The grips must go too: their pull counts from the old touch start and would shift the bar
    // away from its new cell.
    letGo();
    sounds().play("slide", {.pitch = 0.8f});
}

void Yard::rollOut() {
    grips.clear();
    rang.mark();
    cow->hop();
    sounds().play("cowbell");
    const Vec2 from = shown[rules.redBar()], gate{yardSide / 2, from.y};
    const Vec2 to{std::max(from.x, gate.x + 2 * barSize()), from.y};
    bursts->spark(gate, 110);
    object().child("Cart").at(from).moveTo(to, distance(from, to) / exitSpeed, ease::outQuad);
    // Called as the roll begins, not when the cart has arrived.
    if (onExit) onExit();
}

void Yard::update() {
    // Capped at 1 so that a long frame can't overshoot. At 60 frames a second a loose bar covers
    // about 43% of the rest each frame, while a held one sticks to the finger.
    const float settling = std::min(1.0f, Time::delta * 26);
    for (int bar = 0; bar < std::ssize(shown); ++bar)
        shown[bar] = mix(shown[bar], placeOf(bar), isHeld(bar) ? 1 : settling);
    // Must follow the loop, which would pull the cart back to its cell. The "Cart" object exists
    // by then, as rollOut runs in the same release that solves the board.
    if (rules.isSolved()) shown[rules.redBar()] = object().find("Cart")->position().xy();

    // A dragged crate still holds the cells it came from, so the gate opens only once it has been
    // dropped clear of the row.
    const bool clear = rules.isWayOutClear();
    if (clear && !wasClear) {
        cow->hop();
        rang.mark();
        sounds().play("gate");
    }
    wasClear = clear;
    gateOpen = clamp01(gateOpen + (clear ? 6 : -6) * Time::delta);
    const float front = static_cast<float>(rules.listBars()[rules.redBar()].sizeH) / 2 - 0.46f;
    cow->object().at(shown[rules.redBar()] + Vec2{front, -0.24f} * barSize());
}

void Yard::draw(Painter& p) {
    drawFloor(p, rules.matrixSize, wasClear);
    drawFence(p, rules.matrixSize, ease::outBack(gateOpen));
    for (int i = 0; i < std::ssize(shown); ++i) {
        const Bar& bar = rules.listBars()[i];
        // Each bar lands 0.015 seconds after the one before it; the cart is left out of this and
        // has its full size at once.
        const float landed = look::popSize(laid.since() - 0.015f * static_cast<float>(i));
        // The pictures are drawn at 100 units a cell, and this brings them to the real cell size.
        const float scale = barSize() / 100 * (bar.isRedBar ? 1 : landed);
        p.push(shown[i] + Vec2{0, isHeld(i) ? 6.0f : 0}, 0, {scale, scale});
        if (isHeld(i))
            p.roundBox(Rect::centred({}, Vec2{static_cast<float>(bar.sizeH), static_cast<float>(bar.sizeV)} * 100), 21,
                       white.alpha(0.85f));
        if (bar.isRedBar) drawCart(p, bar.sizeH, shown[i].x, 36 * rang.wobble(0.9f, 26));
        else drawCrate(p, bar, i);
        p.pop();
    }
}

}  // namespace Tovani::Game::Brain::UB

/*
 * Turns the finger into track and draws the result. Touches become places, report() passes each
 * one to the rules, and their answer decides on sounds, sparks and a new line. After a win
 * update() and draw() follow the train along the finished path, which the rules no longer change.
 * Animations are not stored as states but worked out from time stamps.
 */
#include "games/brain/cn/table.h"

#include "engine/scene/ease.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/kit/geometry.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::CN {

using namespace engine;

Table::Table(const look::Palette& palette, const ObjectMap& map)
    : map(map),
      game(map),
      layout{map.size, map.size, 1080 / (2.5f + 0.75f * static_cast<float>(map.size))},
      palette(palette),
      entered(map.size, map.size),
      refused(map.size, map.size) {}

// Fills up to a half width of 492 where it can. Cells 900 wide get a border of 42; the limits are
// 16 and 80.
Rect Table::rug() const { return layout.box().grown(std::clamp(492 - layout.box().w / 2, 16.0f, 80.0f)); }

void Table::awake() {
    object().sized(rug().size());
    bursts = &object().child("Bursts").add<look::Bursts>(palette);
}

// The latest finger to press takes over, and drags of an earlier one are then ignored.
void Table::onPress(const Touch& touch) {
    finger = touch.finger;
    fingerAt = toLocal(object(), touch.position);
    report(fingerAt);
}

/// Every cell on the way counts, however fast the finger is.
void Table::onDrag(const Touch& touch) {
    if (touch.finger != finger) return;
    // The new place becomes the start of the next drag, so the way has no gaps between two events.
    const Vec2 from = std::exchange(fingerAt, toLocal(object(), touch.position));
    if (from == fingerAt) return;
    for (Vec2 step : stepsAlong(from, fingerAt, 16)) report(step);
}

void Table::onRelease(const Touch& touch) {
    if (touch.finger == finger) letGo();
}

void Table::report(Vec2 place) {
    const auto cell = layout.cellAt(place);
    if (!cell) return;
    switch (game.TableUnitPress(*cell)) {
        case GamePlaying::Step::none: return;
        case GamePlaying::Step::outOfTurn:
            // A slow finger reports the same cell many times; without the pause the refusal would
            // sound at each step.
            if (refused[*cell].since() < 0.8f) return;
            refused[*cell].mark();
            sounds().play("drop");
            return;
        case GamePlaying::Step::shortened: sounds().play("SoundRenew", {.volume = 0.6f, .pitch = 0.75f}); break;
        case GamePlaying::Step::extended:
            entered[*cell].mark();
            // The variant climbs from 1 to 8 as the board fills: with 14 cells, 7 of them give 1 +
            // 49 / 14 = 4.
            sounds().play("SoundRenew", {.variant = 1 + 7 * game.length() / game.totalBox});
            if (game.listScipt[*cell].tableNumber == 0) break;
            // The rules have already counted this station, so currentNumber is its own number.
            sounds().play("station", {.variant = game.currentNumber});
            bursts->spark(layout.centre(*cell), layout.cell * 0.55f);
            onStation();
    }
    // Comes before onWin(), so the train has the complete line to ride on.
    layTrack();
    if (!game.isWin()) return;
    won.mark();
    onWin();
}

void Table::layTrack() {
    std::vector<Vec2> middles;
    for (Index cell : game.listArrayScript) middles.push_back(layout.centre(cell));
    line.lay(middles, layout.cell);
}

void Table::ReNew() {
    if (game.isGameOver() || game.length() == 0) return;
    // Longer paths are thinned out to ten bursts or fewer: 14 cells take every second one. This
    // has to run before Reset() clears the list.
    for (int i = game.length() - 1; i >= 0; i -= 1 + game.length() / 10)
        bursts->crumbs(layout.centre(game.listArrayScript[i]), look::sunLight, 4);
    sounds().play("whoosh");
    game.Reset();
    layTrack();
}

// Place of the train in cells from the start, 0 to totalBox - 1, slow at both ends.
float Table::trainAt() const { return ease::inOutSine(won.share(rideSeconds())) * (game.totalBox - 1); }

void Table::update() {
    // A loop, since a long frame may pass several cells. The added 0.1 stays below a whole cell,
    // so the index never goes beyond the last one.
    for (; won.marked() && trainPassed <= trainAt() + 0.1f; ++trainPassed) {
        const Index cell = game.listArrayScript[trainPassed];
        entered[cell].mark();
        if (const int number = game.listScipt[cell].tableNumber) {
            sounds().play("station", {.variant = number});
            bursts->spark(layout.centre(cell), layout.cell * 0.6f);
        }
    }
}

void Table::draw(Painter& p) {
    drawRug(p, rug(), palette);
    // Only a wide border has room for the stitching.
    if (const float border = layout.box().x - rug().x; border > 60)
        p.dashedBox(rug().grown(-border * 0.42f), 28, 9, 26, palette.field);
    const auto cells = game.listScipt.cells();
    for (Index cell : cells) drawCell(p, cell);
    line.draw(p);
    if (game.length() > 1 && !game.isWin()) {
        const Vec2 head = layout.centre(game.listArrayScript.back());
        p.push(head);
        p.circle({0, -layout.cell * 0.04f}, layout.cell * 0.25f, palette.deep);
        p.circle({}, layout.cell * 0.25f, game.isStuck() ? look::berry : palette.pop);
        p.picture(game.isStuck() ? "ui/undo" : "ui/flag", Vec2{}, layout.cell * 0.3f);
        p.pop();
    }
    // After the track, which would otherwise cover the stations it runs through.
    for (Index cell : cells)
        if (game.listScipt[cell].tableNumber > 0) drawNumber(p, cell);
    if (won.marked()) line.drawTrain(p, trainAt(), palette);
}

void Table::drawCell(Painter& p, Index cell) const {
    const TableUnit& unit = game.listScipt[cell];
    const float side = layout.cell;
    // Cells pop up in a wave from one corner: on a 4 × 4 board the last starts 0.09 seconds after
    // the first.
    const float scale = look::popSize(built.since() - 0.015f * (cell.x + cell.y)) - 0.1f * entered[cell].hump(0.18f);
    p.push(layout.centre(cell), 0, {scale, scale});
    if (unit.state == TableUnit::Block) {
        constexpr const char* toys[] = {"evergreen-tree", "house", "deciduous-tree"};
        p.ellipse({0, -side * 0.33f}, {side * 0.36f, side * 0.11f}, palette.shaded());
        // Depends on the cell alone, so the picture stays the same in each frame, and blocked
        // cells side by side get different ones.
        p.picture(toys[(cell.x * 2 + cell.y) % 3], {0, side * 0.03f}, side * 0.84f);
    } else {
        // When the time is up, the cells that were left out blink.
        const float missed = game.timeLeft() > 0 ? 0 : 0.5f + 0.5f * look::sway(12);
        const Rect face = Rect::centred({0, side * 0.02f}, Vec2{0.92f, 0.88f} * side);
        if (unit.state == TableUnit::Select) p.roundBox(face, side * 0.2f, palette.shaded());
        else
            look::lipBox(p, face, side * 0.2f, mix(look::paper, look::sunLight, missed),
                         mix(palette.sky, look::sun, missed), palette.field, side * 0.05f);
    }
    p.pop();
}

void Table::drawNumber(Painter& p, Index cell) const {
    const int number = game.listScipt[cell].tableNumber;
    const bool reached = number <= game.currentNumber, next = number == game.currentNumber + 1;
    const float radius = layout.cell * 0.35f;
    const float scale = 1 + (next ? 0.06f + 0.05f * look::sway(5) : 0.25f * entered[cell].hump(0.25f));
    const float wiggle = 18 * refused[cell].wobble(0.4f, 47);
    p.push(layout.centre(cell) + Vec2{0, radius * 0.12f}, wiggle, {scale, scale});
    if (next && !game.isGameOver())
        for (float lead : {0.0f, 0.5f}) {
            // Two rings half a cycle apart, so one is still fading while the other starts.
            const float wave = look::wrapped(built.since() * 0.7f + lead, 1);
            p.ring({}, radius * (1 + 0.7f * wave), 9, look::sunLip.alpha(1 - wave));
        }
    drawStation(p, radius, number,
                next      ? look::sun
                : reached ? palette.pop
                          : look::valueColor(7 + number % 2),
                next ? look::ink : look::white);
    // The passing train marks the cells anew, which would make the stars grow from nothing again;
    // after a win they keep their full size.
    if (reached)
        p.picture("star", Vec2{0.78f, 0.72f} * radius,
                  radius * 0.75f * (won.marked() ? 1 : ease::inOutQuart(entered[cell].share(0.8f))));
    p.pop();
}

}  // namespace Tovani::Game::Brain::CN

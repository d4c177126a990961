/*
 * Shows and steers the block puzzle: GameManager holds the rules, while this board turns taps and
 * drags into its calls and its events into sound and movement. A drop goes through targetOf to
 * CheckAndSnap, and serve turns the cleared groups into skewers that fly to the panda. update ages
 * those skewers and then advances the rules, but only while the shell is playing. Cells count rows
 * downward and the screen counts upward, so conversions flip the sign of y.
 */
#include "games/casual/match30/field.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/casual/match30/grove.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/board_fit.h"

namespace Tovani::Game::Casual::match30 {

using namespace engine;

namespace {

// The heights add up to 1558, so the box reaches from -395 to 589, with the trays below it and
// headroom above.
constexpr float headroom = 190, boxSide = 984, barHeight = 384, fieldHeight = headroom + boxSide + barHeight;
constexpr Rect box{-boxSide / 2, barHeight - fieldHeight / 2, boxSide, boxSide};
constexpr Vec2 pandaFoot{-300, box.top() - 22};
constexpr float polyominoHolderDefaultScale = 0.7f, rotateSpeed = 6, skewerTime = 1;
constexpr float shakeAmount = 10, shakeDuration = 0.33f;

Vec2 stepOnScreen(Index step) { return Vec2{static_cast<float>(step.x), static_cast<float>(-step.y)} * Field::spacing; }

// The list must not be empty, as the sum is divided by its size.
Vec2 meanOf(const std::vector<Index>& cells) {
    Vec2 sum;
    for (Index cell : cells) sum += stepOnScreen(cell);
    return sum / static_cast<float>(cells.size());
}

}  // namespace

// The offset of 4.5 cells centres a board of ten by ten. Cell {0, 0} lies at (-423, 520), and {4,
// 5} at (-47, 50).
Vec2 Field::placeOf(Index cell) { return box.centre() + Vec2{-4.5f, 4.5f} * spacing + stepOnScreen(cell); }
Vec2 Field::defaultPosition(int slot) { return {static_cast<float>(slot - 1) * 346, box.y - 206}; }

// The order is that of shape(), which targetOf needs: it takes entry 0 as the unit that the target
// cell belongs to.
std::vector<Vec2> Field::unitsOf(const PentominoHolder& piece) {
    const auto shape = piece.shape();
    std::vector<Vec2> units;
    for (Index step : shape) units.push_back(stepOnScreen(step) - meanOf(shape));
    return units;
}

Vec2 Field::sizeOf(const PentominoHolder& piece) {
    Vec2 reach;
    // Width counts the reach to either side, height only the reach below the centre. Two units
    // side by side lie at -47 and 47, which gives 188 by 94.
    for (Vec2 unit : unitsOf(piece)) reach = {std::max(reach.x, std::fabs(unit.x)), std::max(reach.y, -unit.y)};
    return reach * 2 + Vec2{spacing, spacing};
}

void Field::awake() {
    BoardFit(fieldHeight, 0.65f).place(object().sized(1080, fieldHeight), fieldHeight / 2);
    panda = object().child("Panda").at(pandaFoot).add<look::Friend>(shell.spec.friendIcon, 220);
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
    liftsAtPress = false;
    addFirstRunHand(shell, object(), [this] {
        // The hint shows a drag until something has landed, then a tap until something has been
        // turned. Single units are passed over, since turning them shows nothing.
        if (!landedAt.marked()) return look::Gesture::drag({defaultPosition(1), placeOf({4, 5})});
        for (int slot = 0; slot < GameManager::slots && !turnedAt.marked(); ++slot)
            if (const auto& piece = run.pentominoHolderList[slot]; piece && piece->pentominoUnitList.size() > 1)
                return look::Gesture::tap(defaultPosition(slot));
        return look::Gesture{};
    });
}

void Field::startRun() {
    putBack();
    blurred = false;
    // A clearing left over from the last run must be stopped, or it would empty the new board a
    // moment later.
    clearing.stop();
    run = GameManager(dice());
    skewers.clear();
    stuckAt.clear();
    streak = 0;
    panda->cheerUp();
}

void Field::update() {
    // Decay by exp makes the turn independent of the frame rate: 90 degrees shrink to about 4.5 in
    // half a second.
    for (float& degrees : unturned) degrees *= std::exp(-rotateSpeed * Time::delta);
    // Skewers that end in the same frame cause one hop and one sound. This stands before the check
    // for playing, so they still finish after the run has ended.
    if (std::erase_if(skewers, [](const Skewer& skewer) { return skewer.since.since() >= skewerTime; })) {
        if (!stuckAt.marked()) panda->hop();
        sounds().play("munch");
    }
    if (!shell.playing()) return;
    switch (run.advance(Time::delta)) {
        case GameManager::Event::BarHasBeenRefilled:
            for (int slot = 0; slot < GameManager::slots; ++slot) arrive(slot);
            unturned = {};
            findMisfits();
            sounds().play("pop");
            break;
        case GameManager::Event::nothingFits:
            stuckAt.mark();
            panda->droop();
            shell.holdEnd([this] { GameOver(); });
            break;
        case GameManager::Event::GameOver: GameOver(); break;
        case GameManager::Event::none: break;
    }
}

// Keeps the dimmed look of pieces in step with the board; it has to run after each refill and each
// landing. Turning a piece needs no new check, as all four turns are tried.
void Field::findMisfits() {
    for (int slot = 0; slot < GameManager::slots; ++slot)
        misfit[slot] = run.pentominoHolderList[slot] && !run.fitsSomehow(*run.pentominoHolderList[slot]);
}

void Field::GameOver() {
    putBack();
    sounds().play("fail");
    object().shake(shakeAmount, shakeDuration);
    shell.endRun({.reason = "团子放不下了", .delay = 0.8f});
    // The handle is kept so that startRun can cancel the clearing.
    clearing = after(1, [this] { run.ClearAll(); });
}

// --- the finger ---

std::optional<Carrier::Taken> Field::pieceAt(Vec2 finger) {
    std::optional<Taken> found;
    // The limit shrinks to the best distance so far, so the nearest unit of any tray wins, and a
    // finger 94 or more away from all takes nothing.
    float nearest = spacing;
    for (int slot = 0; slot < GameManager::slots; ++slot) {
        const auto& piece = run.pentominoHolderList[slot];
        if (!piece) continue;
        const Pose rest{defaultPosition(slot), polyominoHolderDefaultScale};
        for (Vec2 unit : unitsOf(*piece))
            if (const float away = distance(finger, rest.middle + unit * rest.scale); away < nearest) {
                nearest = away;
                found = Taken{slot, rest, sizeOf(*piece)};
            }
    }
    return found;
}

void Field::tapped(int slot) {
    run.pentominoHolderList[slot]->RotatePentominoHolder();
    // The shape has turned at once; the look catches up from here. Adding instead of setting lets
    // quick taps pile up smoothly.
    unturned[slot] += 90;
    turnedAt.mark();
    sounds().play("flick");
}

std::optional<Index> Field::targetOf(int slot, Vec2 middle) const {
    const PentominoHolder& piece = *run.pentominoHolderList[slot];
    // Works out the first unit's cell as fractions. With that unit at (-47, 50) the result is (4,
    // -5), and the flipped sign makes it column 4, row 5.
    const Vec2 cells = (middle + unitsOf(piece)[0] - placeOf({0, 0})) / spacing;
    const auto first = run.nearestGrid(cells.x, -cells.y);
    return first && run.fits(piece, *first) ? first : std::nullopt;
}

bool Field::drop(int slot, Vec2 middle) {
    const auto first = targetOf(slot, middle);
    if (!first) return false;
    // The cells must be read before CheckAndSnap, which empties the slot.
    landed = covered(*first, run.pentominoHolderList[slot]->shape());
    landedAt.mark();
    // The result can be dereferenced because targetOf has already found that the piece fits there.
    serve(*run.CheckAndSnap(slot, *first));
    sounds().play("tick");
    findMisfits();
    return true;
}

void Field::serve(std::vector<GameManager::Group> groups) {
    streak = groups.empty() ? 0 : streak + 1;
    // The largest y is the lowest row, so the dust rises under the piece. A landing without a
    // clearing also ends the streak.
    if (groups.empty()) return bursts->dust(placeOf(std::ranges::max(landed, {}, &Index::y)) - Vec2{0, 40});
    // The exchange stores the new score and yields the old one, so the points are what this
    // landing earned.
    const auto points = run.score - std::exchange(shell.user().score, run.score);
    Vec2 middle;
    for (size_t i = 0; i < groups.size(); ++i) {
        const Vec2 own = placeOf({0, 0}) + meanOf(groups[i].cells);
        middle = {std::clamp(own.x, -280.0f, 280.0f), i == 0 ? own.y + 40 : middle.y + 110};  // one above the other
        bursts->spark(own, 110);
        bursts->crumbs(own, colorOf(groups[i].color), 5);
        // The group is moved away last, since its cells and colour are still read above.
        skewers.push_back({std::move(groups[i]), middle});
    }
    look::shoutOut(object(), middle + Vec2{0, 130}, "+" + std::to_string(points), shell.palette, points > 5 ? 120 : 96);
    clearedAt.mark();
    sounds().play("getPoint", {.variant = streak});
}

// --- looks ---

void Field::draw(Painter& p) {
    drawLantern(p, {212, box.top() + 118}, 900, 0, clearedAt.left(0.8f));
    drawLantern(p, {330, box.top() + 84}, 940, 1, clearedAt.left(0.8f));
    drawBoard(p);
    for (int slot = 0; slot < GameManager::slots; ++slot)
        drawLacquer(p, Rect::centred(defaultPosition(slot), {336, 340}), 7);
    for (int slot = 0; slot < GameManager::slots; ++slot)
        if (slot != held()) drawPiece(p, slot);
    // Skewers pass over resting pieces, and the held piece is drawn over everything.
    for (const Skewer& skewer : skewers) drawSkewer(p, skewer);
    if (held() >= 0) drawPiece(p, held());
}

void Field::drawBoard(Painter& p) const {
    constexpr Color gridDefaultColor = rgb(0x45223A);
    drawLacquer(p, box, 16);
    const auto cells = run.gridUnitList.cells();
    if (blurred) {
        for (Index cell : cells)
            if (const GridUnit color = run.gridUnitList[cell])
                p.glow(placeOf(cell), {spacing, spacing}, colorOf(*color));
        return;
    }
    for (Index cell : cells)
        if (!run.gridUnitList[cell]) p.roundBox(Rect::centred(placeOf(cell), {84, 84}), 22, gridDefaultColor);
    if (const auto first = hovering() ? targetOf(held(), *hovering()) : std::nullopt) {
        const PentominoHolder& piece = *run.pentominoHolderList[held()];
        // The iterator walks along with covered(), as both follow the order of the piece's units.
        auto unit = piece.pentominoUnitList.begin();
        for (Index cell : covered(*first, piece.shape()))
            p.roundBox(Rect::centred(placeOf(cell), {90, 90}), 22, colorOf(unit++->pentominoUnitColor).alpha(0.55f));
    }
    // Only cells of the latest landing swell, by up to 18 percent; those cleared at once are empty
    // and skipped.
    const float bounce = 0.18f * landedAt.hump(0.2f);
    for (Index cell : cells)
        if (const GridUnit color = run.gridUnitList[cell])
            drawRiceBall(p, placeOf(cell), *color, spacing * (1 + (std::ranges::count(landed, cell) ? bounce : 0)));
}

void Field::drawPiece(Painter& p, int slot) const {
    const auto& piece = run.pentominoHolderList[slot];
    if (!piece) return;
    auto [middle, scale] = pose(slot, {defaultPosition(slot), polyominoHolderDefaultScale});
    middle.x += 18 * stuckAt.wobble(1.2f, 26);
    std::vector<Vec2> units = unitsOf(*piece);
    // Turns the units back by the degrees still to go, so a fresh tap starts from the old look.
    for (Vec2& unit : units) unit = unit.rotated(-unturned[slot]);
    p.push(middle, 0, {scale, scale});
    p.pushTint(misfit[slot] ? rgb(0x8F7C96) : white);
    // Neighbours are 94 apart and diagonals about 133, so the limit of 103.4 joins only true
    // neighbours. Lines come first to lie under the balls.
    for (size_t i = 0; i < units.size(); ++i)  // sticks hold a piece together
        for (size_t j = 0; j < i; ++j)
            if (distance(units[i], units[j]) < spacing * 1.1f) p.line(units[i], units[j], 16, rgb(0xD9B36C));
    for (size_t i = 0; i < units.size(); ++i)
        drawRiceBall(p, units[i], piece->pentominoUnitList[i].pentominoUnitColor, spacing);
    p.popTint();
    p.pop();
}

// The balls hop onto the stick one after the other; then it flies to the panda.
void Field::drawSkewer(Painter& p, const Skewer& skewer) const {
    // The flight takes the last 42 percent of the time, after all balls have settled.
    const float t = skewer.since.share(skewerTime), flown = ease::inOutQuad(clamp01((t - 0.58f) / 0.42f));
    const auto& [color, cells] = skewer.group;
    // Four balls keep the step of 80; ten get 46, so the row is never longer than 460.
    const float count = static_cast<float>(cells.size()), step = std::min(80.0f, 460 / count), half = step * count / 2;
    const Vec2 along = Vec2{1, 0}.rotated(14 + 30 * flown);
    const float scale = 1 - 0.7f * flown;
    p.push(mix(skewer.middle, pandaFoot + Vec2{30, 30}, flown), 0, {scale, scale});
    p.glow({}, {half + 130, 130}, look::sunLight.alpha(0.5f * clamp01(t * 5)));
    const Vec2 handle = along * -(half + 80);
    p.line(handle, mix(handle, along * (half + 50), ease::outCubic(clamp01(t * 5))), 14, rgb(0xF2D595));
    for (size_t i = 0; i < cells.size(); ++i) {
        // Starts are staggered within the first fifth. Of four balls the first hops from 0.025 to
        // 0.285 and the last from 0.175 to 0.435, before the flight begins at 0.58.
        const float place = static_cast<float>(i) + 0.5f, hop = clamp01((t - 0.2f * place / count) / 0.26f);
        // The origin is the skewer's middle, so the cell's place is made relative to it.
        const Vec2 at = mix(placeOf(cells[i]) - skewer.middle, along * (place * step - half), ease::inOutQuad(hop));
        drawRiceBall(p, at + Vec2{0, 90 * std::sin(hop * pi)}, color, spacing * (1 + 0.15f * hop));
    }
    p.pop();
}

}  // namespace Tovani::Game::Casual::match30

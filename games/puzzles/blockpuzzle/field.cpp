/*
 * Runs a game on the screen: it places the cells, turns drags into moves and shows what they
 * cause. A touch goes through pieceAt to pick a slot, then drop asks targetOf for an anchor cell
 * and hands it to play. The resulting lastMove drives the sounds, the particles, the tumbling
 * blocks and much of the drawing. Each frame, update clears finished tumbles, moves the
 * walkthrough and the timer on, and checks for the end of the game. A new game must come in
 * through show, which resets all that belongs to the old one.
 */
#include "games/puzzles/blockpuzzle/field.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/board_fit.h"

namespace Tovani::Game::BlockPuzzle {

using namespace engine;

namespace {

// Cleared cells start to tumble one cellTime apart; undo waits at least snapshotDelay after a
// move.
constexpr float cellTime = 1.0f / 60, snapshotDelay = 0.2f, bannerTime = 2;

// The first text goes on the banner, the second to the shell as the reason for the end.
struct Farewell {
    const char *txtGameOverReason, *said;
};
Farewell farewellOf(GameOverReason reason) {
    if (reason == GameOverReason::bomb) return {"Bomb counter was over!", "炸弹爆炸了"};
    if (reason == GameOverReason::time) return {"Time bar was over!", "时间用完了"};
    return {"No Space to fit any block!", "积木放不下了"};
}

// The banner destroys itself once it has shrunk again, so callers needn't keep it.
void showBanner(Object& parent, Vec2 at, const char* text) {
    Object& banner = parent.child("Banner").ordered(5).at(at).sized(940, 150).scaled(0.01f);
    banner.add<look::Drawing>([](Painter& p, Rect box) {
        look::floatShadow(p, box, 60);
        look::lipBox(p, box, 60, white, look::paper, look::sand, 12);
    });
    look::label(banner, {470, 75}, text, look::round(look::sectionSize, look::berry), 860);
    banner.scaleTo(1, 0.7f).ease(ease::outExpo);
    banner.scaleTo(0.01f, 0.7f).ease(ease::outExpo).delay(bannerTime).then([&banner] { banner.destroy(); });
}

}  // namespace

// --- places ---

float Field::spacing() const { return help ? 140 : play.board.hexagonal ? 101 : 92; }

// Rows grow downwards while y grows upwards, hence the minus. On a hexagonal board a step {0, 1}
// becomes {-0.5, -0.866} and {1, 1} becomes {0.5, -0.866}; both have a length of about 1, so
// neighbours in all three line directions are equally far apart.
Vec2 Field::stepOf(Index step) const {
    const float column = static_cast<float>(step.x), row = static_cast<float>(step.y);
    return (play.board.hexagonal ? Vec2{column - row / 2, -0.866f * row} : Vec2{column, -row}) * spacing();
}

// Cell {0, 0} and the last cell of BlockList are opposite corners, so moving back by half the step
// between them centres the board. With {8, 8} last and a spacing of 92, cell {0, 0} lies 368 left
// of and above the rug's centre.
Vec2 Field::placeOf(Index cell) const {
    return layout::rug.centre() + stepOf(cell) - stepOf(play.board.BlockList.back()) / 2;
}

Vec2 Field::slotPlace(int slot) { return {static_cast<float>(slot - 1) * 340, layout::rug.y - 216}; }

Rect Field::boundsOf(const Block& shape) const {
    Vec2 low, high;
    for (Index cell : shape.objectBlocksids) {
        const Vec2 at = stepOf(cell);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    // The steps lead to cell centres; half a cell on every side takes in the outlines.
    return Rect{low.x, low.y, high.x - low.x, high.y - low.y}.grown(spacing() / 2);
}

// Small shapes lie larger on their cushions than the longest can.
Carrier::Pose Field::restOf(int slot) const {
    const Rect bounds = boundsOf(*play.tray.blockContainer[slot]);
    // The tightest of three limits wins. At a spacing of 92 a row of five is 460 wide: 70 / 92 is
    // 0.76 but 280 / 460 is 0.61, so the width decides.
    return {slotPlace(slot), std::min({70 / spacing(), 280 / bounds.w, 264 / bounds.h})};
}

// --- a game ---

void Field::awake() {
    // Nothing is on offer until show brings a game; empty slots are neither drawn nor taken.
    play.tray.blockContainer = {};
    BoardFit(layout::height, 0.75f).place(object().sized(1080, layout::height), layout::height / 2);
    teddy = object().child("Teddy").at(-378, layout::rug.top() - 6).add<look::Friend>(shell.spec.friendIcon, 230);
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
    btnUndo = look::iconButton(
                  object(), {976, 84}, "ui/undo", [this] { OnUndoButtonPressed(); }, 112, "撤销", white)
                  .object();
    object().child("Help").ordered(9).add<look::Hand>([this] {
        // The hand rests while a shape is held and between the steps that can be played.
        if (!help || help->usableSlot() < 0 || held() >= 0 || !shell.playing()) return look::Gesture{};
        return look::Gesture::drag({slotPlace(help->usableSlot()), placeOf({2, 2})}, 1.6f);
    });
    addFirstRunHand(shell, object(), [this] {
        return help || play.tray.count() == 0 ? look::Gesture{} : look::Gesture::drag({slotPlace(1), placeOf({5, 5})});
    });
}

void Field::show(GamePlay game) {
    // A held shape is known by its slot in the old tray, so it goes back before the game is
    // replaced.
    putBack();
    play = std::move(game);
    help.reset();
    tumbling.clear();
    lastMove = {};
    endedAt.clear();
    boxed = 0;
    teddy->cheerUp();
    slideTray(0, 75);
}

void Field::beginHelp() {
    show(GamePlay::help(dice()));
    // Comes after show, which drops any earlier help. The tray then slides in again, because its
    // shapes and the misfits now follow the walkthrough.
    help.emplace().PlaceObject(play.tray);
    slideTray(0, 75);
}

void Field::update() {
    const auto arrived = std::erase_if(
        tumbling, [](const Tumbling& block) { return block.since.since() >= block.delay + layout::tumbleTime; });
    // Blocks can land every sixtieth of a second; the clatter keeps a gap of 0.06 s, while boxed
    // still counts each block.
    if (arrived > 0 && boxedAt.since() > 0.06f) {
        sounds().play("clatter", {.variant = boxed % 4});
        boxedAt.mark();
    }
    boxed += static_cast<int>(arrived);
    if (arrived > 0 && tumbling.empty() && !endedAt.marked()) teddy->hop();
    // Stands before the check for playing, so that the button is kept up to date after the run as
    // well.
    btnUndo->setActive(data.canUndo(play));
    if (!shell.playing()) return;
    // True just in the frame when a praise step ends: then either the column begins with a new
    // tray, or the walkthrough is over.
    if (help && help->advance(Time::delta)) {
        if (help->step == ClassicHelp_Gameplay::Step::helpComplete) return helpComplete();
        help->PlaceObject(play.tray);
        slideTray(0, 75);
    }
    runTimer();
    if (play.over != GameOverReason::none) OnGameOver();
}

void Field::runTimer() {
    if (isGamePaused) return;
    const float before = std::ceil(play.Timer.untilEmpty());
    play.advance(Time::delta);
    // Sounds when the rounded-up rest drops: 5.1 to 4.9 goes from 6 to 5 and is heard, 6.1 to 5.9
    // starts from 7 and is not.
    if (before <= 6 && std::ceil(play.Timer.untilEmpty()) < before) sounds().play("count");
}

void Field::OnGameOver() {
    putBack();
    // A finished game can't be undone or resumed.
    data.ResetGameData();
    endedAt.mark();
    teddy->droop();
    object().shake(10, 0.3f);
    sounds().play(lastMove.exploded ? "burst" : "fail");
    const Farewell farewell = farewellOf(play.over);
    // An explosion less than 190 above or below the rug's centre would lie under the banner, which
    // then moves up by 360.
    const bool blastInTheWay =
        lastMove.exploded && std::fabs(placeOf(*lastMove.exploded).y - layout::rug.centre().y) < 190;
    showBanner(object(), layout::rug.centre() + Vec2{0, blastInTheWay ? 360.0f : 0}, farewell.txtGameOverReason);
    shell.endRun({.reason = farewell.said, .delay = bannerTime + 0.4f});
}

void Field::slideTray(int firstSlot, float from) {
    // Assigning the whole slot also clears its misfit flag, so findMisfits has to follow.
    for (int slot = firstSlot; slot < BlockTrayManager::slots; ++slot)
        slots[slot] = {.slidesFrom = from, .slid = look::Stamp::now()};
    findMisfits();
}

void Field::findMisfits() {
    for (int slot = 0; slot < BlockTrayManager::slots; ++slot) {
        const Block* shape = play.tray.blockContainer[slot];
        // In the walkthrough every shape but the usable one counts as a misfit, whether it would
        // fit or not.
        slots[slot].misfit = shape && (help ? slot != help->usableSlot() : !play.board.fitsAnywhere(*shape));
    }
}

// --- the finger ---

std::optional<Carrier::Taken> Field::pieceAt(Vec2 finger) {
    // Any touch that gets here starts the clock, even one that misses the shapes.
    isGamePaused = false;
    for (int slot = 0; slot < BlockTrayManager::slots; ++slot) {
        const Block* shape = play.tray.blockContainer[slot];
        if (!shape || (help && slot != help->usableSlot())) continue;
        // Grown by 10 on each side, a cushion is 340 wide, just the distance between slots: the
        // touch areas meet without overlapping.
        if (Rect::centred(slotPlace(slot), layout::cushion).grown(10).contains(finger))
            return Taken{slot, restOf(slot), boundsOf(*shape).size()};
    }
    return {};
}

std::optional<Index> Field::targetOf(int slot, Vec2 middle) const {
    const Block& shape = *play.tray.blockContainer[slot];
    // The finger carries the middle of the shape, but a move is told by its anchor cell, so the
    // offset between them comes off.
    const Vec2 anchor = middle - boundsOf(shape).centre();
    const auto away = [&](Index cell) { return distance(placeOf(cell), anchor); };
    // The walkthrough also takes a shape from a finger that has gone all the way to the line, as its hand does.
    if (help) {
        const Vec2 off = anchor - placeOf(help->target());
        // With a spacing of 140 and a shape one cell high, the anchor may be up to 210 to either
        // side, 140 below the target or 290 above it.
        const bool near = std::fabs(off.x) < 1.5f * spacing() && off.y > -spacing() &&
                          off.y < boundsOf(shape).h / 2 + clearance + spacing();
        return near ? std::optional(help->target()) : std::nullopt;
    }
    const Index cell = std::ranges::min(play.board.BlockList, {}, away);
    // Just the nearest cell is tried. If the shape doesn't fit there, or the cell is more than
    // three quarters of a spacing away, there is no target.
    if (away(cell) > 0.75f * spacing() || !play.board.CheckForEmptyBlocks(shape, cell)) return {};
    return cell;
}

bool Field::drop(int slot, Vec2 middle) {
    const auto anchor = targetOf(slot, middle);
    // Has to be read before the move, which may refill the tray.
    const bool wasLast = play.tray.count() == 1;
    auto move = anchor ? play.PlaceObject(slot, *anchor) : std::nullopt;
    if (!move) return false;
    lastMove = std::move(*move);
    movedAt.mark();
    if (help) {
        help->OnLineComplete();
        help->PlaceObject(play.tray);
    } else {
        shell.user().score = play.score;
        shell.save();
        // Called after every move outside the walkthrough, so that undo has the position before
        // it.
        data.SaveBoardData(play);
    }
    // A full tray after a move means that it was refilled. After the last shape all three slide in
    // a little; otherwise the shapes from the used slot on have moved up one place, and start 340
    // to the right, where they were. With slot 1 used, slots 1 and 2 slide and slot 0 stays.
    if (play.tray.count() == BlockTrayManager::slots) slideTray(wasLast ? 0 : slot, wasLast ? 75 : 340);
    // Needed even when nothing slid, since the board has changed under the shapes that are left.
    findMisfits();
    celebrate();
    return true;
}

void Field::celebrate() {
    sounds().play("place");
    if (!lastMove.newBombs.empty()) sounds().play("fuse");
    for (Index cell : lastMove.defused) bursts->spark(placeOf(cell), 70);
    if (lastMove.exploded) bursts->crumbs(placeOf(*lastMove.exploded), look::sun, 24);
    // The highest y is the lowest row, so the dust rises under the shape.
    if (lastMove.lines == 0)
        return bursts->dust(placeOf(std::ranges::max(lastMove.placed, {}, &Index::y)) - Vec2{0, 40});
    float delay = 0;
    // The delay grows before it is stored: the first cell waits 1/60 s, the ninth 9/60 s.
    for (const auto& [cell, color] : lastMove.cleared) tumbling.push_back({placeOf(cell), color, delay += cellTime});
    clearedAt.mark();
    const Vec2 at = placeOf(lastMove.placed[0]), words{std::clamp(at.x, -280.0f, 280.0f), at.y + 60};
    bursts->spark(at, 130);
    if (lastMove.points > 0 && !help)
        look::shoutOut(object(), words, concat("+", lastMove.points), shell.palette, lastMove.lines > 1 ? 132 : 100);
    constexpr const char* tunes[]{"single-line", "double-line", "multi-line"};
    // Lines are at least 1 here, as none has returned above; 1, 2 and 3 or more give the indexes
    // 0, 1 and 2.
    sounds().play(tunes[std::min(lastMove.lines, 3) - 1], {.variant = dice().range(0, 3)});
}

void Field::OnUndoButtonPressed() {
    // Undo waits until the last cleared block has set off: 18 blocks take 0.3 s, while for 9 the
    // 0.2 s minimum is longer.
    const float resolving = std::max(snapshotDelay, cellTime * static_cast<float>(lastMove.cleared.size()));
    if (!shell.playing() || !data.canUndo(play) || movedAt.since() < resolving) return;
    putBack();
    data.ProcessUndo(play);
    // The tumbling blocks and the last move belong to the position that was just taken back.
    tumbling.clear();
    lastMove = {};
    slideTray(0, 75);
    sounds().play("whoosh");
}

}  // namespace Tovani::Game::BlockPuzzle

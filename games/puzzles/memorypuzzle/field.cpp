/*
 * Plays the memory game on a mat of tiles: lays out a level, passes taps to GameManager, animates
 * what comes back and reports the finished run. The rules live in board; each frame update
 * advances it and hands its events to show, which starts motions, sounds and the monkey's
 * reactions. The drawing code reads the board for what a tile is and motions, by the same tile
 * number, for how far its animation has got. layOut renews both together, along with the measures
 * in layout that drawing and touch share.
 */
#include "games/puzzles/memorypuzzle/field.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/puzzles/memorypuzzle/beach.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/gameframework/value_text.h"
#include "platform/kit/painted_world.h"
#include "platform/look/live_label.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::MemoryPuzzle {

using namespace engine;

namespace {

constexpr float padding = 44, spacing = 18, headroom = 250, footroom = 116;
// Seconds; the last two count from the match. leaveAt has to lie between clapAt and
// GameManager::removeTime, because drawLeaving divides by both gaps.
constexpr float flipTime = 0.2f, clapAt = 0.32f, leaveAt = 0.52f;

std::string twoDecimals(float seconds) { return Decimal(seconds).toFixed(2); }

}  // namespace

void Field::awake() {
    object().stretched();
    // The painter reads layout on each call, so the shore follows whatever layOut last worked out.
    addPaintedWorld(shell, [this](Painter& p, Rect screen) {
        drawBeach(p, screen, layout.shore, shell.palette);
    }).setSiblingIndex(0);
    // The monkey has to exist before layOut runs, which moves it to the mat's top edge.
    monkey = object().child("Monkey").add<look::Friend>(shell.spec.friendIcon, 220);
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
    index = std::max(0, shell.user().level);
    shell.user().set("time", 0);
    layOut();
    addFirstRunHand(shell, object(), [this] {
        const auto& tiles = board.tiles;
        // Before the first flip the hand points at the first tile that can turn, and with one
        // lying open at its twin. That needs canFlip to refuse the open tile itself. With none
        // open after the start, or once a pair is collected, it shows nothing.
        const bool begun = board.timer || std::ranges::any_of(tiles, &MemoryTile::imageVisible);
        if ((begun && !board.flippedTile) || !collected.empty()) return look::Gesture{};
        const auto next = std::ranges::find_if(tiles, [&](const MemoryTile& tile) {  // the first pair is given away
            return tile.canFlip() && (!begun || tile.image == tiles[static_cast<size_t>(*board.flippedTile)].image);
        });
        if (next == tiles.end()) return look::Gesture{};
        return look::Gesture::tap(placeOf(static_cast<int>(next - tiles.begin())));
    });
}

// Square tiles, as large as the width allows and the height holds.
void Field::layOut() {
    board = GameManager(levelAt(index), dice());
    motions.assign(board.tiles.size(), {});
    collected.clear();
    streak = 0;
    const float top = stage().screen().y / 2 - look::Hud::below() - headroom;
    const float bottom = stage().bottomInset + footroom - stage().screen().y / 2;
    // Each cell holds a tile and one spacing, so the last spacing is already part of the padding:
    // the rim is 88 - 18 = 70. Four columns could then be 914 / 4 = 228.5 wide, unless the rows
    // allow less.
    const float columns = static_cast<float>(board.x), rows = static_cast<float>(board.y), rim = 2 * padding - spacing;
    layout.grid = {board.x, board.y, std::min((984 - rim) / columns, (top - bottom - rim) / rows)};
    layout.side = layout.grid.cell - spacing;
    layout.mat = Rect::centred({0, (top + bottom) / 2}, {984, rows * layout.grid.cell + rim});
    layout.shore = layout.mat.top() + 130;
    layout.basket = {-160, layout.mat.top() + 4};
    monkey->object().at(-366, layout.mat.top() - 16);
}

// Tiles are numbered row by row: on a board 4 wide, tile 5 is column 1 of row 1. onPress does the
// reverse and must keep the same order.
Vec2 Field::placeOf(int tile) const {
    return layout.mat.centre() + layout.grid.centre({tile % board.x, tile / board.x});
}

// --- the shell ---

std::string Field::levelLabel() const { return concat("LEVEL ", index + 1); }

void Field::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    const auto next = [this] { return concat("- Level ", std::max(0, shell.user().level) + 1, " -"); };
    panel.space(72).add<look::LiveLabel>(next,
                                         look::round(look::sectionSize, look::ink2));  // the account may know more
    // The start panel has named the level, so startRun skips its own panel once and clears this
    // mark.
    announced = true;
}

look::Readings Field::readings() const {
    const double best = shell.user()["best_time"].toDouble();
    // Each pair left stands for two tiles: 5 pairs on a 4 by 4 board give 1 - 10 / 16 = 0.375.
    return {.score = twoDecimals(board.time),
            .best = best > 0 ? "最快 " + valueText(Unit::seconds, best) : "",
            .progress = 1 - 2 * static_cast<float>(board.pairsLeft) / static_cast<float>(board.x * board.y)};
}

void Field::startRun() {
    // Must be read before the next line empties again. A set value means a level is being
    // replayed, which brings no level panel and no step forward in done.
    useLevels = !again;
    index = std::exchange(again, {}).value_or(std::max(0, shell.user().level));
    shell.user().set("time", 0);
    layOut();
    if (useLevels && !std::exchange(announced, false)) openLevelUI();
}

void Field::onRunLeft(Leaving why) {
    // Leaving a replay for another replay keeps its level; otherwise startRun goes by the user's
    // level.
    if (why == Leaving::forReplay && !useLevels) again = index;
}

void Field::openLevelUI() {
    // update does not advance the board while this is set, so its time stands still until the
    // panel is closed.
    waitsForStart = true;
    auto& p = look::Panel::onto(shell.canvas(), shell.palette);
    p.medal(levelAt(index).images.front()).title(levelLabel()).text(concat("找出 ", board.pairsLeft, " 对"));
    p.go("ui/play", "开始", [this, &p] {
        p.close();
        waitsForStart = false;
    });
    p.onBackKey([this] { shell.goHome(); }).open();
}

void Field::done() {
    shell.user().set("time", Decimal(board.time));
    // The level only moves forward: finishing index 4 raises 4 to 5, but leaves a user already at
    // 5 alone.
    if (useLevels && shell.user().level <= index) {
        shell.user().level = index + 1;
        shell.record().registerSoon();  // reports don't carry it
    }
    shell.endRun({
        .outcome = Outcome::passed,
        .title = levelLabel(),
        .figure = "TIME:" + twoDecimals(board.time),
        .more =
            [this](look::Panel& result) {
                if (shell.user().action > 0) result.note("sports-medal", "新纪录", true);
            },
        .nextText = "NEXT LEVEL",
        .replay =
            [this] {
                // Set before startRun, which would otherwise take the level that was just
                // unlocked.
                again = index;
                shell.startRun(Start::replay);
            },
        .delay = 0.4f,
    });
}

// --- play ---

void Field::onPress(const Touch& touch) {
    if (!shell.playing()) return;
    const auto cell = layout.grid.cellAt(toLocal(object(), touch.position) - layout.mat.centre());
    if (!cell) return;
    const int tile = cell->y * board.x + cell->x;
    // The grid may have more cells than there are tiles, so the range is tested before flip uses
    // the number.
    if (tile >= std::ssize(board.tiles) || !board.flip(tile)) return;
    motions[tile].turned.mark();
    sounds().play("turn");
}

void Field::update() {
    monkey->face = peekedAt.since() < 1.3f ? Picture("speak-no-evil-monkey") : Picture(shell.spec.friendIcon);
    if (!shell.playing() || waitsForStart) return;
    for (const auto& event : board.advance(Time::delta)) show(event);
}

void Field::show(const GameManager::Event& event) {
    using Event = GameManager::Event;
    switch (event.kind) {
        case Event::placed:
            motions[event.tile1].placed.mark();
            // Only tiles in the first column sound, which gives one sound per row.
            if (event.tile1 % board.x == 0) sounds().play("turn");
            break;
        case Event::matched:
            clap(event.tile1, event.tile2);
            if (board.pairsLeft > 0) break;
            // Gives the board a whole removeTime in one go, so the events due after the last match
            // pass through show at once.
            shell.holdEnd([this] {
                for (const auto& last : board.advance(GameManager::removeTime)) show(last);
            });
            break;
        case Event::mismatched:
            for (int tile : {event.tile1, event.tile2}) motions[tile].turned.mark();
            streak = 0;
            look::refuse(monkey->object());
            sounds().play("miss");
            break;
        case Event::removed:
            collected.push_back(board.tiles[event.tile1].image);
            collectedAt.mark();
            monkey->hop();
            sounds().play("drop");
            break;
        case Event::done: done(); break;
    }
}

void Field::clap(int tile1, int tile2) {
    // tile1 becomes the left one, which gets side -1 below, so the two do not cross on their way
    // together.
    if (placeOf(tile1).x > placeOf(tile2).x) std::swap(tile1, tile2);
    Vec2 meeting = (placeOf(tile1) + placeOf(tile2)) / 2;
    // Each tile reaches one full side out from the meeting point, so at a side of 200 the point is
    // held within 300 of the middle and neither passes 500.
    meeting.x = std::clamp(meeting.x, layout.side - 500, 500 - layout.side);
    for (int tile : {tile1, tile2})
        motions[tile] = {.matched = look::Stamp::now(), .meeting = meeting, .side = tile == tile1 ? -1.0f : 1.0f};
    // The streak is taken at the match and not at the clap, so a mismatch in between does not
    // change the sound. The variant rises from 0 and stays at 5 from the sixth match in a row.
    after(clapAt, [this, meeting, inARow = streak++] {
        peekedAt.mark();
        bursts->spark(meeting, layout.side);
        sounds().play("clap", {.variant = std::min(inARow, 5)});
    });
}

// --- looks ---

void Field::draw(Painter& p) {
    p.picture("palm-tree", Vec2{440, layout.mat.top() + 150}, 330, white, 1.5f * look::sway(0.7f));
    drawMat(p, layout.mat, shell.palette);
    drawBasket(p);
    const Rect sign = Rect::centred({150, layout.mat.top() + 50}, {290, 72});
    p.roundBox(sign, 36, white.alpha(0.9f));
    p.text(levelLabel(), sign.centre(), look::round(look::bodySize, shell.palette.deep));
    // Tiles at rest are drawn first, so the pairs that leave pass over them.
    for (int tile = 0; tile < std::ssize(board.tiles); ++tile) drawLying(p, tile);
    for (int tile = 0; tile < std::ssize(board.tiles); ++tile)
        if (motions[tile].matched.since() < GameManager::removeTime) drawLeaving(p, tile);
}

void Field::drawBasket(Painter& p) const {
    const float bump = 0.14f * collectedAt.hump(0.22f);
    p.push(layout.basket, 0, {1 + bump, 1 - bump});
    // Only the last five pictures are drawn. Their places come from their index, so the ones
    // already in the bowl stay put when another arrives, and the coconut drawn afterwards covers
    // their lower part.
    for (int i = std::max(0, static_cast<int>(collected.size()) - 5); i < std::ssize(collected); ++i)
        p.picture(collected[i], Vec2{look::scatter(i, 110) - 55, 100 + look::scatter(i, 22, 1)}, 76, white,
                  look::scatter(i, 30, 2) - 15);
    p.picture("half-coconut", Vec2{0, 44}, 104);
    p.pop();
}

void Field::drawLying(Painter& p, int tile) const {
    const MemoryTile& state = board.tiles[tile];
    const Motion& motion = motions[tile];
    const float side = layout.side;
    if (!state.placed || state.removeTile)
        return p.roundBox(Rect::centred(placeOf(tile), Vec2{side, side} * 0.92f), side * 0.2f,
                          shell.palette.main.alpha(0.12f));
    const float turn = motion.turned.share(flipTime);
    // The tile swells by a tenth halfway through the turn.
    const float scale = look::popSize(motion.placed.since()) * (1 + 0.1f * std::sin(turn * pi));
    p.push(placeOf(tile), board.flippedTile == tile ? 2 * look::sway(5) : 0,
           {scale * std::max(0.04f, std::fabs(std::cos(turn * pi))), scale});
    // imageVisible already holds the new state when the turn begins, so the first half has to show
    // the opposite side. A tile being opened shows its back at 0.2 and its image at 0.7, changing
    // when it is narrowest.
    drawTile(p, side, state.imageVisible == (turn >= 0.5f) ? state.image : "", shell.palette);
    p.pop();
}

// The two swing together like hands, and fly to the monkey's bowl as one.
void Field::drawLeaving(Painter& p, int tile) const {
    const Motion& motion = motions[tile];
    const float age = motion.matched.since(), near = ease::inBack(clamp01(age / clapAt));
    // Rises from 0 at the clap to 0.2 halfway to leaveAt, and falls back to 0.
    const float squeeze = 0.2f * std::sin(clamp01((age - clapAt) / (leaveAt - clapAt)) * pi);
    const float flown = ease::inOutQuad(clamp01((age - leaveAt) / (GameManager::removeTime - leaveAt)));
    // Each centre lies half a squeezed width from the meeting point, so the inner edges keep
    // touching while the tiles are pressed together.
    const Vec2 met = mix(placeOf(tile), motion.meeting + Vec2{motion.side * layout.side * (1 - squeeze) / 2, 0}, near);
    const float scale = mix(1.0f, 70 / layout.side, flown);
    // Both tiles end 110 above the basket and 70 wide, after an arc that adds 170 of height
    // midway; side makes them spin opposite ways.
    p.push(mix(met, layout.basket + Vec2{0, 110}, flown) + Vec2{0, 170 * std::sin(flown * pi)},
           motion.side * (200 * flown - 14 * std::sin(clamp01(age / clapAt) * pi)),
           Vec2{1 - squeeze, 1 + squeeze / 2} * scale);
    drawTile(p, layout.side, board.tiles[tile].image, shell.palette);
    p.pop();
}

}  // namespace Tovani::Game::MemoryPuzzle

/*
 * Links the rules to the finger and to what is seen and heard. update() ages the board, passes its
 * score on, plays out the queued events and then asks for a new offer. From the other side
 * pieceAt(), tapped() and drop() turn places on the screen into slots and cells and change the
 * offer or the board. Effects are stamped on marks or set off later with after(), so the rules
 * never wait for them.
 */
#include "games/eliminate/merge/field.h"

#include "engine/scene/stage.h"
#include "games/eliminate/merge/bakery.h"
#include "games/eliminate/merge/high_scores.h"
#include "games/eliminate/merge/layout.h"
#include "games/eliminate/merge/menus.h"
#include "games/eliminate/merge/sound_manager.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/board_fit.h"
#include "platform/kit/debug_mode.h"

namespace Tovani::Game::Eliminate::MG {

using namespace engine;

namespace {

constexpr float STAR_TIME = 0.5f;

// Rows grow downwards but the screen's y grows upwards, hence the minus: a step of {1, 2} is (186,
// -372).
Vec2 onScreen(Index step) { return Vec2{static_cast<float>(step.x), static_cast<float>(-step.y)} * pitch; }

}  // namespace

// Cell {2, 2} is the middle of the 5 x 5 tiles and so lies on the tray's centre.
Vec2 Field::placeOf(Index cell) { return tray.centre() + onScreen(cell - Index{2, 2}); }

Vec2 Field::slotMiddle(int slot) {
    const Vec2 middle{0, tray.y - 224};
    // Slots 0 and 1 are on the left and 2 and 3 on the right, the even one of each pair on top.
    return slot == startingTile ? middle : middle + Vec2{slot < 2 ? -380.0f : 380.0f, slot % 2 ? -92.0f : 92.0f};
}

void Field::awake() {
    BoardFit(fieldHeight, 0.6f).place(object().sized(1080, fieldHeight), fieldHeight / 2);
    cupcake = object().child("Cupcake").at(-396, tray.top() - 14).add<look::Friend>(shell.spec.friendIcon, 196);
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
    object().add<SoundManager>(shell, SoundManager::Scene::play);
    liftsAtPress = false;
    HighScores::seed();
    addFirstRunHand(shell, object(), [this] {
        // The hint follows the state: a pair that hasn't been turned yet asks for a tap, after
        // that a drag to the middle tile is shown, as long as it is free. The finger ends 93 + 30
        // below that tile, because the piece is carried above it.
        if (!pieces.offer) return look::Gesture{};
        if (pieces.offer->piece2 && !turnedAt.marked()) return look::Gesture::tap(slotMiddle(startingTile));
        if (!board.CanPlacePieceOnTile({2, 2})) return look::Gesture{};
        return look::Gesture::drag({slotMiddle(startingTile), placeOf({2, 2}) - Vec2{0, pitch / 2 + clearance}});
    });
}

void Field::startRun() {
    board = {};
    pieces = GeneratePieces(dice());
    // Goes back together with the score; otherwise the first points of the new run would be
    // compared with the old total.
    announced = 0;
}

std::vector<look::Panel::Choice> Field::ways() {
    std::vector<look::Panel::Choice> all{{"ui/pic", "图解", [this] { HowToPlayMenu::open(shell); }}};
    // For developers: the characters are those of the ninja's game, and change nothing here.
    const auto ShowCharacterSelectionScene = [this] { shell.leave("zovavAzude/CharacterSelection"); };
    if (debugMode()) all.push_back({"ui/happy", "角色", ShowCharacterSelectionScene});
    return all;
}

void Field::update() {
    if (!shell.playing()) return;
    board.advance(Time::delta);
    shell.user().score = board.stats.score;
    for (const auto& event : board.takeEvents()) show(event);
    // Asked again, because a full board among the events may just have ended the run.
    if (shell.playing() && pieces.generate(board)) arrive(startingTile);
}

// --- the finger ---

Carrier::Pose Field::restOf(int slot) const { return {slotMiddle(slot), 0.8f}; }

std::optional<Carrier::Taken> Field::pieceAt(Vec2 finger) {
    for (int slot = 0; slot < powerupTypes; ++slot)
        if (pieces.powerups[slot] && Rect::centred(slotMiddle(slot), {220, 184}).contains(finger))
            return Taken{slot, restOf(slot), {pitch, pitch}};
    if (!pieces.offer || !Rect::centred(slotMiddle(startingTile), {520, 420}).contains(finger)) return {};
    // Points from the first piece to the second. A positive product means that the finger is on
    // the second one's side; for a single piece the vector is zero, and so heldPiece2 is false.
    const Vec2 across = pieces.offer->piece2 ? onScreen(pieces.offer->toPiece2()) : Vec2{};
    heldPiece2 = dot(finger - slotMiddle(startingTile), across) > 0;
    return Taken{startingTile, restOf(startingTile), {pitch + std::fabs(across.x), pitch + std::fabs(across.y)}};
}

Index Field::cellUnder(int slot, Vec2 middle) const {
    // The carried middle of a pair lies between its pieces, so half the way to the second is taken
    // off to get the first.
    if (slot == startingTile && pieces.offer->piece2) middle -= onScreen(pieces.offer->toPiece2()) / 2;
    const Vec2 cells = (middle - placeOf({0, 0})) / pitch;
    // Rounds to the nearest tile: 100 units right of column 0 is 0.54 and gives column 1, 90 units
    // give 0. The result may lie off the board.
    return {static_cast<int>(std::lround(cells.x)), static_cast<int>(std::lround(-cells.y))};
}

void Field::tapped(int slot) {
    if (slot != startingTile || !pieces.offer->piece2) return;
    ++pieces.offer->turns;
    turnedAt.mark();
    SoundManager::PlaySoundEffect(ROTATE_PIECE);
}

bool Field::drop(int slot, Vec2 middle) {
    const Index cell = cellUnder(slot, middle);
    // Slots 0 to 3 have the same numbers as the PowerupType values, so the cast needs no table.
    if (slot != startingTile) return usePowerup(static_cast<PowerupType>(slot), cell);
    // Worked out before the drop, so the loop below doesn't rely on the offer still being there.
    const auto cells = pieces.offer->cells(cell);
    if (!pieces.drop(board, cell, heldPiece2)) return false;
    SoundManager::PlaySoundEffect(DROP_PIECE);
    for (Index filled : cells) {
        marks[filled].popped.mark();
        bursts->dust(placeOf(filled) - Vec2{0, 70});
    }
    return true;
}

bool Field::usePowerup(PowerupType type, Index cell) {
    // A refused cell returns here, before the power-up is spent.
    if (!board.UsePowerup(type, cell)) return false;
    pieces.powerups[static_cast<int>(type)] = false;
    const bool big = type == PowerupType::Bomb || type == PowerupType::ClearRowAndColumn;
    SoundManager::PlaySoundEffect(big ? BOMB_POWERUP : OTHER_POWERUP);
    object().shake(big ? 10 : 5, 0.3f);
    rolled = type;
    rolledFrom = cell;
    rolledAt.mark();
    MagicEffect(cell);
    // Comes after the board has cleared its tiles, since it shouts the points they have added.
    announce(cell);
    cupcake->hop();
    return true;
}

// --- what the rules have done ---

void Field::show(const GameBoard::Event& event) {
    const Index cell = event.cell;
    switch (event.kind) {
        case GameBoard::Event::arrived:
            MagicEffect(cell);
            // levelSeven is left out because blast() has a sound of its own. The step of the chain
            // goes along with the sound, or 1 if no merge is running by now.
            if (event.value < PieceValue::levelSeven)
                SoundManager::PlaySoundEffect(NORMAL_MERGE, board.merge() ? board.merge()->step : 1);
            break;
        case GameBoard::Event::levelledUp:
            marks[cell].popped.mark();
            announce(cell);
            cupcake->hop();
            break;
        case GameBoard::Event::destroyed:
            marks[cell].poofed.mark();
            bursts->crumbs(placeOf(cell), colorOf(event.value), 5);
            after(STAR_TIME, [this, cell] { bursts->spark(placeOf(cell), 60); });
            break;
        case GameBoard::Event::blasted: blast(cell); break;
        case GameBoard::Event::full: OnShowGameover(); break;
    }
}

void Field::announce(Index cell) {
    // Takes the points since the last call and remembers the new total: from 120 to 180 it shouts
    // +60. Without new points nothing appears.
    const int points = board.stats.score - std::exchange(announced, board.stats.score);
    const Vec2 at{std::clamp(placeOf(cell).x, -350.0f, 350.0f), placeOf(cell).y + 110};
    if (points > 0) look::shoutOut(object(), at, "+" + std::to_string(points), shell.palette, points < 200 ? 84 : 108);
}

void Field::MagicEffect(Index cell) {
    marks[cell].poofed.mark();
    after(STAR_TIME, [this, cell] { StarEffect(cell); });
}

// Small, medium or large stars by the piece that lies there; the largest where there is none.
void Field::StarEffect(Index cell) {
    // Looks at the tile when the stars burst, not when they were ordered, so a merge's target has
    // usually risen by then. Index 0 to 2 gives one ring, 3 to 5 two, levelSeven three and an
    // empty tile four.
    const Tile& tile = board.gameBoard[cell];
    const int rings = !tile ? 4 : 1 + indexOf(tile->pieceValue) / 3;
    for (int ring = 1; ring <= rings; ++ring) bursts->spark(placeOf(cell), 30 + 55 * static_cast<float>(ring));
}

void Field::blast(Index centre) {
    SoundManager::PlaySoundEffect(TOP_LEVEL_MERGE);
    object().shake(10, 0.3f);
    for (Index cell : board.SurroundingTiles(centre)) marks[cell].iced.mark();
    // The board scored the cleared tiles before it queued this event, so the shout includes them.
    announce(centre);
    cupcake->hop();
    // There may be no power-up to grant; then the blast brings points only.
    if (const auto type = pieces.GeneratePowerup()) {
        const int slot = static_cast<int>(*type);
        grantedAt[slot].mark();
        arrive(slot);
        bursts->flight("star", placeOf(centre), slotMiddle(slot), 5);
    }
}

void Field::OnShowGameover() {
    putBack();
    cupcake->droop();
    object().shake(10, 0.3f);
    SoundManager::PlaySoundEffect("fail");
    end({.reason = "烤盘摆满了", .delay = 1});
}

void Field::end(Ending ending) {
    // Must come before endRun(), which is given the ending by move.
    GameOver::GameIsOver(shell, ending);
    shell.endRun(std::move(ending));
}

}  // namespace Tovani::Game::Eliminate::MG

/*
 * Turns a game into an XML text and back, for a single step of undo and for resuming a stored run.
 * GameDoc writes the text and restore reads most of it back. currentMoveData describes the
 * position now and lastMoveData the one before the latest move; SaveBoardData shifts one into the
 * other. store puts the game and its undo text into the settings. On return CheckForLastStatus has
 * to come before resume, which deletes the stored run.
 */
#include "games/puzzles/blockpuzzle/game_data_manager.h"

#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "engine/data/settings.h"
#include "engine/data/xml.h"
#include "platform/account/challenge.h"
#include "platform/catalogue/catalogue.h"

namespace Tovani::Game::BlockPuzzle {

using namespace engine;

namespace {

constexpr const char *runKey = "GameData", *undoKey = "lastMoveData";

// Slots count from 0 here but from 1 in the document: slot 0 is suggestedObject1.
std::string slotElement(int slot) { return concat("suggestedObject", slot + 1); }

pugi::xml_node addCell(pugi::xml_node root, const char* name, Index cell) {
    pugi::xml_node node = root.append_child(name);
    node.append_attribute("row") = cell.y;
    node.append_attribute("col") = cell.x;
    return node;
}

// A missing attribute gives -1, which is on no board, so restore skips the cell.
Index cellOf(pugi::xml_node node) { return {node.attribute("col").as_int(-1), node.attribute("row").as_int(-1)}; }

// Board, bombs, tray and what they have earned.
void restore(GamePlay& play, pugi::xml_node root) {
    const pugi::xml_node earned = root.child("earned");  // older documents have none
    const int score = root.child("currentScore").attribute("score").as_int();
    // Without the element the points fall back to the whole score, and the lines to 0.
    play.earned = {earned.attribute("points").as_int(score), earned.attribute("lines").as_int()};
    BlockManager& board = play.board;
    // Starts from an empty board, as the loop below just adds blocks.
    board = BlockManager(board.TotalRows, board.hexagonal);
    for (pugi::xml_node block : root.children("block")) {
        const auto part = [&](const char* name) { return clamp01(block.child("color").attribute(name).as_float()); };
        const Color color{part("r"), part("g"), part("b")};
        // GameDoc writes an empty cell in the colour of the theme, so a theme colour means no
        // block. Both themes are compared, because the theme may have changed since the text was
        // written.
        if (board.has(cellOf(block)) && !std::ranges::count(ThemeColors, color))
            board.grid[cellOf(block)].block = color;
    }
    play.bombPlacingDetails.clear();
    // Runs after the blocks, since a bomb needs a filled cell to lie on. A second bomb on the same
    // cell is dropped, and counters are held to 1 to 9: 0 becomes 1, 12 becomes 9.
    for (pugi::xml_node bomb : root.children("bomb"))
        if (const Index cell = cellOf(bomb); board.has(cell) && board.isFilled(cell) && !play.bombAt(cell))
            play.bombPlacingDetails.push_back({cell, std::clamp(bomb.attribute("number").as_int(), 1, 9)});
    for (int slot = 0; slot < BlockTrayManager::slots; ++slot)
        play.tray.blockContainer[slot] =
            play.tray.find(root.child(slotElement(slot).c_str()).attribute("objectName").value());
    // A slot with an unknown or missing name is null by now, so this has to wait until all the
    // slots are read.
    play.refill();
}

/// The run is for a product, and leaves the stored one as it is.
bool isChallenge() { return ChallengeUser::Playing(*findByDappid("BlockPuzzle")); }

void removeStoredRun() {
    if (isChallenge()) return;
    settings().remove(runKey);
    settings().remove(undoKey);
    settings().save();
}

}  // namespace

std::string GameDataManager::GameDoc(const GamePlay& play) {
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("resources");
    root.append_child("totalScore").append_attribute("score");
    root.append_child("currentScore").append_attribute("score") = play.score;
    root.append_child("timerValue").append_attribute("time") = play.Timer.TimerValue();
    root.append_child("currentMode").append_attribute("modeId") = static_cast<int>(play.GamePlayMode);
    for (int slot = 0; slot < BlockTrayManager::slots; ++slot)
        root.append_child(slotElement(slot).c_str()).append_attribute("objectName") =
            play.tray.objectName(slot).c_str();
    const Color empty = ThemeManager::pick(ThemeColors[0], ThemeColors[1]);
    for (Index cell : play.board.BlockList) {
        // Every cell is written, empty ones too; restore tells them apart by this colour.
        const Color color = play.board.grid[cell].block.value_or(empty);
        pugi::xml_node node = addCell(root, "block", cell).append_child("color");
        for (const auto& [name, part] : {std::pair{"r", color.r}, {"g", color.g}, {"b", color.b}})
            node.append_attribute(name) = xml::number(part).c_str();
    }
    for (const BombModedetails& bomb : play.bombPlacingDetails)
        addCell(root, "bomb", bomb.block).append_attribute("number") = bomb.counter;
    pugi::xml_node earned = root.append_child("earned");
    earned.append_attribute("points") = play.earned.points;
    earned.append_attribute("lines") = play.earned.lines;
    earned.append_attribute("timedLines") = play.timedLines;
    return xml::toText(document);
}

// The opening position becomes the current one, so the first move can already be undone.
void GameDataManager::begin(const GamePlay& play) {
    ResetGameData();
    currentMoveData = GameDoc(play);
}

void GameDataManager::SaveBoardData(const GamePlay& play) {
    // The new text is made first, then the old one moves over. After positions A, B and C,
    // lastMoveData holds B and A is gone.
    lastMoveData = std::exchange(currentMoveData, GameDoc(play));
}

// Bomb mode has no undo at all; elsewhere it needs an earlier position and a game that isn't over.
bool GameDataManager::canUndo(const GamePlay& play) const {
    return !lastMoveData.empty() && play.GamePlayMode != GameMode::bomb && play.over == GameOverReason::none;
}

void GameDataManager::ProcessUndo(GamePlay& play) {
    if (!canUndo(play)) return;
    // Taking the text out empties it, so undo can't run twice without a move between.
    const auto document = xml::parse(std::exchange(lastMoveData, {}));
    // Checked before restore, which would wipe the board even for a document without blocks.
    if (!document || !document->child("resources").child("block")) return logWarning("the move to undo can't be read");
    restore(play, document->child("resources"));
    // The position just restored is now the current one, and the next move will make it the one to
    // undo to.
    currentMoveData = GameDoc(play);
}

void GameDataManager::store(const GamePlay& play) const {
    if (isChallenge()) return;
    settings().setText(runKey, GameDoc(play));
    settings().setText(undoKey, lastMoveData);
    settings().save();
}

std::optional<GamePlay> GameDataManager::CheckForLastStatus(Random& random) {
    const std::string text = settings().getText(runKey);
    if (text.empty()) return {};
    const auto document = xml::parse(text);
    if (!document) logWarning("the stored game can't be read");
    // A text that can't be parsed gives a null node. Reading from that yields a score of 0, so it
    // ends in the same removal as a run without points.
    const pugi::xml_node root = document ? document->child("resources") : pugi::xml_node();
    const int score = root.child("currentScore").attribute("score").as_int();
    if (score < 1 || !root.child("block")) return removeStoredRun(), std::nullopt;
    const int mode = root.child("currentMode").attribute("modeId").as_int(-1);
    // A mode outside 0 to 3, or a missing one, which reads as -1, becomes timer.
    GamePlay play(mode >= 0 && mode <= 3 ? static_cast<GameMode>(mode) : GameMode::timer, random);
    play.score = score;
    play.timedLines = root.child("earned").attribute("timedLines").as_int();
    // A document without a time starts with a full timer.
    play.Timer.RestartTimer(root.child("timerValue").attribute("time").as_int(TimerBar::TotalTimerValue));
    restore(play, root);
    return play;
}

void GameDataManager::resume(const GamePlay& play) {
    // Has to be read before removeStoredRun deletes it.
    lastMoveData = settings().getText(undoKey);
    currentMoveData = GameDoc(play);
    removeStoredRun();
}

void GameDataManager::ResetGameData() {
    // With both texts empty canUndo is false, until a later begin and move fill them again.
    lastMoveData = currentMoveData = {};
    removeStoredRun();
}

}  // namespace Tovani::Game::BlockPuzzle

/*
 * Keeps score, clock and classic bar, and decides when a level is won or lost. A destroyed jewel
 * reaches SpawnNumber, which raises the combo and feeds the bar, while update looks at the star
 * and then at the clock or the bar. Added time and bar points run as chains of callbacks, each
 * doing one small step and queuing the next.
 */
#include "games/puzzles/diamondclassic/menu.h"

#include "games/puzzles/diamondclassic/editor.h"
#include "games/puzzles/diamondclassic/jewel_controller.h"

namespace Tovani::Game::DiamondClassic {

namespace {

bool WinChecker(const Board& board, const Jewel& star) {
    // PosMap already names the goal while the star falls, so without isMove the level would be won
    // before it lands.
    return !star.isMove() && star.PosMap.y == board.map.MinCell(star.PosMap.x);
}

void timeCountdown(Board& board) {
    board.time = std::max(0.0f, board.time - frameTime);
    board.IsLose = board.time <= 0;
}

void ScoreInc(Board& board) {
    if (board.scorebar <= Board::timeValue || !board.spawnStart) return;
    // Also keeps SpawnJe from refilling the emptied board, and this function from running again
    // while the bar is full.
    board.spawnStart = false;
    board.tell({Event::levelUp});
    for (Index cell : board.map.cells())
        if (Jewel* jewel = board.JewelList[cell]) JewelController::Destroying(board, *jewel);
    board.after(1.5f, [&board] { board.levelledUp = true; });
}

void scoreinc(Board& board, int points) {
    if (points == 0 || board.scorebar > Board::timeValue) return;
    ++board.scorebar;
    board.after(0.02f, [&board, points] { scoreinc(board, points - 1); });
}

}  // namespace

void Menu::update(Board& board) {
    if (!board.over() && board.starwin && WinChecker(board, *board.starwin)) board.IsWin = true;
    if (board.isRun()) board.arcade() ? timeCountdown(board) : ScoreInc(board);
}

void Menu::timeinc(Board& board, float seconds) {
    constexpr float each = 0.4f;
    // Two seconds take five steps. The half step absorbs the rounding that is left over.
    if (seconds < each / 2 || board.over()) return;
    if (board.time < Board::TIMEPLAYER) board.time += each;
    board.after(0.01f, [&board, seconds] { timeinc(board, seconds - each); });
}

void Effect::SpawnNumber(Board& board, Vec2 at) {
    board.isResetCombo = false;
    // The first three jewels give 10 each, the next three 20, up to 130.
    const int step = std::min(board.Combo++ / 3, 12);
    if (!board.over()) board.score += pointsOf(step);
    if (!board.arcade()) scoreinc(board, pointsOf(step) / 2);
    board.tell({Event::number, at, step});
    if (++board.bonusLighting == 21) board.bonusLighting = 0, Editor::LightingRandomPoint(board);
    if (++board.SetCount == 30) board.SetCount = 0, Editor::addLighting(board);
}

void EffectTimer::start(Board& board) {
    constexpr float ComboResetTime = 1.2f;
    board.after(ComboResetTime, [&board] {
        // SpawnNumber clears the flag, so a combo outlives its last score by 1.2 to 2.4 s.
        if (std::exchange(board.isResetCombo, true)) board.Combo = 0;
        start(board);
    });
}

}  // namespace Tovani::Game::DiamondClassic

/*
 * Holds the rules of the block puzzle: a grid of coloured units and a bar of pieces to place.
 * CheckAndSnap writes a piece into the grid and clears the groups it completes, then sets a timed
 * step: a refill once the bar is empty, otherwise a check for the end. advance counts that time
 * down, carries out the step and reports it as an event.
 */
#include "games/casual/match30/game_manager.h"
#include "platform/kit/wave_algorithm.h"

#include <cmath>

namespace Tovani::Game::Casual::match30 {

GameManager::GameManager(engine::Random& random, Tunables tunables)
    : tunables(tunables), gridUnitList(tunables.numberOfColumns, tunables.numberOfRows), random(&random) {}

void GameManager::GeneratePentominoHolder() {
    for (auto& piece : pentominoHolderList) piece = PentominoHolder::CreatePentoMino(tunables, score, *random);
}

// Clamps to the grid, then rejects points a full cell or more away. Column -0.8 in row 0 still
// snaps to column 0, while -1.2 gives nothing.
std::optional<Index> GameManager::nearestGrid(float column, float row) const {
    const Index cell{std::clamp(static_cast<int>(std::lround(column)), 0, gridUnitList.width() - 1),
                     std::clamp(static_cast<int>(std::lround(row)), 0, gridUnitList.height() - 1)};
    if (std::hypot(column - static_cast<float>(cell.x), row - static_cast<float>(cell.y)) >= 1) return {};
    return cell;
}

bool GameManager::fits(const PentominoHolder& piece, Index first) const {
    return gridUnitList.fits(first, piece.shape(), [](const GridUnit& unit) { return !unit; });
}

// Takes a copy, so the trial turns leave the piece in the bar as it was.
bool GameManager::fitsSomehow(PentominoHolder piece) const {
    for (int turn = 0; turn < 4; ++turn, piece.RotatePentominoHolder())
        for (Index cell : gridUnitList.cells())
            if (!gridUnitList[cell] && fits(piece, cell)) return true;
    return false;
}

// An empty bar also counts as the end, so the check must come after the refill.
bool GameManager::CheckEndGame() const {
    return std::ranges::none_of(pentominoHolderList, [&](const auto& piece) { return piece && fitsSomehow(*piece); });
}

std::optional<std::vector<GameManager::Group>> GameManager::CheckAndSnap(int slot, Index first) {
    auto& piece = pentominoHolderList.at(slot);
    if (!piece || !fits(*piece, first)) return {};
    // The cells are kept because the slot is emptied before CheckGetPoint needs them.
    const auto cells = covered(first, piece->shape());
    for (size_t i = 0; i < cells.size(); ++i) gridUnitList[cells[i]] = piece->pentominoUnitList[i].pentominoUnitColor;
    piece.reset();
    if (std::ranges::any_of(pentominoHolderList, [](const auto& other) { return other.has_value(); }))
        wait(Wait::endCheck, endCheckDelay);
    else wait(Wait::refill, tunables.refillDelayTime);
    return CheckGetPoint(cells);
}

std::vector<GameManager::Group> GameManager::CheckGetPoint(const std::vector<Index>& gridUnitHasChanged) {
    std::vector<Group> listToClear;
    for (Index cell : gridUnitHasChanged) {
        const GridUnit color = gridUnitList[cell];
        // A cell cleared with an earlier cell's group is empty by now, so no group is counted
        // twice.
        if (!color) continue;
        auto group = WaveAlgorithm::GetArea(gridUnitList, cell, [&](const GridUnit& unit) { return unit == color; });
        if (std::ssize(group) < tunables.numberOfpolyominoUnitStandNextToEachOthers) continue;
        for (Index cleared : group) gridUnitList[cleared].reset();
        score += static_cast<int>(group.size());
        listToClear.push_back({*color, std::move(group)});
    }
    return listToClear;
}

GameManager::Event GameManager::advance(float seconds) {
    left -= seconds;
    if (left > 0) return Event::none;
    // The pending step is taken out first, so it happens once; a case that needs a follow-up sets
    // it anew.
    switch (std::exchange(waiting, Wait::none)) {
        case Wait::refill:
            GeneratePentominoHolder();
            wait(Wait::endCheck, endCheckDelay);
            return Event::BarHasBeenRefilled;
        case Wait::endCheck:
            if (!CheckEndGame()) break;
            wait(Wait::gameOver, gameOverDelay);
            return Event::nothingFits;
        case Wait::gameOver: return Event::GameOver;
        case Wait::none: break;
    }
    return Event::none;
}

// Empties the grid and the bar but leaves the score as it is.
void GameManager::ClearAll() {
    gridUnitList = {tunables.numberOfColumns, tunables.numberOfRows};
    pentominoHolderList = {};
}

}  // namespace Tovani::Game::Casual::match30

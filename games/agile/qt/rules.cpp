/*
 * Keeps one run: tiles are tapped in order from 1, and the play time is worked out afresh from the
 * start moment, penalties and pauses at each update. All moments passed in must come from the same
 * clock.
 */
#include "games/agile/qt/rules.h"

#include <numeric>

namespace Tovani::Game::Agile::QT {

// The small addend saves products that land just under a whole number: 1.005 * 1000 is 1004.999...
// in doubles and would be cut to 1004.
static int wholeMilliseconds(double seconds) { return static_cast<int>(seconds * 1000 + 1e-6); }

void Grid::ShuffleTiles(engine::Random& random) {
    std::iota(indexes.begin(), indexes.end(), 0);
    // A single cycle comes out only if the partner is always below i, so range() has to leave out
    // its upper end.
    for (int i = tileCount - 1; i > 0; --i)
        std::swap(indexes[static_cast<size_t>(i)], indexes[static_cast<size_t>(random.range(0, i))]);
}

void GameManager::start(double timeNow) {
    isStarted = true;
    timeStart = timeNow;
}

void GameManager::Pause(double timeNow) {
    isPause = true;
    timeOnPause = timeNow;
}

void GameManager::Resume(double timeNow) {
    if (isStarted && isPause) pause_time += wholeMilliseconds(timeNow - timeOnPause);
    isPause = false;
}

void GameManager::update(double timeNow) {
    // The last tap doesn't refresh play_time; it stays as of the update before.
    if (isStarted && !isPause && !isGameOver())
        play_time = wholeMilliseconds(timeNow - timeStart) + punish_time - pause_time;
}

GameManager::Tap GameManager::tap(int ID) {
    if (!isStarted || isPause || isGameOver()) return Tap::Ignored;
    if (ID != next) {
        Punish();
        return Tap::Wrong;
    }
    if (ID == 1 && isUsingMask)
        for (Tile& other : grid.tiles) other.WearMask();
    // Comes after the masking loop, which covers tile 1 as well; this uncovers it again. The index
    // is in range because ID equals `next`, which stays at 9 after the last tap.
    grid.tiles[static_cast<size_t>(ID - 1)] = {.mask = false, .isClicked = true};
    if (isGameOver()) return Tap::Last;
    ++next;
    return Tap::Right;
}

}  // namespace Tovani::Game::Agile::QT

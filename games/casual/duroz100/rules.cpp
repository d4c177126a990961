/*
 * Runs the memory game as a chain of timed phases. advance goes from waiting through flashing and
 * closing to tapping, and once all nuts are found through completed and leaving back to waiting
 * with the next level. A wrong tap branches off to failed and then revealed, where the run stays.
 * Only advance and tap change phase, both through enter, which restarts the phase's age.
 */
#include "games/casual/duroz100/rules.h"

#include <algorithm>

namespace Tovani::Game::Casual::Duroz100 {

// A side s serves s − 1 levels, which flash s to 2s − 2 tiles.
Level levelAfter(int numberOfWinning) {
    // Each side's levels are taken off in turn: 5 wins lose 2 for side 3 and 3 for side 4, which
    // leaves 0 and gives side 5 with 5 nuts.
    int side = 3;
    for (; numberOfWinning >= side - 1; ++side) numberOfWinning -= side - 1;
    return {side, side + numberOfWinning};
}

// Returns true so that advance can write "condition && enter(...)", which changes phase and
// reports it in one go.
bool Run::enter(Phase next) {
    now = next;
    age = 0;
    return true;
}

void Run::RandomAppear() {
    // Marks the first tiles and then shuffles, which gives exactly numberOfHit different nuts. The
    // tiles must have been reset before.
    for (int i = 0; i < numberOfHit; ++i) pics[static_cast<size_t>(i)].inPattern = true;
    random->shuffle(pics);
}

void Run::ResetBack() { pics.assign(static_cast<size_t>(side * side), {}); }

bool Run::advance(float seconds) {
    age += seconds;
    for (float& due : pointsDue) due -= seconds;
    // Runs before the phases and in all of them, so a nut tapped just before a wrong tap still
    // scores: it is due after 0.2 s, the reveal after 0.3 s.
    score += static_cast<int>(std::erase_if(pointsDue, [](float due) { return due <= 0; }));

    switch (now) {
        case Phase::waiting:
            if (age < appearAfter) return false;
            RandomAppear();
            return enter(Phase::flashing);
        case Phase::flashing: return age >= changePicAfter && enter(Phase::closing);
        case Phase::closing: return age >= 0.1f && enter(Phase::tapping);
        case Phase::tapping:
            if (count < numberOfHit) return false;
            ++numberOfWinning;
            return enter(Phase::completed);
        case Phase::completed:
            if (age < resetLevel) return false;
            ResetBack();
            return enter(Phase::leaving);
        case Phase::leaving:
            // Setting count to 0 makes the swap happen once per phase. Until then count keeps the
            // row of finds full.
            if (count > 0 && age >= instantiateObjectAfter - resetLevel) {
                const Level next = levelAfter(numberOfWinning);
                side = next.side, numberOfHit = next.numberOfHit, count = 0;
                ResetBack();
            }
            return age >= disappearTime && enter(Phase::waiting);
        case Phase::failed: return age >= revealAfter && enter(Phase::revealed);
        case Phase::revealed: break;
    }
    return false;
}

Run::Tap Run::tap(int index) {
    Tile& tile = pics[static_cast<size_t>(index)];
    // After the last nut the phase stays tapping until the next advance, so the count check keeps
    // a quick extra tap from failing a solved level.
    if (!canClick() || count >= numberOfHit || tile.isHit) return Tap::ignored;
    if (!tile.inPattern) return enter(Phase::failed), Tap::wrong;
    tile.isHit = true;
    ++count;
    pointsDue.push_back(popTime);
    return Tap::correct;
}

bool Run::isOpen(int index) const {
    const Tile& tile = pics[static_cast<size_t>(index)];
    return tile.isHit || (tile.inPattern && (now == Phase::flashing || now == Phase::revealed));
}

}  // namespace Tovani::Game::Casual::Duroz100

/*
 * Gives the generator an exhaustive count of a level's solutions, made wholly in the constructor,
 * and a key for telling levels apart.
 */
#pragma once
#include "games/brain/ls/level.h"

namespace Tovani::Game::Brain::LS {

// Built from the solved openings alone, so levels that differ only in skin or start angles share a
// key.
inline std::string keyOf(const RudirDataModule& level) {
    CellGrid<int> solved(level.w, level.h);
    for (Index cell : solved.cells()) solved[cell] = openingsOf(level.goal(cell).type, level.goal(cell).direction);
    return shapeKey(solved);
}

// The set drops repeats: an end keeps 4 ways, a straight piece 2 and a cross 1.
inline std::set<Openings> waysToLie(LoopBlockType type) {
    return {openingsOf(type, 0), openingsOf(type, 90), openingsOf(type, 180), openingsOf(type, 270)};
}

/// Counts the ways to close a level's blocks by plain trying, in reading order.
class Arrangements {
public:
    explicit Arrangements(const RudirDataModule& level) : level(level), laid(level.w, level.h) { lay(0); }
    int closed = 0, tries = 0;

private:
    void lay(int id) {
        if (id == level.w * level.h) return void(++closed);
        const Index cell{id % level.w, id / level.w};
        for (Openings way : waysToLie(level.goal(cell).type)) {
            bool fits = true;
            for (int side = 0; side < 4; ++side) {
                const Index next = cell + sideSteps[side];
                // Sides 2 and 3 are left and up, which reading order has already laid. Right and
                // down are compared when those cells get their turn, so old values there are not
                // read and nothing needs undoing.
                if (!laid.contains(next)) fits &= !opensTo(way, side);
                else if (side >= 2) fits &= opensTo(way, side) == opensTo(laid[next], oppositeSide(side));
            }
            if (!fits) continue;
            ++tries;
            laid[cell] = way;
            lay(id + 1);
        }
    }

    const RudirDataModule& level;
    CellGrid<Openings> laid;
};

}  // namespace Tovani::Game::Brain::LS

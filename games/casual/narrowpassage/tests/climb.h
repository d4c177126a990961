/*
 * Plays a bat through one row on copies, so a search can try taps without touching the real Shaft.
 * Each advance follows the order of Shaft::advance, bat before row, but with a stricter floor and
 * wider margins.
 */
#pragma once
#include "app/play/tap_search.h"
#include "games/casual/narrowpassage/rules.h"

namespace Tovani::Game::Casual::NarrowPassage {

/// The way through one row and its walls, with room to spare.
struct Climb {
    Bat bat;
    WallScript row;
    float spare;
    float lowest = bat.y - 1.5f;
    int patience = 1800;  ///< frames

    bool advance(bool tap) {
        if (tap) bat.flap();
        else bat.release();
        bat.advance();
        row.advance(bat.y);
        // The floor rises with the bat and never sinks; at most 2.5 may be lost, against 6.3 in
        // the game.
        lowest = std::max(lowest, bat.y - 2.5f);
        WallScript early = row, late = row;
        // The row must also be clear 20 * spare frames earlier and later: 4 frames for a spare of
        // 0.2.
        early.angle -= 20 * spare * row.speed;
        late.angle += 20 * spare * row.speed;
        return --patience > 0 && bat.y > lowest &&
               std::ranges::all_of(std::array{&early, &row, &late}, [&](const WallScript* turned) {
                   return turned->touches({0, bat.y}, playerRadius + spare) == Hit::none;
               });
    }
    bool arrived() const { return bat.y > row.y + WallScript::wallsAbove + 1; }
    bool wantsTap() const { return bat.velocity < 1.5f; }
    float height() const { return bat.y; }
};

}  // namespace Tovani::Game::Casual::NarrowPassage

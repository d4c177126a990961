/*
 * Plays one board as someone with a perfect memory would: it turns the tiles in order and, once a
 * picture has been seen before, goes back for its partner.
 */
#include <set>

#include "app/play/game_player.h"
#include "games/puzzles/memorypuzzle/field.h"

namespace Tovani::Game::MemoryPuzzle {

// Knows only the tiles that it has turned.
static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    player.wait(0.8);
    if (field.waitsForStart) return void(app::goOn(player));
    const auto& tiles = field.board.tiles;
    std::set<int> seen;
    const auto turn = [&](int tile) {
        player.tapAt(player.at(field, field.placeOf(tile)));
        seen.insert(tile);
        // Longer than the 0.7 seconds of a turn, so the comparison is settled before the tiles are
        // looked at again.
        player.wait(0.75);
    };
    const auto partnerOf = [&](int tile) {
        return std::ranges::find_if(
            seen, [&](int other) { return other != tile && tiles[other].image == tiles[tile].image; });
    };
    for (int next = 0; next < std::ssize(tiles); ++next) {
        turn(next);
        const auto partner = partnerOf(next);
        if (partner == seen.end() || tiles[next].removeTile) continue;
        const int other = *partner;
        // A mismatch with the tile that waited before has hidden this one again; otherwise it is
        // itself waiting and needs only its partner.
        if (!tiles[next].imageVisible) turn(next);
        turn(other);
    }
    // The last pair takes 1 second to go.
    player.wait(2);
}

static const app::GamePlayer gamePlayer{"MemoryPuzzle", {.play = play}};

}  // namespace Tovani::Game::MemoryPuzzle

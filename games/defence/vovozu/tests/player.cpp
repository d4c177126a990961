/*
 * Plays VovoZU for the virtual player, by touch alone. Each call of play makes at most one move: a
 * purchase if it can, else a merge, else starting the waves or raising the speed. hurry does only
 * the last two. The run is read to choose the move but never changed directly.
 */
#include "app/play/game_player.h"
#include "games/defence/vovozu/field.h"

namespace Tovani::Game::VovoZU {

using namespace engine;

/// Buys the cheapest die while there is room, and merges when there is none.
static void play(app::VirtualPlayer& player) {
    const Field& field = player.the<Field>();
    const GameManager& run = field.run;
    const auto carry = [&](Vec2 from, int cell) {
        player.drag({player.at(*field.table, from), player.at(*field.table, cellPlace(cell) * unit)});
    };
    player.wait(0.5);
    // Equals cellCount when the board is full.
    const int free = std::ranges::find_if(run.slots, [](const auto& die) { return !die; }) - run.slots.begin();
    const Type cheapest = std::ranges::min({Black, Red, Blue}, {}, [&](Type type) { return run.cost(type); });
    if (free < cellCount && run.coins >= run.cost(cheapest)) return carry(shopPlace(cheapest), free);
    for (int from = 0; from < cellCount && free == cellCount; ++from)
        for (int to = 0; to < from; ++to)
            if (run.matches(from, to) && run.coins >= statsOf(run.slots[to]->type, run.slots[to]->level).upgradeCost)
                return carry(cellPlace(from) * unit, to);
    if (!run.playing) player.tap("迎战");
    else if (Time::scale < 3) player.tapAt(player.at(*field.table, Vec2{0, -760}));
}

static void hurry(app::VirtualPlayer& player) {
    if (!player.the<Field>().run.playing) player.tap("迎战");
    else if (Time::scale < 3) player.tap(concat("×", static_cast<int>(Time::scale)));
}

static const app::GamePlayer gamePlayer{"VovoZU", {.play = play, .giveUp = hurry, .thinks = 0.5}};

}  // namespace Tovani::Game::VovoZU

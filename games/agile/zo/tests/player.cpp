/*
 * Taps the middle over and over, each time waiting until the picker, run forward with advance,
 * would have currentID on choosenID, then a tenth of a second more.
 */
#include "app/play/game_player.h"
#include "games/agile/zo/field.h"

namespace Tovani::Game::Agile::ZO {

static void play(app::VirtualPlayer& player) {
    const Picker& picker = player.the<Field>().picker();
    for (;;) {
        player.tapAt(player.middle());  // the first one sets it turning
        player.waitFor([&] {
            const Picker soon = player.foreseen(picker, [](Picker& later, float seconds) { later.advance(seconds); });
            return soon.currentID == soon.choosenID;
        });
        player.wait(0.1);
    }
}

static const app::GamePlayer gamePlayer{"ZO", {.play = play}};

}  // namespace Tovani::Game::Agile::ZO

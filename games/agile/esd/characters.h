/*
 * Describes the faces that can be bought with the game's coins, for both the selection scene and
 * the running game. Each call builds the list anew.
 */
#pragma once
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game::Agile::ESD {

inline Wardrobe characters(const GameSpec& game) {
    // The choice is stored as an index into this list, so its order has to stay: index 1 is the
    // face for 10 coins, and an entry put before it would change what players wear.
    return {.items = {{"星星眼", 0, "ESD_STARS", "star-struck"},
                      {"瞌睡虫", 10, "ESD_SLEEPY", "sleeping-face"},
                      {"花痴脸", 20, "ESD_HEARTS", "smiling-face-with-heart-eyes"},
                      {"笑哭了", 40, "ESD_TEARS", "face-with-tears-of-joy"},
                      {"小太阳", 60, "ESD_SUN", "sun-with-face"},
                      {"南瓜灯", 80, "ESD_PUMPKIN", "jack-o-lantern"},
                      {"外星人", 120, "ESD_ALIEN", "alien"},
                      {"小地球", 200, "ESD_GLOBE", "globe-showing-asia-australia"}},
            .purse = Purse::inRecord(game, "gold_coins"),
            .choice = Wardrobe::Choice::asIndex("KORVU_CURRENT_CHARACTER"),
            .buyingWears = false};
}

}  // namespace Tovani::Game::Agile::ESD

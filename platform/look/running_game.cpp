/*
 * Finds the game that the current scene belongs to and its colours; without a game the palette is
 * blueberry.
 */
#include "platform/look/running_game.h"

#include "engine/scene/scenes.h"
#include "platform/catalogue/catalogue.h"

namespace Tovani::Game {

const GameSpec* runningGame() { return findByDappid(engine::scenes::current().game); }

const look::Palette& runningPalette() {
    const GameSpec* game = runningGame();
    return look::palette(game ? game->palette : Palette::blueberry);
}

}  // namespace Tovani::Game

#include "app/play/game_player.h"
#include "games/eliminate/v2048/field.h"

namespace Tovani::Game::Eliminate::V2048 {

// Keeps the large tiles in the lower left corner.
static void play(app::VirtualPlayer& player) {
    using engine::Direction;
    player.wait(0.2);
    for (auto [move, swipe] : {std::pair{MoveDirection::Down, Direction::Down},
                               {MoveDirection::Left, Direction::Left},
                               {MoveDirection::Right, Direction::Right},
                               {MoveDirection::Up, Direction::Up}})
        if (!GameManager(player.the<Field>().cells()).move(move).steps.empty()) return player.swipe(swipe);
}

static void stir(app::VirtualPlayer& player) {
    using enum engine::Direction;
    for (auto way : {Left, Right, Up, Down}) player.swipe(way);
}

static const app::GamePlayer gamePlayer{"V2048", {.play = play, .giveUp = stir}};

}  // namespace Tovani::Game::Eliminate::V2048

/*
 * Plays the game by itself, one step per call: without the restart button in sight it goes on to a
 * board, otherwise it drags one word of the solution.
 */
#include "app/play/game_player.h"
#include "games/brain/wg/game_screen.h"

namespace Tovani::Game::Brain::WG {

static void play(app::VirtualPlayer& player) {
    player.wait(0.8);
    if (!player.sees("重来")) return void(app::goOn(player) || player.tap(player.sees("PLAY") ? "PLAY" : "CONTINUE"));
    const BoardState* state = player.the<UIScreenGame>().board();
    const auto chains = state ? state->solution() : std::nullopt;
    // There is no solution after a wrong turn, and no chain once the words are found; neither
    // leaves anything to drag.
    if (!chains || chains->empty()) return;
    const LetterBoard& letters = player.the<LetterBoard>();
    std::vector<engine::Vec2> way;
    for (int tile : chains->front()) way.push_back(player.at(letters, letters.centre(tile)));
    player.drag(way, 0.2 * static_cast<double>(way.size()));
}

static const app::GamePlayer gamePlayer{
    "WG",
    {.play = play,
     .giveUp =
         [](app::VirtualPlayer& player) { player.wait(2), app::goOn(player), player.wait(0.5), player.key("escape"); },
     .thinks = 5}};

}  // namespace Tovani::Game::Brain::WG

#include "games/defence/dederizoreva/game_manager.h"

namespace Tovani::Game::DederIzoreva {

// A new phone may hear of the chosen star only in its first run.
static void keepStar(GameUser& merged, const GameUser& answer, const GameUser& current) {
    if (current["playerAvatars"].text().empty()) merged.set("playerAvatars", answer["playerAvatars"]);
}

static const auto game =
    GamePlay("DederIzoreva", "watch", look::Backdrop::Plain).world<GameManager>().record({.mergeAnswer = keepStar});

}  // namespace Tovani::Game::DederIzoreva

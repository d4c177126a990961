#include "games/racing/pb/sortie.h"

namespace Tovani::Game::Racing::PB {

// Only runs that are reported count towards the history.
static void addToHistory(Game::GameOver& report) {
    GameRecord& record = GameRecord::of(*report.game);
    record.user().add("destroyed_history", record.user().number("destroyed"));
    record.save();
    report.set("destroyed_history", record.user().number("destroyed_history"));
}

static const auto game =
    GamePlay("PB", "squadron", look::Backdrop::Plain).world<Sortie>().record({.fillGameOver = addToHistory});

}  // namespace Tovani::Game::Racing::PB

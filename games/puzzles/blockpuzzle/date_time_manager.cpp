/*
 * Records today's visit in the settings and returns the days since the previous one, or 0 on a
 * first visit or an unreadable date.
 */
#include "games/puzzles/blockpuzzle/date_time_manager.h"

#include "engine/data/date_time.h"
#include "engine/data/settings.h"

namespace Tovani::Game::BlockPuzzle {

using namespace engine;

int DateTimeManager::UpdateDateData() {
    const DateTime today = DateTime::today();
    // Must be read before the new date overwrites it below.
    const DateTime last = DateTime::parse(settings().getText("lastOpenedDate")).value_or(today);
    const std::string text = today.format("yyyy-MM-dd");
    if (settings().getText("firstOpenedDate").empty()) settings().setText("firstOpenedDate", text);
    settings().setText("lastOpenedDate", text);
    return (today - last).days();
}

}  // namespace Tovani::Game::BlockPuzzle

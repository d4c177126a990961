/*
 * Stores one record per account and game, and decides which of two values of a field survives. The
 * rule comes from the catalogue through keepOf, which onlyImproves and improved both follow.
 */
#include "server/games/game_records.h"

namespace server {

using Tovani::Game::GameSpec;
using Tovani::Game::Keep;

static std::string recordName(const GameSpec& game) { return "game " + std::string(game.dappid); }

Json readGame(Store& store, const std::string& ucode, const GameSpec& game) {
    return store.read(ucode, recordName(game));
}

void writeGame(Store& store, const std::string& ucode, const GameSpec& game, const Json& record) {
    store.write(ucode, recordName(game), record);
}

std::vector<Store::Row> allPlayers(Store& store, const GameSpec& game) { return store.all(recordName(game)); }

static Keep keepOf(const GameSpec& game, std::string_view field) {
    auto keep = game.keepOf(field);
    // Only a `best_` field marked as answered takes its direction from the game over; other rules
    // stand.
    if (keep != Keep::answered || !field.starts_with("best_")) return keep;
    return game.gameOver.lowerIsBetter ? Keep::smaller : Keep::larger;
}

bool onlyImproves(const GameSpec& game, std::string_view field) {
    auto keep = keepOf(game, field);
    return keep == Keep::larger || keep == Keep::smaller;
}

Json improved(const GameSpec& game, std::string_view field, const Json& older, const Json& newer) {
    if (!onlyImproves(game, field) || !older.isNumber() || !newer.isNumber()) return newer;
    auto before = older.toDecimal(), now = newer.toDecimal();
    // Where smaller is better, 0 or less means no result yet: an older 12 beats 0 and 15, but an
    // older 0 gives way to 15.
    bool olderIsBetter = keepOf(game, field) == Keep::larger ? before > now : before > 0 && (now <= 0 || before < now);
    return olderIsBetter ? older : newer;
}

}  // namespace server

/*
 * Fills in what a game's row in the catalogue leaves out: server paths, signed fields, the farm's
 * measure and whose value a record field keeps. Where the row sets one of these itself, that wins
 * over the usual one.
 */
#include "platform/gameframework/catalogue/game_spec.h"

namespace Tovani::Game {

std::string GameSpec::registerPath() const {
    if (!serverName.empty()) return std::string(serverName);
    std::string path(dappid);
    // Changes a to z alone: "berry" becomes "Berry", and its game-over path "BerryGameOver".
    if (path[0] >= 'a' && path[0] <= 'z') path[0] -= 'a' - 'A';
    return path;
}

std::string GameSpec::gameOverPath() const {
    return gameOverName.empty() ? registerPath() + "GameOver" : std::string(gameOverName);
}

std::string GameSpec::settingsKey() const { return std::string(dappid) + "User"; }

const SentFields& GameSpec::gameOverSigns() const {
    // Static, because the function returns a reference to it.
    static constexpr SentFields scoreSigns = {{"ucode"}, {"mobile"},     {"dappid"},
                                              {"score"}, {"best_score"}, {"pre_best_score"}};
    static constexpr SentFields levelSigns = {{"ucode"}, {"dappid"}, {"level"}, {"best_level"}};
    if (!gameOver.signs.empty()) return gameOver.signs;
    return form == Form::score ? scoreSigns : levelSigns;
}

Name GameSpec::farmValue() const {
    if (!farm.value.empty()) return farm.value;
    return form == Form::score ? "best_score" : "total_completed";
}

Keep GameSpec::keepOf(Name field) const {
    for (const RecordField& own : record.fields)
        if (own.name == field) return own.keep;
    if (field == "play") return registration.play;
    if (field == "score") return registration.score;
    if (field == "level") return registration.level;
    // Has to come before the next rule, by which "best_score" would keep the larger value even
    // where lower is better.
    if (field == gameOver.measure.best && gameOver.measure.lowerIsBetter) return Keep::smaller;
    const bool grows = field == "best_score" || field == "best_level" || field == "total_completed";
    return grows ? Keep::larger : Keep::answered;
}

}  // namespace Tovani::Game

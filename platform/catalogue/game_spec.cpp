/*
 * Fills in what a catalogue row leaves out: paths are derived from the dappid, while bests,
 * signature and judged field come from the form. A row's own list replaces the usual one whole and
 * isn't added to it. unitOf and keepOf start from bests(), so a change there also changes how
 * fields are shown and merged.
 */
#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

Name nameOf(Palette palette) {
    constexpr Name names[] = {"tangerine", "strawberry", "lemon",   "apple",  "melon",
                              "blueberry", "grape",      "coconut", "cherry", "avocado"};
    // The names stand in the enum's order; a new colour needs its name at the same place.
    return names[static_cast<int>(palette)];
}

std::string GameSpec::registerPath() const {
    if (!serverName.empty()) return std::string(serverName);
    std::string path(dappid);
    // A dappid miner becomes Miner; other first characters stay.
    if (path[0] >= 'a' && path[0] <= 'z') path[0] -= 'a' - 'A';
    return path;
}

std::string GameSpec::gameOverPath() const {
    // Built on registerPath, so a serverName carries over: Miner gives MinerGameOver.
    return gameOverName.empty() ? registerPath() + "GameOver" : std::string(gameOverName);
}

std::string GameSpec::settingsKey() const { return std::string(dappid) + "User"; }

const Bests& GameSpec::bests() const {
    // Static, since a reference to it is returned.
    static constexpr Bests scoreBests = {{"score", "best_score", "pre_best_score"}};
    static constexpr Bests levelBests = {{"level", "best_level", "pre_best_level"}};
    if (!gameOver.bests.empty()) return gameOver.bests;
    return form == Form::score ? scoreBests : levelBests;
}

const Signature& GameSpec::gameOverSignature() const {
    static constexpr Signature scoreSignature = {{"ucode"}, {"mobile"},     {"dappid"},
                                                 {"score"}, {"best_score"}, {"pre_best_score"}};
    static constexpr Signature levelSignature = {{"ucode"}, {"dappid"}, {"level"}, {"best_level"}};
    if (!gameOver.signature.empty()) return gameOver.signature;
    return form == Form::score ? scoreSignature : levelSignature;
}

// The level form overrides the row, whose default would be judged.
ChallengeMode GameSpec::challengeMode() const { return form == Form::level ? ChallengeMode::none : challenge.mode; }

Name GameSpec::farmValue() const {
    if (!farm.value.empty()) return farm.value;
    return form == Form::score ? "best_score" : "total_completed";
}

Unit GameSpec::unitOf(Name field) const {
    // A best takes the unit of the value that raises it: best_level becomes level and is shown as
    // one.
    for (const Best& best : bests())
        if (field == best.best || field == best.previous) field = best.value;
    for (const FieldUnit& own : units)
        if (own.field == field) return own.unit;
    return field == "level" || field == "total_completed" ? Unit::level : Unit::points;
}

Keep GameSpec::keepOf(Name field) const {
    // Bests go first: where lower is better, best_score must give smaller before the larger at the
    // end catches it.
    for (const Best& best : bests()) {
        if (best.best == field) return gameOver.lowerIsBetter ? Keep::smaller : Keep::larger;
        if (best.when.field == field) return Keep::local;  // the player chooses the mode
    }
    // A row's own field wins over the shared names below.
    for (const RecordField& own : record.fields)
        if (own.name == field) return own.keep;
    if (field == "play") return registration.play;
    if (field == "score") return registration.score;
    if (field == "level") return registration.level;
    if (field == "gain_gold") return Keep::counted;  // won and not yet stored in the account
    const bool grows = field == "best_score" || field == "best_level" || field == "total_completed";
    return grows ? Keep::larger : Keep::answered;
}

}  // namespace Tovani::Game

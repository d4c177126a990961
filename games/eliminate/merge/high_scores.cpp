/*
 * Keeps the table in the settings under two keys a place, best score first. seed() has to run
 * before the table is read, as it fills the places that don't exist yet. add() enters a score with
 * empty initials and returns its place, which sign() needs later.
 */
#include "games/eliminate/merge/high_scores.h"

#include "engine/data/settings.h"

namespace Tovani::Game::Eliminate::MG::HighScores {

using engine::settings;

namespace {

std::string scoreKey(int place) { return "HighScore" + std::to_string(place); }
std::string initialsKey(int place) { return "Initials" + std::to_string(place); }

void put(int place, const Entry& entry) {
    settings().setInt(scoreKey(place), entry.score);
    settings().setText(initialsKey(place), entry.initials);
}

}  // namespace

void seed() {
    const Entry defaults[places]{{11000, "ZEK"}, {10000, "PLO"}, {9000, "WUN"}, {8000, "TIF"}, {7000, "GAX"}};
    for (int place = 1; place <= places; ++place)
        if (!settings().has(scoreKey(place))) put(place, defaults[place - 1]);
}

Entry at(int place) { return {settings().getInt(scoreKey(place)), settings().getText(initialsKey(place))}; }

int add(int score) {
    int place = 1;
    while (place <= places && at(place).score >= score) ++place;
    if (place > places) return 0;
    // Copies from the bottom up, so that no entry is overwritten before it has moved. On the
    // default table 9000 takes place 4, 8000 moves to 5 and 7000 drops out.
    for (int lower = places; lower > place; --lower) put(lower, at(lower - 1));
    put(place, {score, ""});
    settings().save();
    return place;
}

void sign(int place, std::string_view name) {
    size_t end = 0;
    // Counts only bytes that begin a UTF-8 character and stops at the fourth, so a character is
    // never cut in two: "小明ABC" keeps its first 7 bytes, "小明A".
    for (int characters = 0; end < name.size(); ++end)
        if ((name[end] & 0xC0) != 0x80 && ++characters > 3) break;
    settings().setText(initialsKey(place), name.substr(0, end));
    settings().save();
}

}  // namespace Tovani::Game::Eliminate::MG::HighScores

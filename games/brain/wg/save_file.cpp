/*
 * Turns the saved progress into text and back. Writing builds a Json tree and prints it with
 * ConvertToJsonString(), whose bare True and False are not strict JSON. Reading therefore first
 * passes the text through parseLeniently(), which quotes every value, and then converts the texts
 * to numbers, flags and tile states. Text that can't be parsed to an object gives an empty result.
 */
#include "games/brain/wg/save_file.h"

#include <strings.h>

#include "engine/data/json.h"

namespace Tovani::Game::Brain::WG {

using engine::concat;
using engine::Json;

namespace {

std::string ConvertToJsonString(const Json& data) {
    if (data.isBool()) return data.toBool() ? "True" : "False";
    if (data.isText()) return '"' + data.text() + '"';
    if (data.isNumber()) return data.text();
    std::string inner;
    for (const Json& item : data.items()) inner += "," + ConvertToJsonString(item);
    for (const auto& [key, value] : data.members()) inner += ",\"" + key + "\":" + ConvertToJsonString(value);
    // Every item was added with a comma in front, so the first one goes. On an empty list this
    // erases nothing and leaves [] or {}.
    inner.erase(0, 1);
    return data.isObject() ? "{" + inner + "}" : "[" + inner + "]";
}

/// Reads every value as a text, whether it was quoted or not.
std::optional<Json> parseLeniently(std::string_view text) {
    constexpr std::string_view marks = "{}[]:, \t\r\n";
    std::string strict;
    while (!text.empty()) {
        const bool quoted = text[0] == '"';
        // A quoted value runs to the next quote, a bare one to the next mark. So {a:True} becomes
        // {"a":"True"}, while the comma in a quoted "3,1" stays part of the value.
        const size_t end = quoted ? text.find('"', 1) : text.find_first_of(marks);
        // An unclosed quote, or a bare value with no mark after it, makes the whole text
        // unreadable.
        if (end == text.npos) return {};
        strict += end == 0 ? std::string(1, text[0]) : Json(text.substr(quoted, end - quoted)).toText();
        // Drops the closing quote or the single mark just copied; after a bare value the mark
        // stays for the next round.
        text.remove_prefix(end + (quoted || end == 0));
    }
    return Json::parse(strict);
}

template <class Items, class Convert = std::identity>
Json listOf(const Items& items, Convert convert = {}) {
    Json::List list;
    for (const auto& item : items) list.emplace_back(convert(item));
    return list;
}

Json treeOf(const BoardState& state) {
    return Json::Object{{"wordBoardId", state.wordBoardId},
                        {"wordBoardSize", state.wordBoardSize},
                        {"nextHintIndex", state.nextHintIndex},
                        {"words", listOf(state.words)},
                        {"foundWords", listOf(state.foundWords)},
                        {"tileStates", listOf(state.tileStates, [](TileState tile) { return static_cast<int>(tile); })},
                        {"tileLetters", listOf(state.tileLetters, [](char letter) { return std::string(1, letter); })},
                        {"hintLetters", listOf(state.hintLettersShown,
                                               [](auto hint) { return concat(hint.first, ",", hint.second); })}};
}

BoardState stateOf(const Json& tree) {
    BoardState state{tree["wordBoardId"].text(), tree["wordBoardSize"].toInt()};
    for (const Json& word : tree["words"].items()) {
        // Must come before the word is added, as the size of words is the index of the current
        // one. Ignoring case accepts the True that is written here as well as true.
        state.foundWords.push_back(strcasecmp(tree["foundWords"][state.words.size()].text().c_str(), "true") == 0);
        state.words.push_back(word.text());
    }
    for (const Json& letter : tree["tileLetters"].items()) {
        // Here too the size before adding is the index, which keeps states and letters in step.
        const int tile = tree["tileStates"][state.tileLetters.size()].toInt();
        // Numbers outside 0 to 2 are pulled to the nearest state.
        state.tileStates.push_back(static_cast<TileState>(std::clamp(tile, 0, 2)));
        state.tileLetters += letter.text()[0];
    }
    // May equal the number of words, one past the last index.
    state.nextHintIndex = std::clamp<int>(tree["nextHintIndex"].toInt(), 0, std::ssize(state.words));
    for (const Json& hint : tree["hintLetters"].items())
        if (const auto pair = fieldsOf(hint.text(), ','); pair.size() == 2)
            state.hintLettersShown.emplace_back(Json(pair[0]).toInt(), Json(pair[1]).toInt());
    return state;
}

}  // namespace

std::string SaveFile::toText(int currentHints) const {
    return ConvertToJsonString(
        Json::Object{{"currentHints", currentHints},
                     {"activeCategory", ActiveCategory},
                     {"activeLevelIndex", ActiveLevelIndex},
                     {"ActiveDailyPuzzleIndex", ActiveDailyPuzzleIndex},
                     {"NextDailyPuzzleAt", NextDailyPuzzleAt.format("yyyyMMdd")},
                     {"LevelsToCompleteBeforeAd", LevelsToCompleteBeforeAd},
                     {"savedBoardStates", listOf(SavedBoardStates, [](auto& entry) { return treeOf(entry.second); })},
                     {"completedLevels", listOf(CompletedLevels)}});
}

std::optional<SaveFile> SaveFile::read(std::string_view text) {
    const auto parsed = parseLeniently(text);
    if (!parsed || !parsed->isObject()) return {};
    const Json& tree = *parsed;
    std::string day = tree["NextDailyPuzzleAt"].text();
    // The later dash goes in first so that position 4 still holds: yyyyMMdd turns into yyyyMM-dd,
    // then yyyy-MM-dd.
    if (day.size() == 8) day.insert(6, "-").insert(4, "-");
    // A day that can't be read becomes the present moment, so the daily puzzle is open at once and
    // not blocked.
    SaveFile save{
        tree["activeCategory"].text(), tree["activeLevelIndex"].toInt(), tree["ActiveDailyPuzzleIndex"].toInt(),
        engine::DateTime::parse(day).value_or(engine::DateTime::now()), tree["LevelsToCompleteBeforeAd"].toInt()};
    for (const Json& state : tree["savedBoardStates"].items())
        save.SavedBoardStates[state["wordBoardId"].text()] = stateOf(state);
    for (const Json& id : tree["completedLevels"].items()) save.CompletedLevels.insert(id.text());
    return save;
}

}  // namespace Tovani::Game::Brain::WG

/*
 * Turns boards into one line of text and back, and loads them by id from the board folder. The two
 * directions must agree on the three characters per tile.
 */
#include "games/brain/wg/word_board.h"

#include <algorithm>
#include <ranges>

#include "engine/assets/assets.h"
#include "engine/core/concat.h"

namespace Tovani::Game::Brain::WG {

std::vector<std::string> fieldsOf(std::string_view text, char separator) {
    std::vector<std::string> fields;
    for (auto field : std::views::split(text, separator)) fields.emplace_back(field.begin(), field.end());
    return fields;
}

std::optional<WordBoard> WordBoard::read(std::string_view text) {
    const auto fields = fieldsOf(text, ',');
    if (fields.size() < 4) return {};
    // Three digits at most keep size * size within an int, 998001 at the largest; text that isn't
    // a number gives 0 and is refused below.
    WordBoard board{fields[0], std::atoi(fields[1].substr(0, 3).c_str()), fieldsOf(fields[2], '_'), {}};
    // A remainder shorter than three characters, such as the line end, is dropped.
    for (std::string_view rest = fields[3]; rest.size() >= 3; rest.remove_prefix(3))
        board.wordTiles.push_back({rest[0] == '1', rest[1] == '1', rest[2]});
    if (board.size < 1 || board.words.empty() || std::ssize(board.wordTiles) != board.size * board.size) return {};
    return board;
}

std::string WordBoard::toText() const {
    std::string text = engine::concat(id, ",", size, ",");
    // Compares addresses, not texts, so a word that occurs twice still gets the right separator.
    for (const std::string& word : words) text += word + (&word == &words.back() ? "," : "_");
    for (const WordTile& tile : wordTiles)
        text += {tile.used ? '1' : '0', tile.hasLetter ? '1' : '0', tile.hasLetter ? tile.letter : '-'};
    return text;
}

// "Big Cats" and 3 give "Big_Cats_3".
std::string FormatBoardId(std::string_view category, int index) {
    std::string id = engine::concat(category, "_", index);
    std::ranges::replace(id, ' ', '_');
    return id;
}

std::optional<WordBoard> LoadWordBoard(std::string_view boardId) {
    const auto text = engine::readTextAsset(engine::concat(boardFolder, boardId));
    return text ? WordBoard::read(*text) : std::nullopt;
}

}  // namespace Tovani::Game::Brain::WG

#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Tovani::Game::Brain::WG {

struct WordTile {
    bool used = false, hasLetter = false;
    char letter = '-';
    int region = 0;  ///< this and the lock are the generator's notes
    bool regionLocked = false;
};

/// A solved board: chains of touching tiles spell its words and use every letter.
struct WordBoard {
    std::string id;
    int size = 0;
    std::vector<std::string> words;
    std::vector<WordTile> wordTiles;  ///< row by row from the top

    /// "X_0,2,GO_HI,11G11O11H11I": for each tile whether it is used, whether it has a letter, and the letter.
    static std::optional<WordBoard> read(std::string_view text);
    std::string toText() const;
};

inline constexpr std::string_view boardFolder = "ZuzaZevuBoardFiles/";

std::string FormatBoardId(std::string_view category, int index);
std::optional<WordBoard> LoadWordBoard(std::string_view boardId);
std::vector<std::string> fieldsOf(std::string_view text, char separator);

inline bool touches(int tile, int other, int size) {
    return tile != other && std::abs(tile / size - other / size) <= 1 && std::abs(tile % size - other % size) <= 1;
}

}  // namespace Tovani::Game::Brain::WG

#pragma once
#include "games/brain/wg/word_board.h"

namespace Tovani::Game::Brain::WG {

enum class TileState { NotUsed, Found, UsedButNotFound };
using Chain = std::vector<int>;  ///< tiles in the order of a word

/// How far the player has come with a board.
struct BoardState {
    std::string wordBoardId;
    int wordBoardSize = 0;
    std::vector<std::string> words;
    std::vector<bool> foundWords;
    std::vector<TileState> tileStates;
    std::string tileLetters;
    int nextHintIndex = 0;
    std::vector<std::pair<int, int>> hintLettersShown;  ///< word and letter

    static BoardState of(const WordBoard& board);
    bool operator==(const BoardState&) const = default;

    bool CheckCanSelectTile(const Chain& selected, int tile) const;
    std::string spelled(const Chain& tiles) const;
    /// Takes the tiles when they spell a word that is still missing, along whatever way, and gives its index.
    std::optional<int> TrySelectWord(const Chain& tiles);
    bool FoundAllWords() const;
    bool hinted(int word, int letter) const;
    bool DisplayNextHint();  ///< one letter, the words taking turns; false when all are shown
    void restart();          ///< hints stay

    /// A chain for each missing word; none when words found along other ways have cut the rest apart.
    std::optional<std::vector<Chain>> solution() const;
};

}  // namespace Tovani::Game::Brain::WG

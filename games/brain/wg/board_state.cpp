/*
 * Keeps the progress on one word board and works out whether it can still be finished. Letter
 * tiles start as UsedButNotFound and become Found once a chain spells a missing word. The search
 * plays by the same selection rules on copies of the state, so asking for a solution leaves the
 * board as it is.
 */
#include "games/brain/wg/board_state.h"

#include <algorithm>

namespace Tovani::Game::Brain::WG {

namespace {

/// Lengthens the last chain towards the first missing word, and goes on with the next.
bool solve(const BoardState& state, std::vector<Chain>& chains) {
    const auto missing = std::ranges::find(state.foundWords, false);
    // With no word missing, the last chain is an unused empty one and is dropped. Leftover letters
    // still make this a failure.
    if (missing == state.foundWords.end()) return chains.pop_back(), state.FoundAllWords();
    const std::string& word = state.words[missing - state.foundWords.begin()];
    const size_t own = chains.size() - 1, length = chains[own].size();
    if (length == word.size()) {
        // Later words are tried on a copy, so backtracking need not free any tiles.
        BoardState next = state;
        if (!next.TrySelectWord(chains[own])) return false;
        chains.emplace_back();
        return solve(next, chains);
    }
    for (int tile = 0; tile < std::ssize(state.tileLetters); ++tile) {
        if (state.tileLetters[tile] != word[length] || !state.CheckCanSelectTile(chains[own], tile)) continue;
        chains[own].push_back(tile);
        if (solve(state, chains)) return true;
        // A failed deeper search may have left chains of later words behind. They must go first,
        // so that the pop takes back this word's own tile.
        chains.resize(own + 1);
        chains[own].pop_back();
    }
    return false;
}

}  // namespace

BoardState BoardState::of(const WordBoard& board) {
    BoardState state{board.id, board.size, board.words, std::vector<bool>(board.words.size())};
    for (const WordTile& tile : board.wordTiles) {
        state.tileStates.push_back(tile.hasLetter ? TileState::UsedButNotFound : TileState::NotUsed);
        // The placeholder keeps tileLetters in step with tileStates, so one tile number serves
        // both.
        state.tileLetters += tile.hasLetter ? tile.letter : '\0';
    }
    return state;
}

// The first tile may lie anywhere; after that, each must touch the last one chosen, and none may
// be used twice.
bool BoardState::CheckCanSelectTile(const Chain& selected, int tile) const {
    return tileStates[tile] == TileState::UsedButNotFound && std::ranges::count(selected, tile) == 0 &&
           (selected.empty() || touches(tile, selected.back(), wordBoardSize));
}

std::string BoardState::spelled(const Chain& tiles) const {
    std::string word;
    for (int tile : tiles) word += tileLetters[tile];
    return word;
}

// If a word is listed twice, the first entry not yet found is taken.
std::optional<int> BoardState::TrySelectWord(const Chain& tiles) {
    const std::string word = spelled(tiles);
    for (int i = 0; i < std::ssize(words); ++i) {
        if (words[i] != word || foundWords[i]) continue;
        foundWords[i] = true;
        for (int tile : tiles) tileStates[tile] = TileState::Found;
        return i;
    }
    return {};
}

bool BoardState::FoundAllWords() const { return std::ranges::count(tileStates, TileState::UsedButNotFound) == 0; }

bool BoardState::hinted(int word, int letter) const {
    return std::ranges::count(hintLettersShown, std::pair{word, letter}) > 0;
}

bool BoardState::DisplayNextHint() {
    const int count = std::ssize(words);
    for (int turn = 0; turn < count; ++turn) {
        // With three words and nextHintIndex 2, the order is 2, 0, 1. A hint for word 2 then sets
        // the index to 0.
        const int word = (nextHintIndex + turn) % count;
        for (int letter = 0; !foundWords[word] && letter < std::ssize(words[word]); ++letter) {
            if (hinted(word, letter)) continue;
            hintLettersShown.emplace_back(word, letter);
            nextHintIndex = (word + 1) % count;
            return true;
        }
    }
    return false;
}

void BoardState::restart() {
    foundWords.assign(words.size(), false);
    std::ranges::replace(tileStates, TileState::Found, TileState::UsedButNotFound);
}

std::optional<std::vector<Chain>> BoardState::solution() const {
    // The search extends the last chain, so it needs an empty one to begin with. A finished board
    // gives an empty list, not nullopt.
    std::vector<Chain> chains(1);
    return solve(*this, chains) ? std::optional(chains) : std::nullopt;
}

}  // namespace Tovani::Game::Brain::WG

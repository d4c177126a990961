/*
 * Searches for a board on which given words lie as chains of touching tiles. ProcessBoard picks
 * the size, CompleteBoard the tiles in use, and PlaceLetters lays one word, after which
 * FillRestOfWords divides the remaining words among the regions left and calls PlaceLetters for
 * each. The creator runs one such search per thread. The worker tells its result through
 * boardState, and only update, on the caller's thread, hands out boards or starts a late search
 * again.
 */
#include "games/brain/wg/word_board_creator.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <numeric>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "games/brain/wg/regions.h"

namespace Tovani::Game::Brain::WG {

namespace {

/// One depth-first search, through all shapes and all chains of tiles.
struct BoardSearch {
    using Words = std::vector<std::string>;
    using Tiles = std::vector<int>;

    WordBoard& board;
    engine::Random rand;
    // Asked before each further step. A true answer makes the search return false as at a dead
    // end, so every level above unwinds in the usual way.
    std::function<bool()> givenUp;

    bool ProcessBoard() {
        int total = 0;
        for (const std::string& word : board.words) total += std::ssize(word);
        // The largest full square that the letters fill. Five letters give full 2, size 3 and one
        // extra tile; nine give full 3, size 3 and none.
        const int full = static_cast<int>(std::sqrt(total));
        board.size = full * full == total ? full : full + 1;
        for (int tile = 0; tile < board.size * board.size; ++tile)
            board.wordTiles.push_back({.used = tile / board.size < full && tile % board.size < full});
        // Without words the board has size 0 and counts as done, which keeps PlaceLetters from
        // reading words[0] of an empty list.
        return board.words.empty() || CompleteBoard(total - full * full);
    }

    // Tiles beyond the full square go to the last row first, then to the last column.
    bool CompleteBoard(int extraTilesToPick) {
        const int size = board.size;
        if (extraTilesToPick == 0) {
            Tiles all(size * size);
            std::iota(all.begin(), all.end(), 0);
            return PlaceLetters(all, board.words, 0, -1);
        }
        Tiles row, column;
        // The corner is left out of both edges. They hold 2 * (size - 1) tiles together, just
        // enough, since more extras than that would have made the next full square.
        for (int k = 0; k < size - 1; ++k) row.push_back((size - 1) * size + k), column.push_back(k * size + size - 1);
        for (Tiles* edge : {&row, &column}) {
            rand.shuffle(*edge);
            for (int tile : *edge) {
                if (givenUp()) return false;
                // A tile taken by an outer call is skipped and stays used; only the call that
                // marked a tile may unmark it.
                if (std::exchange(board.wordTiles[tile].used, true)) continue;
                if (CompleteBoard(extraTilesToPick - 1)) return true;
                board.wordTiles[tile].used = false;
            }
        }
        return false;
    }

    // Lays words[0] from letterIndex on, within the tiles of valid, and then the words after it. A
    // lastPlacedIndex of -1 lets the first letter go to any free tile. On success the letters stay
    // on the board; on failure its own are taken off again.
    bool PlaceLetters(const Tiles& valid, const Words& words, size_t letterIndex, int lastPlacedIndex) {
        if (letterIndex == words[0].size())
            return words.size() == 1 || FillRestOfWords(valid, {words.begin() + 1, words.end()});
        if (givenUp()) return false;
        Tiles candidates = GetPossibleLetterPositions(valid, lastPlacedIndex);
        rand.shuffle(candidates);
        for (int tile : candidates) {
            board.wordTiles[tile].hasLetter = true;
            board.wordTiles[tile].letter = words[0][letterIndex];
            if (PlaceLetters(valid, words, letterIndex + 1, tile)) return true;
            board.wordTiles[tile].hasLetter = false;
        }
        return false;
    }

    Tiles GetPossibleLetterPositions(Tiles valid, int fromTile) const {
        std::erase_if(valid, [&](int tile) {
            const WordTile& own = board.wordTiles[tile];
            return !own.used || own.hasLetter || (fromTile >= 0 && !touches(tile, fromTile, board.size));
        });
        return valid;
    }

    bool FillRestOfWords(const Tiles& valid, const Words& rest) {
        // A PlaceLetters that succeeded leaves its letters behind, so when a later region fails,
        // only this copy can clear the earlier ones.
        const std::vector<WordTile> before = board.wordTiles;
        Regions empty{before, board.size};
        empty.FillRegions(valid);
        for (const Regions& combination : empty.GetAllBoardRegionCombinations()) {
            const auto regions = combination.GetRegionIndexes();
            // Each region needs at least one word to fill it.
            if (regions.size() > rest.size()) continue;
            std::vector<size_t> sizes;
            for (const Tiles& region : regions) sizes.push_back(region.size());
            std::vector<Words> assignments(regions.size());
            if (!TryFitWordsIntoRegions(sizes, rest, assignments)) continue;
            size_t filled = 0;
            while (filled < regions.size() && PlaceLetters(regions[filled], assignments[filled], 0, -1)) ++filled;
            if (filled == regions.size()) return true;
            board.wordTiles = before;
        }
        return false;
    }

    // Divides the words so that each region is filled exactly, working from the last size. Sizes 3
    // and 4 with AB, CDE, FG: AB leaves 2 of the 4, CDE is too long for that, FG fits and closes
    // the region, and CDE fills the 3. The assignments become {CDE} and {FG, AB}.
    static bool TryFitWordsIntoRegions(const std::vector<size_t>& sizes, const Words& words,
                                       std::vector<Words>& assignments) {
        if (sizes.empty()) return words.empty();
        for (size_t i = 0; i < words.size(); ++i) {
            if (words[i].size() > sizes.back()) continue;
            auto sizesLeft = sizes;
            if ((sizesLeft.back() -= words[i].size()) == 0) sizesLeft.pop_back();
            Words wordsLeft = words;
            wordsLeft.erase(wordsLeft.begin() + i);
            if (!TryFitWordsIntoRegions(sizesLeft, wordsLeft, assignments)) continue;
            // Added only once the rest has fitted, so failed attempts leave no words behind.
            // Regions close from the back, so this index stays that of the region.
            assignments[sizes.size() - 1].push_back(words[i]);
            return true;
        }
        return false;
    }
};

}  // namespace

bool WordBoardCreator::StartCreatingBoard(std::string id, std::vector<std::string> words, OnBoardFinished callback,
                                          std::optional<int> randomNumberSeed, std::int64_t restartTime) {
    if (IsCreatingBoard(id)) {
        engine::logError("Could not start board creation because the id \"", id, "\" already exist.");
        return false;
    }
    const int randSeed = randomNumberSeed ? *randomNumberSeed : engine::dice().range(0, INT32_MAX);
    // The worker keeps a reference to this entry. A list leaves its entries in place when others
    // are added or removed, and also when update splices them elsewhere.
    ActiveThread& active = activeThreads.emplace_back();
    active.board = {.id = std::move(id), .words = std::move(words)};
    active.callback = std::move(callback);
    active.restartTime = restartTime;
    // Started last, because the worker reads the board and the restart time at once.
    active.thread = std::thread([&active, randSeed] {
        using namespace std::chrono;
        bool late = false;
        const auto givenUp = [&, began = steady_clock::now()] {
            late = duration_cast<milliseconds>(steady_clock::now() - began).count() >= active.restartTime;
            return late || active.aborted;
        };
        const bool done = BoardSearch{active.board, engine::Random(randSeed), givenUp}.ProcessBoard();
        // Stored after the search has ended: from here on the board may be read by the caller's
        // thread. A finished board counts even if time has run out since.
        active.boardState = done ? State::DoneSuccess : late ? State::Restart : State::DoneFailed;
    });
    return true;
}

std::vector<std::string> WordBoardCreator::CurrentlyCreatingBoards() const {
    std::vector<std::string> ids;
    for (const ActiveThread& active : activeThreads) ids.push_back(active.board.id);
    return ids;
}

// Stays true after the search has ended, until update takes the entry out.
bool WordBoardCreator::IsCreatingBoard(std::string_view id) const {
    return std::ranges::count(CurrentlyCreatingBoards(), id) > 0;
}

// Removing the entry runs its destructor, which tells the worker to stop and waits for it. The
// call therefore blocks until the search next asks givenUp, and the callback isn't called.
void WordBoardCreator::AbortBoardCreation(std::string_view id) {
    if (!activeThreads.remove_if([id](const ActiveThread& active) { return active.board.id == id; }))
        engine::logWarning("Could not abort board creation because the id \"", id, "\" does not exist.");
}

void WordBoardCreator::update() {
    std::list<ActiveThread> ended;
    // The ended entries leave the list before any callback runs. Callbacks may then start or abort
    // boards without upsetting this loop, and a restart isn't refused for its own id. The iterator
    // moves on first, as splice carries the entry off.
    for (auto next = activeThreads.begin(); next != activeThreads.end();)
        if (const auto active = next++; active->boardState != State::Processing)
            ended.splice(ended.begin(), activeThreads, active);
    for (const ActiveThread& active : ended) {
        // Only the id and the words are passed on, so the half-filled tiles are dropped. The empty
        // seed draws a new one, since the old one would repeat the same search.
        if (active.boardState != State::Restart) active.callback(active.board, active.boardState);
        else StartCreatingBoard(active.board.id, active.board.words, active.callback, {}, active.restartTime);
    }
}

}  // namespace Tovani::Game::Brain::WG

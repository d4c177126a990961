/*
 * Builds the level files for each word list. For every level it works out a number of letters,
 * draws words that add up to exactly that number, has WordBoardCreator lay them out, and writes
 * the board as text once it proves solvable. The counts of used words and the sets already taken
 * carry over from level to level within a list, which keeps its levels varied. A failure at either
 * stage throws and ends the run.
 */
#include <map>
#include <set>
#include <stdexcept>

#include "engine/core/random.h"
#include "games/brain/wg/board_state.h"
#include "games/brain/wg/categories.h"
#include "games/brain/wg/generator/word_lists.h"
#include "games/brain/wg/word_board_creator.h"
#include "tools/levels/generator.h"

namespace {

using namespace Tovani::Game::Brain::WG;
using Words = std::vector<std::string>;

/// Words of so many letters in all, the longest first. Of many draws, the one whose words have been met least.
Words chooseWords(Words all, int letters, std::map<std::string, int>& uses, std::set<Words>& taken,
                  engine::Random& random) {
    Words best;
    float leastWorn = 1e9f;
    for (int draw = 0; draw < 400; ++draw) {
        random.shuffle(all);
        Words words;
        int left = letters;
        float worn = 0;
        for (const std::string& word : all) {
            const int length = std::ssize(word);
            // Words that don't fit are skipped and later ones still tried. The cap on length keeps
            // one word from filling the board: 9 letters allow words of up to 6, and 3 letters
            // still allow 5, though never more than are left.
            if (length > left || length > std::max(5, letters / 3 + 3)) continue;
            words.push_back(word);
            left -= length;
            // Squared, so that wear is spread out: one word used three times costs 9, three words
            // used once cost 3 together.
            worn += uses[word] * uses[word];
        }
        // A fixed order lets taken recognise the same words however they were shuffled.
        std::ranges::sort(words, [](auto& a, auto& b) { return a.size() != b.size() ? a.size() > b.size() : a < b; });
        if (left == 0 && worn < leastWorn && !taken.contains(words)) best = words, leastWorn = worn;
    }
    if (best.empty()) throw std::runtime_error("too few words");
    for (const std::string& word : best) ++uses[word];
    taken.insert(best);
    return best;
}

}  // namespace

void levels::generate(const std::filesystem::path& assets) {
    // Both sources of chance start from the same seed on every run.
    engine::Random random(1);
    engine::dice().seed(1);
    WordBoardCreator creator;
    const auto write = [&](const WordBoard& board, WordBoardCreator::State state) {
        // A layout that was finished but has no solution is refused as well.
        if (state != WordBoardCreator::State::DoneSuccess || !BoardState::of(board).solution())
            throw std::runtime_error("no board for " + board.id);
        writeText(assets / boardFolder / (board.id + ".txt"), board.toText() + "\n");
    };
    for (const WordList& list : wordLists) {
        std::map<std::string, int> uses;
        std::set<Words> taken;
        const int count = GetCategoryInfo(list.category)->levelCount;
        for (int index = 0; index < count; ++index) {
            // Rises evenly from fewest to most, rounding up. With 4 to 9 letters over 4 levels
            // this gives 4, 6, 8 and 9. A category needs at least two levels, as count - 1 is the
            // divisor.
            int letters = list.fewest + ((list.most - list.fewest) * index + count - 2) / (count - 1);
            if (index % 5 == 4 && index < count - 1 && letters > 9) letters -= 2;  // a breather
            creator.StartCreatingBoard(FormatBoardId(list.category, index),
                                       chooseWords(fieldsOf(list.words, ' '), letters, uses, taken, random), write,
                                       random.range(0, INT32_MAX), 2000);
            // Drives the creator until this board is done, so only one is in the making at a time.
            for (; !creator.CurrentlyCreatingBoards().empty(); creator.update())
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
}

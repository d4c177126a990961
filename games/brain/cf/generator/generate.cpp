/*
 * Makes the level files of the five difficulties, one line of text per board. A Cut starts as
 * plain rows and is stirred by random passes, joins and splits that keep the board filled; make()
 * then stirs on and keeps a change only if countLinkings() finds no more solutions than before,
 * until one is left. harvest() gets make() as its source and likeness() to tell equal boards, and
 * rising() gets difficulty() to order them.
 */
#include <cmath>
#include <cstdlib>

#include "games/brain/cf/generator/link_counter.h"
#include "games/brain/cf/rules.h"
#include "tools/levels/generator.h"
#include "tools/levels/harvest.h"

namespace levels {
namespace {

using engine::Random;
using Tovani::Game::Brain::CF::Level;
using Path = std::vector<int>;

// Goes by column and row, since neighbouring numbers may lie in different rows: at size 5, cells 4
// and 5 differ by 1 but are not beside each other.
bool beside(int a, int b, int size) { return std::abs(a % size - b % size) + std::abs(a / size - b / size) == 1; }

/// A board cut into paths that fill it. None touches itself, or a shorter way would do.
class Cut {
public:
    // Starts with one straight path per row. From here on each cell is in exactly one path, and
    // owner holds that path's index.
    explicit Cut(int size) : size(size), owner(size * size) {
        for (int y = 0; y < size; ++y) {
            Path& row = paths.emplace_back();
            for (int x = 0; x < size; ++x) row.push_back(x + y * size);
            own(y);
        }
    }

    /// Small changes at the paths' ends that keep it whole.
    void stir(int moves, int wanted, Random& random) {
        for (int i = 0; i < moves; ++i) {
            const int count = static_cast<int>(paths.size());
            // At the wanted count 96 percent of the moves pass a cell on; otherwise 30 percent
            // join or split towards it. The count may still be off at the end, so make() checks
            // it.
            if (random.chance(count == wanted ? 0.96f : 0.7f)) pass(random);
            else if (count > wanted || (count == wanted && random.chance(0.5f))) join(random);
            else split(random);
        }
    }

    int size;
    std::vector<Path> paths;

private:
    void own(int path) {
        for (int cell : paths[path]) owner[cell] = path;
    }

    /// Whether the cell may follow the path's end without touching the rest of it.
    bool fits(const Path& path, int cell) const {
        for (int other : path)
            if (other != path.back() && beside(other, cell, size)) return false;
        return true;
    }

    /// An end of a random path, turned to the back, and a random cell next to it.
    std::pair<int, int> pickEnd(Random& random) {
        const int path = random.range(0, static_cast<int>(paths.size()));
        // A path has no direction, so turning it round only changes which end is worked on.
        if (random.chance(0.5f)) std::reverse(paths[path].begin(), paths[path].end());
        const int end = paths[path].back(), x = end % size, y = end / size, way = random.range(0, 4);
        const int toX = x + (way == 0) - (way == 1), toY = y + (way == 2) - (way == 3);
        return {path, toX < 0 || toY < 0 || toX >= size || toY >= size ? -1 : toX + toY * size};
    }

    /// The last cell of one path becomes the last of another.
    void pass(Random& random) {
        const auto [to, cell] = pickEnd(random);
        if (cell < 0 || owner[cell] == to || static_cast<int>(paths[to].size()) >= 2 * size) return;
        Path& from = paths[owner[cell]];
        // A path gives up a cell only while three remain, and only at an end, or it would fall in
        // two.
        if (from.size() <= 3) return;
        if (from.front() == cell) std::reverse(from.begin(), from.end());
        if (from.back() != cell || !fits(paths[to], cell)) return;
        from.pop_back();
        paths[to].push_back(cell);
        owner[cell] = to;
    }

    void join(Random& random) {
        const auto [to, cell] = pickEnd(random);
        if (cell < 0 || owner[cell] == to) return;
        const int from = owner[cell];
        // Built on copies, so a cell that doesn't fit leaves the board as it was.
        Path added = paths[from], whole = paths[to];
        if (added.back() == cell) std::reverse(added.begin(), added.end());
        if (added.front() != cell) return;
        for (int next : added) {
            if (!fits(whole, next)) return;
            whole.push_back(next);
        }
        // Stored before the erase, while the index still holds. The paths after the erased one
        // then move down by one, so owner is written anew.
        paths[to] = whole;
        paths.erase(paths.begin() + from);
        for (int i = 0; i < static_cast<int>(paths.size()); ++i) own(i);
    }

    void split(Random& random) {
        Path& path = random.pick(paths);
        if (path.size() < 6) return;
        // The upper bound is exclusive, so both parts keep three cells or more: 6 cells can only
        // be cut into 3 and 3.
        const int at = random.range(3, static_cast<int>(path.size()) - 2);
        // The rest is copied and the path shortened before push_back(), which may move the
        // vector's elements and leave path dangling.
        Path rest(path.begin() + at, path.end());
        path.resize(at);
        paths.push_back(rest);
        own(static_cast<int>(paths.size()) - 1);
    }

    std::vector<int> owner;
};

std::vector<int> dotsOf(int size, const std::vector<Path>& paths) {
    // Colours count from 1, because 0 marks a cell without a dot.
    std::vector<int> dots(size * size);
    for (std::size_t i = 0; i < paths.size(); ++i)
        dots[paths[i].front()] = dots[paths[i].back()] = static_cast<int>(i) + 1;
    return dots;
}

/// Steps beyond the shortest way between the dots.
int detour(const Path& path, int size) {
    // Five cells round a U are 4 steps, and with the dots 2 apart the detour is 2.
    const int a = path.front(), b = path.back();
    return static_cast<int>(path.size()) - 1 - std::abs(a % size - b % size) - std::abs(a / size - b / size);
}

int bends(const Path& path) {
    int count = 0;
    for (std::size_t i = 2; i < path.size(); ++i) count += path[i] - path[i - 1] != path[i - 1] - path[i - 2];
    return count;
}

double difficulty(const Level& level) {
    double hard = 0.25 * level.size * level.size;
    for (const Path& path : level.dotPoses) hard += detour(path, level.size) + 0.5 * bends(path);
    return hard;
}

/// Long straight lanes are dull.
bool lively(const Level& level) {
    int turns = 0;
    for (const Path& path : level.dotPoses) turns += bends(path);
    return turns * 4 >= level.size * level.size;
}

/// A board with a single solution, found by stirring on towards fewer and fewer of them.
std::optional<Level> make(int size, int colors, Random& random) {
    Cut cut(size);
    cut.stir(4000 * size, colors, random);
    double ways = 1e30;
    for (int tries = 0; tries < 250 && ways > 1; ++tries) {
        Cut next = cut;
        next.stir(tries == 0 ? 1 : random.range(3, 60), colors, random);
        if (static_cast<int>(next.paths.size()) != colors) continue;
        const double nextWays = countLinkings(size, dotsOf(size, next.paths));
        // Equal counts are accepted too, so the search can wander on instead of getting stuck.
        // ways starts so high that the first candidate with the right number of paths gets in.
        if (nextWays <= ways) cut = next, ways = nextWays;
    }
    // The cut is itself a solution, so a count of 1 means that no other exists.
    if (ways != 1) return std::nullopt;
    random.shuffle(cut.paths);
    // The first hint opens the path that is hardest to see.
    std::swap(cut.paths[0], *std::max_element(cut.paths.begin(), cut.paths.end(), [&](const Path& a, const Path& b) {
                  return detour(a, size) < detour(b, size);
              }));
    Level level{size, cut.paths};
    return level.fault().empty() && lively(level) ? std::optional(level) : std::nullopt;
}

/// The same for a board and its turned, mirrored and recoloured copies.
std::string likeness(const Level& level) {
    std::string least;
    // Three bits make the eight symmetries of a square: mirror x, mirror y, swap the axes. The
    // smallest of their texts stands for them all.
    for (int turn = 0; turn < 8; ++turn) {
        std::vector<std::pair<int, int>> pairs;
        auto turned = [&](int cell) {
            int x = cell % level.size, y = cell / level.size;
            if (turn & 1) x = level.size - 1 - x;
            if (turn & 2) y = level.size - 1 - y;
            if (turn & 4) std::swap(x, y);
            return x + y * level.size;
        };
        // Ordering the two ends and then the pairs drops direction and colour. The braces matter:
        // given a list, minmax() returns values, not references to temporaries.
        for (const Path& path : level.dotPoses)
            pairs.push_back(std::minmax({turned(path.front()), turned(path.back())}));
        std::sort(pairs.begin(), pairs.end());
        std::string text;
        for (auto [a, b] : pairs) text += char('!' + a), text += char('!' + b);
        if (least.empty() || text < least) least = text;
    }
    return least;
}

struct Board {
    int size, colors, count;
};

}  // namespace

void generate(const std::filesystem::path& assets) {
    // A difficulty's boards. They are met in one rising order, whatever their size; fewer colours are harder.
    const std::vector<Board> packs[5] = {
        {{5, 5, 18}, {5, 4, 14}, {6, 6, 22}, {6, 5, 24}, {7, 6, 16}},
        {{6, 5, 15}, {7, 7, 25}, {7, 6, 35}, {8, 7, 25}},
        {{7, 6, 15}, {8, 8, 25}, {8, 7, 35}, {9, 8, 25}},
        {{8, 7, 20}, {9, 9, 25}, {9, 8, 35}, {9, 7, 20}},
        {{9, 8, 15}, {9, 7, 15}, {10, 10, 20}},
    };
    uint64_t seed = 1;
    const auto levelsOf = [&](Board board) {
        // Each batch takes the next seed, so a new entry in the tables shifts the seeds of those
        // after it.
        return harvest<Level>(
            board.count, seed++, [&](Random& random) { return make(board.size, board.colors, random); }, likeness);
    };
    for (int pack = 0; pack < 5; ++pack) {
        std::vector<std::string> lines;
        if (pack == 0)  // the smallest boards teach
            for (const Level& level : rising<Level>(levelsOf({4, 3, 12}), 6, 6, difficulty))
                lines.push_back(level.line());
        std::vector<Level> found;
        for (const Board& board : packs[pack]) std::ranges::move(levelsOf(board), std::back_inserter(found));
        for (const Level& level : rising<Level>(found, static_cast<int>(found.size()), pack == 0 ? 9 : 5, difficulty))
            lines.push_back(level.line());
        writeLines(assets / "linkdots" / (std::to_string(pack) + ".txt"), lines);
    }
}

}  // namespace levels

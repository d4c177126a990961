/*
 * Turns a level's text into bars, checks it, and plays it as a sliding puzzle on whole cells. A
 * move is one or more calls of drag, which clamp the pull to what limit finds free, and then drop,
 * which rounds it, records it and tests for the win. Until the drop a bar's `pos` stays put and
 * only `dragged` changes. Once `solved` is set, drag and Undo do nothing.
 */
#include "games/brain/ub/rules.h"

#include <cmath>
#include <sstream>
#include <utility>

#include "engine/data/trimmed.h"

namespace Tovani::Game::Brain::UB {

std::vector<BarInfo> GetBars(std::string_view text) {
    std::vector<BarInfo> bars;
    std::istringstream rows(engine::trimmed(text));
    // Three rows have two dots, so the top row gets y = 2 and the last one 0.
    int y = static_cast<int>(std::ranges::count(text, '.'));
    for (std::string row; std::getline(rows, row, '.'); --y) {
        std::istringstream tokens(row);
        int x = 0;
        for (std::string key; tokens >> key; ++x) {
            if (key == "-") continue;
            const auto bar = std::ranges::find(bars, key, &BarInfo::key);
            if (bar == bars.end()) {
                bars.push_back({key, {x, y}, {1, 1}});
                continue;
            }
            // Rows come from the top, so the upper edge stays while `pos` moves down; the far
            // corner must be taken before `pos` changes. A bar first seen at {5, 4} and again
            // below it becomes {5, 3} with size {1, 2}.
            const Index end{std::max(bar->pos.x + bar->size.x, x + 1), bar->pos.y + bar->size.y};
            bar->pos = {std::min(bar->pos.x, x), y};
            bar->size = end - bar->pos;
        }
    }
    return bars;
}

std::optional<Level> Level::read(const engine::Json& node) {
    const auto number = [&](const char* name) { return engine::Json(engine::trimmed(node[name].text())).toInt(); };
    Level level{number("matrix"), number("move"), GetBars(node["bars"].text())};
    if (level.matrixSize < 4 || level.matrixSize > 10) return {};
    CellGrid<int> taken(level.matrixSize, level.matrixSize);
    for (const auto& [key, pos, size] : level.bars) {
        // Exactly one side must be 1: this refuses single cells, and bent bars too, whose bounding
        // box is wider than 1 both ways.
        if ((size.x == 1) == (size.y == 1)) return {};
        for (int i = 0; i < size.x * size.y; ++i)
            if (const Index cell = pos + Index{i % size.x, i / size.x}; !taken.contains(cell) || taken[cell]++)
                return {};
    }
    const auto red = std::ranges::find(level.bars, "0", &BarInfo::key);
    if (red == level.bars.end() || red->size.y != 1 || red->pos.y != level.matrixSize / 2) return {};
    return level;
}

int starsFor(int move, int designMove) {
    const float made = static_cast<float>(move), par = static_cast<float>(designMove);
    // Both bounds are inclusive: for a par of 10, 12 moves give three stars, 15 give two and 16
    // give one.
    return par * 1.2f >= made ? 3 : par * 1.5f >= made ? 2 : 1;
}

bool Bar::holds(Index cell) const {
    if (isHorizontal() ? cell.y != pos.y : cell.x != pos.x) return false;
    const auto offset = static_cast<float>((isHorizontal() ? cell.x : cell.y) - along());
    // A bar of length 2 pulled by 0.5 holds offsets 0 to 2, as a cell that is only partly covered
    // counts.
    return offset + 1 > std::min(dragged, 0.0f) && offset < static_cast<float>(length()) + std::max(dragged, 0.0f);
}

BarRegion::BarRegion(const Level& level) : matrixSize(level.matrixSize), designMove(level.designMove) {
    for (const BarInfo& info : level.bars) {
        if (info.key == "0") red = static_cast<int>(bars.size());
        bars.push_back({info.pos, info.size.x, info.size.y, info.key == "0"});
    }
}

BarRegion::Limit BarRegion::limit(int index) const {
    const Bar& bar = bars[index];
    const auto isFree = [&](int at) {
        const Index cell = bar.pos + bar.axis(at - bar.along());
        // The red bar may run three cells past the right edge, where no crate can stand.
        return at >= 0 && at < matrixSize + (bar.isRedBar ? 3 : 0) &&
               std::ranges::none_of(bars, [&](const Bar& other) { return &other != &bar && other.holds(cell); });
    };
    Limit range{bar.along(), bar.along() + bar.length() - 1};
    while (isFree(range.lowest - 1)) --range.lowest;
    while (isFree(range.highest + 1)) ++range.highest;
    return range;
}

void BarRegion::drag(int index, float cells) {
    if (solved) return;
    Bar& bar = bars[index];
    const auto [lowest, highest] = limit(index);
    // `highest` is the last cell the bar may cover, so its length comes off: with length 2 at 0
    // and `highest` 4, the pull ends at 3.
    bar.dragged = std::clamp(cells, static_cast<float>(lowest - bar.along()),
                             static_cast<float>(highest + 1 - bar.length() - bar.along()));
}

bool BarRegion::drop(int index) {
    Bar& bar = bars[index];
    const float at = static_cast<float>(bar.along()) + std::exchange(bar.dragged, 0);
    const int moveAmount = static_cast<int>(std::nearbyint(at)) - bar.along();
    // A late release after the win ends here, because every `dragged` is 0 by then, and so
    // `solved` stays true.
    if (moveAmount == 0) return false;
    bar.pos = bar.pos + bar.axis(moveAmount);
    movingSteps.push_back({index, moveAmount});
    // The red bar needn't reach the edge: one cell to the right with nothing ahead wins, while a
    // move to the left never does.
    solved = bar.isRedBar && moveAmount >= 1 && isWayOutClear();
    if (solved) letGo();
    return true;
}

void BarRegion::letGo() {
    for (Bar& bar : bars) bar.dragged = 0;
}

std::optional<int> BarRegion::Undo() {
    if (solved || movingSteps.empty()) return {};
    // Half-made drags must end first, or they could cover the cells that the undone bar returns
    // to.
    letGo();
    const auto [index, moveAmount] = movingSteps.back();
    movingSteps.pop_back();
    bars[index].pos = bars[index].pos - bars[index].axis(moveAmount);
    return index;
}

}  // namespace Tovani::Game::Brain::UB

/*
 * Holds the rules of the puzzle: reads and checks levels, keeps the state of a board, and turns
 * touches into changes of it. Cells are numbered row by row as x + y * size, and colours from 1,
 * with 0 for none. press picks up a colour, then hover extends, shortens or cuts threads, and both
 * return the Step that was made. ColorData and paths describe the same threads, so addPath and
 * removePath change the two together.
 */
#include "games/brain/cf/rules.h"

#include <algorithm>
#include <cstdlib>

#include "engine/data/json.h"

namespace Tovani::Game::Brain::CF {
namespace {

// Compares columns and rows, as the numbers alone mislead: at size 5, cells 4 and 5 follow each
// other but lie 4 + 1 = 5 steps apart.
bool neighbours(int a, int b, int size) { return std::abs(a % size - b % size) + std::abs(a / size - b / size) == 1; }

}  // namespace

std::optional<Level> Level::read(std::string_view line) {
    const auto json = engine::Json::parse(line);
    if (!json) return std::nullopt;
    Level level;
    level.size = (*json)["r"].toInt();
    for (const engine::Json& color : (*json)["l"].items()) {
        auto& path = level.dotPoses.emplace_back();
        for (const engine::Json& point : color["v"].items()) {
            const int x = point["x"].toInt(), y = point["y"].toInt();
            // Must be checked before x and y are merged: at size 5, x = 5 and y = 0 would become
            // cell 5, a valid cell of the next row.
            if (x < 0 || y < 0 || x >= level.size || y >= level.size) return std::nullopt;
            path.push_back(x + y * level.size);
        }
    }
    if (!level.fault().empty()) return std::nullopt;
    return level;
}

std::string Level::line() const {
    std::string text = engine::concat("{\"r\":", size, ",\"l\":[");
    for (const auto& path : dotPoses) {
        if (text.back() != '[') text += ',';
        text += "{\"v\":[";
        for (int cell : path) {
            if (text.back() != '[') text += ',';
            text += engine::concat("{\"x\":", cell % size, ",\"y\":", cell / size, "}");
        }
        text += "]}";
    }
    return text + "]}";
}

std::string Level::fault() const {
    if (size < 2) return "no board";
    if (dotPoses.empty() || static_cast<int>(dotPoses.size()) > mostColors) return "wrong number of colours";
    std::vector<bool> taken(size * size);
    for (const auto& path : dotPoses) {
        if (path.size() < 2) return "a path without two dots";
        for (std::size_t i = 0; i < path.size(); ++i) {
            // The range check has to precede the look into taken.
            if (path[i] < 0 || path[i] >= size * size) return "a cell off the board";
            if (taken[path[i]]) return "paths that cross";
            taken[path[i]] = true;
            if (i > 0 && !neighbours(path[i - 1], path[i], size)) return "a gap in a path";
        }
    }
    return {};
}

// Relies on a level that passed fault(), since front and back need a path that isn't empty. paths
// and linkedLines have one entry more than there are colours, because place 0 stands for no
// colour.
GameData::GameData(Level level)
    : levelData(std::move(level)),
      bsize(levelData.size),
      winLinkCount(static_cast<int>(levelData.dotPoses.size())),
      ColorData(bsize * bsize),
      DotColorData(bsize * bsize),
      paths(winLinkCount + 1),
      linkedLines(winLinkCount + 1) {
    for (int color = 1; color <= winLinkCount; ++color) {
        const auto& answer = levelData.dotPoses[color - 1];
        DotColorData[answer.front()] = DotColorData[answer.back()] = color;
    }
}

int GameData::linkedCount() const { return static_cast<int>(std::count(linkedLines.begin(), linkedLines.end(), true)); }

void GameData::addPath(int color, int cell) {
    paths[color].push_back(cell);
    ColorData[cell] = color;
}

// Cuts from the end and leaves the first kept cells; a cut also parts the pair. With 6 cells and
// kept at 2, four are freed.
void GameData::removePath(int color, std::size_t kept) {
    auto& path = paths[color];
    if (path.size() > kept) linkedLines[color] = false;
    for (; path.size() > kept; path.pop_back()) ColorData[path.back()] = 0;
}

TouchDots::Step TouchDots::press() {
    if (data.isWin || data.isHolding) return Step::none;
    Step done = Step::started;
    if (const int dot = data.DotColorData[id]) {
        if (data.locked(dot)) {
            // ShowTip joins lines without setting isWin, so a press on a locked dot also looks
            // whether all pairs are joined.
            checkWin();
            return Step::none;
        }
        data.clearOldPath(dot);
        data.pickColor = dot;
        data.addPath(dot, id);
    } else {
        const int color = data.ColorData[id];
        if (color == 0 || data.locked(color)) return Step::none;
        data.pickColor = color;
        // The pressed cell stays: pressing the third of six gives 3, and the three after it go.
        const std::size_t kept = placeIn(color) + 1;
        if (kept < data.paths[color].size()) done = Step::shortened;
        data.removePath(color, kept);
    }
    data.isHolding = true;
    becomeHead();
    return done;
}

TouchDots::Step TouchDots::hover() {
    if (data.isWin || !data.isHolding) return Step::none;
    // Once a pair is joined pickColor is 0, so moving on draws nothing until a new press.
    const Step done = data.pickColor ? extend() : Step::none;
    checkWin();
    return done;
}

TouchDots::Step TouchDots::extend() {
    if (std::abs(tx - data.lasttx) + std::abs(ty - data.lastty) != 1) return Step::none;
    const int dot = data.DotColorData[id], color = data.ColorData[id];
    const bool partner = dot == data.pickColor && data.paths[dot].front() != id;
    if ((dot == 0 && color == 0) || partner) return addColor();
    if (color == 0) return Step::none;
    if (color == data.pickColor) {
        data.removePath(color, placeIn(color) + 1);
        becomeHead();
        return Step::shortened;
    }
    if (dot != 0 || data.locked(color)) return Step::none;
    // The crossed thread loses this cell and those after it, but the head stays where it was; a
    // further hover over the freed cell can then draw into it.
    data.removePath(color, placeIn(color));
    return Step::cut;
}

TouchDots::Step TouchDots::addColor() {
    data.addPath(data.pickColor, id);
    becomeHead();
    // A dot here can only be the partner, as extend admits no other.
    if (data.DotColorData[id] == 0) return Step::drawn;
    data.linkedLines[data.pickColor] = true;
    data.pickColor = 0;
    return Step::linked;
}

std::size_t TouchDots::placeIn(int color) const {
    const auto& path = data.paths[color];
    return std::find(path.begin(), path.end(), id) - path.begin();
}

void TouchDots::becomeHead() {
    data.lasttx = tx;
    data.lastty = ty;
}

// Joined pairs alone decide; cells left bare don't matter.
void TouchDots::checkWin() {
    if (data.linkedCount() < data.winLinkCount) return;
    data.isHolding = false;
    data.isWin = true;
}

void TipController::ShowTip(GameData& data) {
    if (data.isWin) return;
    const int tipUsed = std::min(data.tipUsed + 1, data.winLinkCount);
    // Starts from an empty board, since the player's threads may lie across the answers, and
    // carries the tip count over. The third tip thus lays colours 1 to 3 anew.
    data = GameData(data.levelData);
    data.tipUsed = tipUsed;
    for (int color = 1; color <= tipUsed; ++color) {
        for (int cell : data.levelData.dotPoses[color - 1]) data.addPath(color, cell);
        data.linkedLines[color] = true;
    }
}

}  // namespace Tovani::Game::Brain::CF

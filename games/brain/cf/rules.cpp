#include "games/brain/cf/rules.h"

#include <algorithm>
#include <cstdlib>

#include "engine/data/json.h"

namespace Tovani::Game::Brain::CF {
namespace {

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
            if (path[i] < 0 || path[i] >= size * size) return "a cell off the board";
            if (taken[path[i]]) return "paths that cross";
            taken[path[i]] = true;
            if (i > 0 && !neighbours(path[i - 1], path[i], size)) return "a gap in a path";
        }
    }
    return {};
}

GameData::GameData(Level level)
    : levelData(std::move(level)),
      colorData(levelData.size * levelData.size),
      dotColorData(levelData.size * levelData.size),
      paths(levelData.dotPoses.size() + 1),
      linkedLines(levelData.dotPoses.size() + 1) {
    for (int color = 1; color <= winLinkCount(); ++color) {
        const auto& answer = levelData.dotPoses[color - 1];
        dotColorData[answer.front()] = dotColorData[answer.back()] = color;
    }
}

GameData::Step GameData::press(int cell) {
    if (won || holding) return Step::none;
    Step done = Step::started;
    if (const int dot = dotColorData[cell]) {
        if (locked(dot)) {
            checkWin();
            return Step::none;
        }
        clearOldPath(dot);
        picked = dot;
        addPath(dot, cell);
    } else {
        const int color = colorData[cell];
        if (color == 0 || locked(color)) return Step::none;
        picked = color;
        auto& path = paths[color];
        const std::size_t kept = std::find(path.begin(), path.end(), cell) - path.begin() + 1;
        if (kept < path.size()) done = Step::shortened;
        removePath(color, kept);
    }
    holding = true;
    head = cell;
    return done;
}

GameData::Step GameData::hover(int cell) {
    if (won || !holding) return Step::none;
    const Step done = picked ? step(cell) : Step::none;
    checkWin();
    return done;
}

GameData::Step GameData::step(int cell) {
    if (!besideHead(cell)) return Step::none;
    const int dot = dotColorData[cell], color = colorData[cell];
    const bool partner = dot == picked && paths[picked].front() != cell;
    if ((dot == 0 && color == 0) || partner) return addColor(cell);
    if (color == 0) return Step::none;
    auto& path = paths[color];
    const std::size_t at = std::find(path.begin(), path.end(), cell) - path.begin();
    if (color == picked) {
        removePath(color, at + 1);
        head = cell;
        return Step::shortened;
    }
    if (dot != 0 || locked(color)) return Step::none;
    removePath(color, at);
    return Step::cut;
}

void GameData::addPath(int color, int cell) {
    paths[color].push_back(cell);
    colorData[cell] = color;
}

GameData::Step GameData::addColor(int cell) {
    addPath(picked, cell);
    head = cell;
    if (dotColorData[cell] == 0) return Step::drawn;
    linkedLines[picked] = true;
    picked = 0;
    return Step::linked;
}

void GameData::release() { holding = false; }

void GameData::showTip() {
    if (won) return;
    clearData();
    tips = std::min(tips + 1, winLinkCount());
    for (int color = 1; color <= tips; ++color) {
        paths[color] = levelData.dotPoses[color - 1];
        for (int cell : paths[color]) colorData[cell] = color;
        linkedLines[color] = true;
    }
}

int GameData::linkedCount() const { return static_cast<int>(std::count(linkedLines.begin(), linkedLines.end(), true)); }

bool GameData::besideHead(int cell) const { return neighbours(cell, head, levelData.size); }

void GameData::removePath(int color, std::size_t length) {
    auto& path = paths[color];
    if (path.size() > length) linkedLines[color] = false;
    for (; path.size() > length; path.pop_back()) colorData[path.back()] = 0;
}

void GameData::clearData() {
    for (int color = 1; color <= winLinkCount(); ++color) clearOldPath(color);
    holding = false;
    picked = 0;
}

void GameData::checkWin() {
    if (linkedCount() < winLinkCount()) return;
    holding = false;
    won = true;
}

}  // namespace Tovani::Game::Brain::CF

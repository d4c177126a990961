#include "games/eliminate/tbp/level.h"

#include <sstream>

#include "engine/assets/assets.h"
#include "engine/data/json.h"
#include "games/eliminate/tbp/board.h"

namespace Tovani::Game::Eliminate::TBP {

std::optional<Level> Level::parse(std::string_view text) {
    const auto data = engine::Json::parse(text);
    if (!data || !(*data)["bricks"].isText()) return {};
    Level level{.time = (*data)["time"].toInt(), .difficulty = std::max(1, (*data)["difficulty"].toInt(1))};
    std::istringstream rows((*data)["bricks"].text());
    for (std::string row; std::getline(rows, row, '.');) {
        std::istringstream tokens(row);
        std::string& cells = level.bricks.emplace_back(Board::NUM_COL, ' ');
        std::string token;
        for (char& cell : cells)
            if (tokens >> token && token == "x") cell = 'x';
    }
    return level;
}

Level Level::readLevelData(int number) {
    for (const int n : {number, 1})
        if (const auto text = engine::readTextAsset("Data/level_" + std::to_string(n)))
            if (auto level = parse(*text)) return *level;
    return {};
}

}  // namespace Tovani::Game::Eliminate::TBP

/*
 * Reads levels from text assets; a missing asset counts as empty text, which gives no lines or a
 * null value.
 */
#include "platform/gameframework/levels/level_file.h"

#include <sstream>

#include "engine/assets/assets.h"

namespace Tovani::Game {

std::vector<std::string> levelLines(std::string_view resource) {
    std::vector<std::string> lines;
    std::istringstream text(engine::readTextAsset(resource).value_or(""));
    // Blank lines stay as entries, so an index matches its line in the asset.
    for (std::string line; std::getline(text, line);) lines.push_back(line);
    return lines;
}

engine::Json levelJson(std::string_view resource) {
    return engine::Json::parse(engine::readTextAsset(resource).value_or("")).value_or(nullptr);
}

}  // namespace Tovani::Game

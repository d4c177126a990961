/*
 * Reads progress and level data from the user's record, the settings and the level assets. Level
 * numbers and counts of passed levels are clamped to the size of a pack; an unknown pack or an odd
 * number of stars counts as 0.
 */
#include "games/brain/ls/progress.h"

#include "engine/assets/assets.h"
#include "engine/data/settings.h"
#include "platform/gameframework/levels/current_level.h"

namespace Tovani::Game::Brain::LS {

using namespace engine;

int currentPack(const GameUser& user) {
    const auto found = std::ranges::find(packNames, user["current_pack_name"].text());
    return found == std::end(packNames) ? 0 : static_cast<int>(found - packNames);
}

// `pack` indexes `fields` unchecked, so it must be 0 to 3. The fields stand in the order of
// `packNames`, which `currentPack` counts in.
int levelsPassed(const GameUser& user, int pack) {
    constexpr Name fields[] = {"beginner_best_level", "medium_best_level", "master_best_level", "expert_best_level"};
    return std::clamp(user.number(fields[pack]), 0, levelsOfAPack);
}

void chooseLevel(GameUser& user, int level) { setCurrentLevel(user, std::clamp(level, 1, levelsOfAPack)); }

int starsOf(int level) {
    const int stars = settings().getInt(concat("Rudir_level_", level, "_stars"));
    return stars >= 1 && stars <= 3 ? stars : 0;
}

std::optional<RudirDataModule> LoadLevel(Name packName, int level) {
    static std::map<std::string, RudirDataModule> GameData;
    const std::string name = concat("Data/", packName, "/Level_", level);
    if (const auto known = GameData.find(name); known != GameData.end()) return known->second;
    // A missing asset is read as empty text and refused like a broken one. Failures aren't kept,
    // so the next call reads again.
    const auto data = RudirDataModule::read(readTextAsset(name).value_or(""));
    if (data) GameData[name] = *data;
    else logWarning("no level in ", name);
    return data;
}

Json LoadDataSave() {
    if (settings().getText(DAPPID).empty())
        settings().setText(DAPPID, R"({"beginner":[],"medium":[],"expert":[],"master":[]})");
    return Json::parse(settings().getText(DAPPID)).value_or(Json{});
}

}  // namespace Tovani::Game::Brain::LS

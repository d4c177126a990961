/*
 * Holds the fixed table of word categories with the daily puzzle beside it, and finds an entry by
 * its name.
 */
#pragma once
#include <algorithm>
#include <string_view>

namespace Tovani::Game::Brain::WG {

struct CategoryInfo {
    std::string_view name, displayName, description, icon;
    int levelCount = 25;
};

// Kept out of the table below, so sums over the categories leave the daily puzzle out.
inline constexpr std::string_view dailyPuzzleId = "DailyPuzzle";
inline constexpr CategoryInfo DailyPuzzleInfo{dailyPuzzleId, "每日一题", "", "sun-with-face", 30};
inline constexpr CategoryInfo categoryInfos[]{
    {"Animals", "动物", "2-4", "panda"},          {"Food", "美食", "3-4", "croissant"},
    {"Body", "身体和衣服", "3-4", "t-shirt"},     {"Home", "家", "3-5", "house"},
    {"Nature", "大自然", "4-5", "rainbow"},       {"School", "学校", "4-5", "books"},
    {"Play", "运动和游戏", "4-6", "soccer-ball"}, {"Travel", "旅行", "5-6", "airplane"},
};

/// The daily puzzle's too; none for an unknown name.
inline const CategoryInfo* GetCategoryInfo(std::string_view name) {
    if (name == dailyPuzzleId) return &DailyPuzzleInfo;
    // The pointer leads into constant data that lasts as long as the program, so callers may keep
    // it.
    const auto found = std::ranges::find(categoryInfos, name, &CategoryInfo::name);
    return found == std::end(categoryInfos) ? nullptr : found;
}

}  // namespace Tovani::Game::Brain::WG

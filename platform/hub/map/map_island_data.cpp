
/*
 * Keeps the islands as one JSON text in the settings. GetIslands reads it, or builds and saves the
 * built-in islands if there is none to use. The unlocking functions load the whole list, change it
 * and write it back, so lists that callers already hold do not change.
 */
#include "platform/hub/map/map_island_data.h"

#include "engine/data/settings.h"

namespace Tovani::Game::Lobby {

namespace {

constexpr const char* islandsKey = "MapIslandData";

void UpdateIslandsData(const std::vector<MapIslandData>& datas) {
    engine::settings().setText(islandsKey, engine::toJson(datas));
    engine::settings().save();
}

std::vector<MapIslandData> InitIslandsData() {
    constexpr struct {
        const char* key;
        int gameNumber, price;
    } builtIn[] = {{"shop", 1, 1},     {"Explore", 3, 0}, {"Eliminate", 12, 10}, {"Agile", 20, 10},  {"Brain", 14, 10},
                   {"Defence", 8, 10}, {"Racing", 6, 10}, {"Boring", 14, 10},    {"Crackpot", 3, 10}};
    std::vector<MapIslandData> datas;
    for (const auto& island : builtIn) {
        // The index equals the position in the list, and UnLocked relies on that: shop is 0,
        // Explore is 1.
        const int index = static_cast<int>(datas.size());
        // Only the shop starts unlocked; Explore is locked although its price is 0. The shop also
        // gets its name here, as GetMapTitle has none for it.
        datas.push_back({.index = index,
                         .name = std::string(index == 0 ? "购物岛" : GetMapTitle(island.key)),
                         .englishName = island.key,
                         .sence = "",
                         .gameNumber = island.gameNumber,
                         .locked = index != 0,
                         .price = island.price});
    }
    UpdateIslandsData(datas);
    return datas;
}

}  // namespace

std::vector<MapIslandData> MapIslandData::GetIslands() {
    const auto stored = engine::fromJson<std::vector<MapIslandData>>(engine::settings().getText(islandsKey));
    // A stored list wins over the built-in table, so a change to that table does not reach players
    // who already have one.
    return stored && !stored->empty() ? *stored : InitIslandsData();
}

void MapIslandData::UnLocked(int index) {
    auto datas = GetIslands();
    // An index outside the list changes nothing and saves nothing.
    if (index < 0 || index >= std::ssize(datas)) return;
    datas[static_cast<std::size_t>(index)].locked = false;
    UpdateIslandsData(datas);
}

void MapIslandData::UnLockedAll() {
    auto datas = GetIslands();
    for (MapIslandData& island : datas) island.locked = false;
    UpdateIslandsData(datas);
}

std::string_view GetMapTitle(std::string_view name) {
    constexpr std::pair<std::string_view, std::string_view> titles[] = {
        {"Agile", "挑战岛"},    {"Ball", "球球岛"},    {"Boring", "无聊岛"},    {"Brain", "智慧岛"},
        {"Crackpot", "奇葩岛"}, {"Defence", "攻防岛"}, {"Eliminate", "开心岛"}, {"Happy", "开心岛"},
        {"Explore", "探险岛"},  {"Ninja", "忍者岛"},   {"Plane", "飞机岛"},     {"Racing", "赛车岛"},
        {"Message", "信息岛"},  {"Lucky", "幸运岛"}};
    for (const auto& [key, title] : titles)
        if (key == name) return title;
    return {};
}

}  // namespace Tovani::Game::Lobby

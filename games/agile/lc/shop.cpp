/*
 * Builds the list of skins for sale and opens the shop on it. skins bundles the items with the
 * purse that pays for them and with the functions that load and store the choice, and
 * ShowShopCanvas adds the shop's texts and behaviour. Ownership and selection live in the
 * settings, coins in the game's record.
 */
#include "games/agile/lc/shop.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"

namespace Tovani::Game::Agile::LC {

using engine::settings;

constexpr const char* selectedKey = "Launcher_selected_Item";

Wardrobe skins(const GameSpec& game) {
    Wardrobe::Items items;
    for (auto [title, sprite] : {std::pair{"渡渡鸟", "dodo"},
                                 {"小黄鸡", "front-facing-baby-chick"},
                                 {"椰子", "coconut"},
                                 {"小猴", "monkey-face"},
                                 {"菠萝", "pineapple"},
                                 {"河豚", "blowfish"},
                                 {"外星来客", "alien"}}) {
        // The position in the list gives both price and key: the third entry costs 20 and is kept
        // as "LauncherItem 2". Reordering the entries would move stored ownership to other skins.
        const int index = static_cast<int>(items.size());
        items.push_back({title, 10 * index, engine::concat("LauncherItem ", index), sprite});
    }
    const auto Save = [](const Wardrobe::Items& skins, int selectedItem) {
        // Writes 1 for a skin that is free or already stored as 1, and 0 otherwise, so a purchase
        // must be in the settings before this runs.
        for (const auto& skin : skins) settings().setInt(skin.key, skin.price == 0 || settings().getInt(skin.key) == 1);
        settings().setInt(selectedKey, selectedItem);
    };
    return {.items = items,
            .purse = Purse::inRecord(game, "gold_coins"),
            .choice = {Wardrobe::Choice::asIndex(selectedKey).read, Save}};
}

void ShowShopCanvas(Shell& shell) {
    openWardrobeRow(shell, skins(shell.spec),
                    {.title = "商店",
                     .wearText = "SELECT",
                     .wornText = "SELECTED",
                     .priceText = [](int price) { return engine::concat("PRICE:", price); },
                     .refusesSilently = true,
                     .lockedSprite = "egg",
                     .wraps = true,
                     .opensAt = 0});
}

}  // namespace Tovani::Game::Agile::LC

/*
 * Keeps the table of skins and offers it to the shared wardrobe. start writes the first owned and
 * selected flags to the settings; wardrobe then walks the categories and hands over the titles,
 * prices and the same setting keys, with the game's money as purse. Both build their keys with
 * ShopItem::key, so the two must stay in step.
 */
#include "games/boring/cme/shop.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"

namespace Tovani::Game::Boring::CME {

using namespace engine;

namespace {

struct Category {
    const char* name;
    int id;
};
struct ShopItem {
    const char *name, *title, *item;
    int id, price, categoryID;

    // Joins prefix, name and id without a separator, as in ItemBoughtLamb1. Changing a name or id
    // in the table therefore cuts players off from what they have stored under the old key.
    std::string key(const char* prefix) const { return concat(prefix, name, id); }
};

constexpr Category categories[]{{"农场", 0}, {"伙伴", 1}, {"山林", 2}};
// The columns are name, title, picture, id, price and category id. The skin with id 0 is the one
// given at the start.
constexpr ShopItem items[]{{"Piglet", "小猪", "pig-face", 0, 0, 0},
                           {"Lamb", "小羊", "ewe", 1, 2, 0},
                           {"Calf", "小牛", "cow", 2, 4, 0},
                           {"Foal", "小马", "horse-face", 3, 6, 1},
                           {"Puppy", "小狗", "dog", 4, 10, 1},
                           {"Hare", "小兔", "rabbit", 5, 14, 1},
                           {"Monkey", "小猴", "monkey-face", 6, 18, 2},
                           {"Boar", "野猪", "boar", 7, 24, 2},
                           {"Wolf", "小狼", "wolf", 8, 30, 2}};

std::vector<ShopItem> GetItemsInCategory(int categoryID) {
    std::vector<ShopItem> found;
    std::ranges::copy_if(items, std::back_inserter(found), [=](auto& item) { return item.categoryID == categoryID; });
    return found;
}

std::vector<ShopItem> GetItemsInCategory(std::string_view categoryName) {
    const auto named = std::ranges::find(categories, categoryName, &Category::name);
    // An unknown name falls back to category id 0 instead of giving an empty list.
    return GetItemsInCategory(named == std::end(categories) ? 0 : named->id);
}

// Gives the position in categories, not the id, or -1 when no category has that id.
int GetCategoryIndex(int id) {
    const auto found = std::ranges::find(categories, id, &Category::id);
    return found == std::end(categories) ? -1 : static_cast<int>(found - categories);
}

std::vector<std::string> CategoriesToStringArray() {
    std::vector<std::string> names;
    for (const Category& category : categories) names.push_back(category.name);
    return names;
}

constexpr int categoryIndex = -1;  // the one category on show; below 0: all

}  // namespace

void Shop::start() {
    // Without this check every start would set the flags back and wipe out bought skins.
    if (settings().getInt("LounchCount") != 0) return;
    settings().setInt("LounchCount", 1);
    // The comparison is stored as a number: 1 for Piglet under both prefixes, 0 for the other
    // skins.
    for (const ShopItem& item : items)
        for (const char* prefix : {"ItemBought", "ItemSelected"}) settings().setInt(item.key(prefix), item.id == 0);
    settings().save();
}

Wardrobe Shop::wardrobe(const GameSpec& game) {
    Wardrobe::Items shown;
    std::vector<std::string> selected;
    for (const std::string& name : CategoriesToStringArray())
        for (const ShopItem& item : GetItemsInCategory(name)) {
            // With categoryIndex at -1 the first test fails and nothing is skipped.
            if (categoryIndex >= 0 && GetCategoryIndex(item.categoryID) != categoryIndex) continue;
            // Both lists grow together, so the flag at a position in selected belongs to the item
            // at that position in shown.
            shown.push_back({item.title, item.price, item.key("ItemBought"), item.item});
            selected.push_back(item.key("ItemSelected"));
        }
    return {.items = shown, .purse = Purse::inRecord(game, "money"), .choice = Wardrobe::Choice::asFlags(selected)};
}

}  // namespace Tovani::Game::Boring::CME

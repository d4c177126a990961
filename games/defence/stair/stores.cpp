/*
 * Builds the wardrobes for guns and skins and keeps their rows in small text files. A StoreFile
 * holds the initial rows, lays the saved ones over them and writes them all back. A row's position
 * is its identity: titles, pictures, the chosen index and the file all go by it, so rows can't be
 * reordered in one place alone.
 */
#include "games/defence/stair/stores.h"

#include <sstream>

#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game::Defence::MG {

using namespace engine;

namespace {

struct StoreRow {
    int Price;  // of a skin: its necessary level
    bool Bought = false, Used = false;
};
using StoreRows = std::vector<StoreRow>;

/// A version line, then a line a row.
struct StoreFile {
    // Has to match the first line of a file exactly, or the whole file is passed over and the
    // initial rows are used.
    static constexpr const char* version = "rows 1";
    const char* name;
    StoreRows initial;

    StoreRows LoadData() const {
        StoreRows rows = initial;
        const auto text = files::read(name);
        if (!text) return rows;
        std::istringstream in(*text);
        if (std::string first; !std::getline(in, first) || first != version)
            return logWarning(name, " can't be read"), rows;
        StoreRow saved{};
        // Stops at the first row that doesn't parse, and that row and those after it keep their
        // initial values. Rows beyond the initial count are left unread.
        for (size_t i = 0; i < rows.size() && in >> saved.Price >> saved.Bought >> saved.Used; ++i)
            if (saved.Price >= 0) rows[i] = saved;
        return rows;
    }
    void SaveData(const StoreRows& rows) const {
        std::string text = concat(version, "\n");
        for (const StoreRow& row : rows)
            text += concat(row.Price, row.Bought ? " 1" : " 0", row.Used ? " 1\n" : " 0\n");
        if (!files::write(name, text)) logWarning(name, " can't be written");
    }
    Wardrobe::Choice choice(const char* key) const {
        const auto setting = Wardrobe::Choice::asIndex(key);
        return {setting.read, [this, setting](const Wardrobe::Items& items, int id) {
                    setting.write(items, id);
                    // Loaded afresh so that purchases saved since the wardrobe was made aren't
                    // overwritten. The lambda holds `this`, so a StoreFile has to outlive its
                    // wardrobes, as the two constants below do.
                    StoreRows rows = LoadData();
                    for (int i = 0; i < std::ssize(rows); ++i) rows[i].Used = i == id;
                    SaveData(rows);
                }};
    }
};

const StoreFile gunFile{"gun.data", {{0, true, true}, {60}, {150}, {300}, {500}, {900}}};
const StoreFile skinFile{"skin.data", {{1, true, true}, {2}, {3}, {4}, {5}, {7}}};

}  // namespace

Wardrobe GunStore(const GameSpec& spec) {
    constexpr const char* titles[]{"软木枪", "长管枪", "散弹枪", "四连发", "神射枪", "八连发"};
    const StoreRows rows = gunFile.LoadData();
    Wardrobe store{.purse = Purse::inRecord(spec, "gold_coins"), .choice = gunFile.choice("ZorureDidCurrenWeapon")};
    for (size_t i = 0; i < rows.size(); ++i) store.items.push_back({titles[i], rows[i].Price, concat(i)});
    // Shared by both lambdas, so a purchase shows on the cards at once without reading the file
    // again.
    const auto GunList = std::make_shared<StoreRows>(rows);  // the cards ask in every frame
    store.ownership = {[GunList](const Wardrobe::Item& gun) { return (*GunList)[std::stoi(gun.key)].Bought; },
                       [GunList](const Wardrobe::Item& gun) {
                           (*GunList)[std::stoi(gun.key)].Bought = true;
                           gunFile.SaveData(*GunList);
                       }};
    return store;
}

Wardrobe SkinManager(const GameSpec& spec) {
    constexpr const char* skins[][2]{{"牛仔", "cowboy-hat-face"}, {"骏马", "horse-face"},  {"灰狼", "wolf"},
                                     {"小丑", "clown-face"},      {"猴子", "monkey-face"}, {"外星人", "alien"}};
    const StoreRows rows = skinFile.LoadData();
    // The level stands in for money and counts as at least 1, which covers the first skin's price.
    // The lambda keeps a reference, so `spec` has to outlive the wardrobe.
    Wardrobe store{.purse = {"trophy", [&spec] { return Decimal(std::max(1, GameRecord::of(spec).user().level)); }},
                   .choice = skinFile.choice("ZorureDidCurrenSkin"),
                   .keepsWorn = true};
    for (size_t i = 0; i < rows.size(); ++i) store.items.push_back({skins[i][0], rows[i].Price, "", skins[i][1]});
    return store;
}

}  // namespace Tovani::Game::Defence::MG

/*
 * Builds the avatar shop's wardrobe: what is for choice, where the gem balance comes from, and how
 * the choice is read from and written to the game's record. The record holds the sprite's name,
 * not its index.
 */
#pragma once
#include "platform/account/base_user.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game::DederIzoreva {

constexpr int Avatar_2_RequiredDiamonds = 200, Avatar_3_RequiredDiamonds = 800;

/// The gems are only compared, and only when choosing: the avatar in use stays the player's.
inline Wardrobe ShopAvatar(const GameSpec& spec) {
    using Items = Wardrobe::Items;
    // Kept by reference here and in the setter below, so `spec` must outlive the wardrobe.
    const auto chosen = [&spec] { return GameRecord::of(spec).user()["playerAvatars"].text(); };
    return {
        .items = {{"星星", 0, "", "glowing-star"},
                  {"月亮", Avatar_2_RequiredDiamonds, "", "crescent-moon"},
                  {"太阳", Avatar_3_RequiredDiamonds, "", "sun-with-face"}},
        .purse = {"gem-stone", [] { return BaseUser::GetLuckyGems(); }},
        .choice = {[chosen](const Items& all) {
                       // A name that isn't on the list gives 3, one past the last item.
                       return static_cast<int>(std::ranges::find(all, chosen(), &Wardrobe::Item::sprite) - all.begin());
                   },
                   [&spec](const Items& all, int id) {
                       GameRecord::of(spec).user().set("playerAvatars", all[id].sprite);
                       GameRecord::of(spec).save();
                   }},
        .keepsWorn = true};
}

}  // namespace Tovani::Game::DederIzoreva

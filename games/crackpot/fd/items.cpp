/*
 * Holds the tables of pictures and prefabs, and lets items fall from them at random intervals.
 * `Spawner::advance` counts down a delay, picks a prefab, then one of its pictures, and appends
 * the item at a place drawn beforehand. Items point into the static picture table, so their
 * pointers stay valid and two items with the same picture have equal pointers, on which the combo
 * rests.
 */
#include "games/crackpot/fd/items.h"

#include "engine/core/ensure.h"

namespace Tovani::Game::Crackpot::FD {

const Sprite& spriteNamed(std::string_view name) {
    constexpr std::string_view orange = "#FF7B07FF", yellow = "#FFED00FF", red = "#D00002FF", purple = "#8A0092FF",
                               brown = "#AC5900FF", green = "#0DAE00FF", plain = "#FF0";
    // A row that stops early takes the defaults of `Sprite`: the clock has width 0.84. Changing a
    // width also changes how easily the item is touched.
    static constexpr Sprite all[]{{"F01", "tangerine", orange},
                                  {"F02", "banana", yellow, 0.9f},
                                  {"F03", "mango", orange},
                                  {"F04", "red-apple", red},
                                  {"F05", "strawberry", red, 0.8f},
                                  {"F06", "lemon", yellow, 0.8f},
                                  {"F07", "carrot", orange, 0.9f},
                                  {"F08", "cherries", red},
                                  {"F09", "grapes", purple, 0.9f},
                                  {"F10", "watermelon", red, 0.96f},
                                  {"F11", "hot-dog", brown, 0.96f},
                                  {"F12", "meat-on-bone", red, 0.96f},
                                  {"F13", "kiwi-fruit", green, 0.8f},
                                  {"F14", "poultry-leg", brown, 0.9f},
                                  {"F15", "pineapple", yellow, 1},
                                  {"F16", "pear", green},
                                  {"Coin", "coin", plain, 0.76f},
                                  {"Bag", "money-bag", plain, 0.9f},
                                  {"Girl", "princess", plain, 0.86f},
                                  {"Bomb", "bomb", plain, 0.8f},
                                  {"Clock", "alarm-clock"}};
    const auto found = std::ranges::find(all, name, &Sprite::name);
    // `find` gives the end for an unknown name, so this check has to come before the dereference.
    engine::ensure(found != std::end(all), "no such item picture");
    return *found;
}

// Apples and hot dogs come often, so that combos can be built on them.
std::span<const Prefab> Spawner::prefabs() {
    // The order matters: the first `normalPrefabs` rows, down to the blank line, are the normal
    // game, and the king draws from all of them. Money thus has 1 row of 12 in the normal game but
    // 5 of 20 for the king, and bombs 2 of 12 against 4 of 20. A row added to the upper block
    // needs a higher `normalPrefabs`.
    static const Prefab all[]{{Tag::Fruit, {"F04"}, 2.6f},
                              {Tag::Fruit, {"F04"}, 3},
                              {Tag::Fruit, {"F04"}, 3.4f},
                              {Tag::Fruit, {"F04", "F05", "F08", "F10"}, 3},
                              {Tag::Fruit, {"F01", "F02", "F03", "F06", "F07", "F09", "F13", "F15", "F16"}, 3},
                              {Tag::Hotdog, {"F11"}, 3},
                              {Tag::Hotdog, {"F11", "F12", "F14"}, 3.4f},
                              {Tag::Money, {"Coin"}, 3.8f},
                              {Tag::Girl, {"Girl"}, 2, 0},
                              {Tag::Bomb, {"Bomb"}, 2.4f, 0},
                              {Tag::Bomb, {"Bomb"}, 3.2f, 0},
                              {Tag::Time, {"Clock"}, 3.6f, 20},

                              {Tag::Money, {"Coin"}, 4.2f},
                              {Tag::Money, {"Coin"}, 4.6f},
                              {Tag::Money, {"Coin"}, 5},
                              {Tag::Money, {"Coin", "Bag"}, 4.4f},
                              {Tag::Bomb, {"Bomb"}, 4.4f, 0},
                              {Tag::Bomb, {"Bomb"}, 5.4f, 0},
                              {Tag::Girl, {"Girl"}, 2.6f, 0},
                              {Tag::Time, {"Clock"}, 4.8f, 20}};
    return all;
}

// Adds at most one item a call, at the end of the list, where `GameManager::advance` picks it up
// with `back()`. The countdown goes on while the spawner is disabled, so enabling it doesn't
// release a heap of items.
bool Spawner::advance(float seconds, std::vector<Item>& items, int score, bool playNormal, engine::Random& dice) {
    if ((delay -= seconds) > 0) return false;
    ResetDelay(score, dice);
    if (!enable) return false;
    const auto choice = playNormal ? prefabs().first(normalPrefabs) : prefabs();
    const Prefab& prefab = dice.pick(choice);
    items.push_back({prefab.tag,
                     &spriteNamed(dice.pick(prefab.sprites)),
                     {nextX, height},
                     {0, -prefab.speed},
                     dice.range(-prefab.torque, prefab.torque)});
    // Drawn after the item has used the old value. The result lies between -2 and 2 in quarter
    // steps, within the dragon's reach of 2.2 either way.
    nextX = 0.25f * static_cast<float>(dice.range(-8, 8));
    return true;
}

void Spawner::ResetDelay(int score, engine::Random& dice) {
    // The wait is 1 to 2 seconds up to a score of 100, half of that up to 200 and a third above. A
    // negative score counts as the slowest case.
    delay = dice.range(delayRange.x, delayRange.y) / (score <= 100 ? 1.0f : score <= 200 ? 2.0f : 3.0f);
}

}  // namespace Tovani::Game::Crackpot::FD

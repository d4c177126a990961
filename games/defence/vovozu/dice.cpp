/*
 * Works out what a die does and costs from its colour and level, and lays out the points it shoots
 * from. Item's constructor and Upgrade() both go through statsOf(), which needs a level from 1 to
 * topLevel.
 */
#include "games/defence/vovozu/dice.h"

namespace Tovani::Game::VovoZU {

Stats statsOf(Type type, int level) {
    constexpr int damage[][topLevel]{{1, 3, 6, 10, 16, 25}, {1, 3, 5, 7, 10, 13}, {1, 2, 4, 6, 8, 11}, {}};
    constexpr int splits[]{1, 1, 2, 3, 4, 5}, gold[]{5, 10, 20, 30, 30, 35};
    constexpr int upgrade[][topLevel]{{100, 200, 450, 900, 2000, 2000}, {200, 400, 800, 1600, 3000, 3000}};
    constexpr float blackRate[]{1.5f, 1.5f, 2, 2.5f, 3, 3}, yellowRate[]{0.2f, 0.2f, 0.2f, 0.25f, 0.3f, 0.4f};
    constexpr float slowing[]{0.15f, 0.2f, 0.25f, 0.3f, 0.4f, 0.5f};
    const int i = level - 1;
    // The rate is divided by the level because every point fires once in a cycle: a black die of
    // level 3 makes 2 / 3 cycles, which is 2 shots a second.
    return {.fireRate = (type == Black    ? blackRate[i]
                         : type == Yellow ? yellowRate[i]
                                          : 1) /
                        level,
            .dmg = damage[type][i],
            .howmanySplits = type == Red ? splits[i] : 0,
            .goldRate = type == Yellow ? gold[i] : 0,
            .upgradeCost = upgrade[type == Yellow][i],
            .slowpercent = type == Blue ? slowing[i] : 0};
}

int priceAfter(int owned) {
    constexpr float priceModifyier = 1.1f;
    int cost = 20;
    // Adds a tenth, cuts to whole tens and adds 10: 20, 30, 40, 50. The limit stops the growth
    // before an int could overflow.
    for (; owned > 0 && cost < 1'000'000'000; --owned) cost = static_cast<int>(cost * priceModifyier) / 10 * 10 + 10;
    return cost;
}

Item::Item(Type type, int level, Vec2 at, float turn)
    : type(type), level(level), at(at), turn(turn), fireCountdown(type == Black || type == Yellow ? 1 : 0) {
    const auto add = [&](Vec2 place) {
        // Splits the cycle among the points: 1.5 seconds over 3 points gives 0.5.
        points.push_back({place.rotated(turn), 1 / statsOf(type, level).fireRate / level});
    };
    constexpr Vec2 pairs[]{{1, 1}, {-1, 1}, {1, 0}};
    // Odd levels get the centre, and each pair adds two opposite points: level 5 is 1 + 2 * 2.
    if (level % 2) add({});
    for (int i = 0; i < level / 2; ++i) add(pairs[i]), add(-pairs[i]);
}

void Item::Upgrade() {
    // Building anew also resets countdowns, age and points.
    if (level < topLevel) *this = Item(type, level + 1, at, turn);
}

}  // namespace Tovani::Game::VovoZU

/*
 * Holds the balance of the game as compile-time tables: what planes earn, what airlines cost and
 * give, and what each new level brings. The tables start at different levels, so each has its own
 * offset from level to index. `LevelUpBonus::of` joins the two bonus tables and continues them by
 * formula beyond their end.
 */
#pragma once
#include <array>
#include <cmath>

namespace Tovani::Game::Casual::DuvorOdova {

struct PlaneTemplate {
    // A double, since the upper levels pass the range of a 32-bit integer.
    double earnings;  ///< coins a lap
    float speed;      ///< units a second
};

/// Up to the fruit's target each earns five times what the one before does, so that merging pays and the way there
/// takes minutes. Beyond it they grow more slowly.
inline constexpr std::array<PlaneTemplate, 20> planeTemplates{{
    {60, 4},
    {300, 4.25f},
    {1'500, 4.5f},
    {7'500, 4.75f},
    {38'000, 5},
    {190'000, 5.25f},
    {940'000, 5.5f},
    {4'700'000, 5.75f},
    {23'000'000, 6},
    {120'000'000, 6.25f},
    {590'000'000, 6.5f},
    {2'900'000'000, 6.75f},
    {7'000'000'000, 7},
    {17'000'000'000, 7.25f},
    {40'000'000'000, 7.5f},
    {97'000'000'000, 7.75f},
    {230'000'000'000, 8},
    {560'000'000'000, 8.25f},
    {1'300'000'000'000, 8.5f},
    {3'200'000'000'000, 8.75f},
}};
// Follows the table: another row raises the top level, and with it the number of cards in the
// shop.
constexpr int topLevel = planeTemplates.size();
// Both are distances, so a lap at level 1 takes 28 / 4 = 7 seconds. `goalAt` is half a lap.
constexpr float lapLength = 28, goalAt = 14;

enum class BonusType { Coin, Ruby, Park_Airline, Park_Airline_Ruby };

namespace Const {
using enum BonusType;
// Zero-based like the shop's indexes: level 9 is the first plane that costs rubies.
constexpr int RUBY_PLANE_INDEX = 8;
// These are factors, not percentages, read at `airline level - 1`. Keep this array one entry
// longer than the prices, as level 1 has a factor but isn't sold.
inline constexpr std::array AIRLINE_INCREASE_PERCENT{1.0, 1.1, 1.2, 1.5, 2.0, 3.0};
inline constexpr std::array AIRLINE_LEVEL_PRICES{20, 100, 1000, 15000, 300000};
// The first entry belongs to level 2. Entry n here and entry n of `LEVEL_BONUS_VALUE` describe one
// bonus, so both arrays must keep the same length and order.
inline constexpr std::array LEVEL_BONUS{Park_Airline,
                                        Coin,
                                        Park_Airline,
                                        Ruby,
                                        Coin,
                                        Park_Airline_Ruby,
                                        Coin,
                                        Ruby,
                                        Park_Airline,
                                        Coin,
                                        Coin,
                                        Ruby,
                                        Park_Airline_Ruby,
                                        Coin,
                                        Coin,
                                        Park_Airline,
                                        Coin,
                                        Park_Airline_Ruby,
                                        Coin,
                                        Park_Airline_Ruby};
inline constexpr std::array LEVEL_BONUS_VALUE{1,     1000, 1,  3,     2000,  5, 5000,  5,  1,     8000,
                                              12000, 8,    10, 20000, 30000, 1, 50000, 20, 80000, 30};
}  // namespace Const

struct LevelUpBonus {
    BonusType type;
    int value;

    // `level` must be at least 2, the first level with a bonus, because `level - 2` is used as an
    // index.
    static LevelUpBonus of(int level) {
        if (level - 2 < std::ssize(Const::LEVEL_BONUS))
            return {Const::LEVEL_BONUS[level - 2], Const::LEVEL_BONUS_VALUE[level - 2]};
        // From level 22 on the formulas take over: 22 gives 10000 * 22 - 50000 = 170000 coins, and
        // 23 gives 46 rubies.
        if (level % 2) return {BonusType::Ruby, 2 * level};
        return {BonusType::Coin, 10000 * level - 50000};
    }
    // For `Park_Airline_Ruby` both this and `givesRuby` are true, so test them independently
    // instead of as alternatives.
    bool givesPlace() const { return type == BonusType::Park_Airline || type == BonusType::Park_Airline_Ruby; }
    bool givesRuby() const { return type == BonusType::Ruby || type == BonusType::Park_Airline_Ruby; }
};

}  // namespace Tovani::Game::Casual::DuvorOdova

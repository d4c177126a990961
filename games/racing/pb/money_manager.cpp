/*
 * Holds the coins and the levels of the two upgrades, which are indices into the tables below. The
 * constructor reads them from the settings, and Buy and AddMoney write all three back after each
 * change, so nothing has to be saved separately.
 */
#include "games/racing/pb/money_manager.h"

#include "engine/data/settings.h"
#include "games/racing/pb/numbers.h"

namespace Tovani::Game::Racing::PB {

using engine::settings;

namespace {

// The damage leaps at the levels at which the blocks' hit points do, so that no level is a step back.
constexpr int dmgUpgrade[]{5,  7,  8,   9,   10,  14,  16,  18,  20,  22,  25,  36,  40,  45,  50,
                           56, 92, 100, 111, 230, 250, 275, 300, 330, 360, 395, 430, 470, 515, 560};
constexpr float atkSpeedUpgrade[]{0.22f,  0.21f, 0.2f,   0.193f, 0.186f, 0.18f,  0.165f,
                                  0.148f, 0.13f, 0.115f, 0.098f, 0.08f,  0.065f, 0.048f};
// Steep at first: a plane that nobody steers earns too little to grow strong.
constexpr int costs[]{0,      60,     1500,   2400,   2600,   2800,   3000,   3300,   3600,    4000,
                      5000,   7000,   12000,  22000,  36000,  48000,  62000,  80000,  100000,  130000,
                      180000, 240000, 310000, 400000, 500000, 620000, 760000, 920000, 1100000, 1300000};
// price() looks up the cost of a level by that level's own index, so there must be a cost for the
// last level of either upgrade.
static_assert(std::size(costs) >= std::max(std::size(dmgUpgrade), std::size(atkSpeedUpgrade)));

constexpr int lastLevel(Upgrade upgrade) {
    return static_cast<int>(upgrade == Upgrade::damage ? std::size(dmgUpgrade) : std::size(atkSpeedUpgrade)) - 1;
}

}  // namespace

// Stored values are forced into range, as a level outside its table would read past the array.
MoneyManager::MoneyManager()
    : money(std::max(0, settings().getInt(MONEY))),
      currentDmg(std::clamp(settings().getInt(DMG), 0, lastLevel(Upgrade::damage))),
      currentAtkSpeed(std::clamp(settings().getInt(ATKSPEED), 0, lastLevel(Upgrade::atkSpeed))) {}

int MoneyManager::dmg() const { return dmgUpgrade[currentDmg]; }
float MoneyManager::atkSpeed() const { return atkSpeedUpgrade[currentAtkSpeed]; }

std::optional<int> MoneyManager::price(Upgrade upgrade) const {
    // At the last level there is no next cost to look up. From level 0 the price is costs[1], 60.
    if (level(upgrade) == lastLevel(upgrade)) return {};
    return costs[level(upgrade) + 1];
}

bool MoneyManager::Buy(Upgrade upgrade) {
    if (!affords(upgrade)) return false;
    // The price depends on the level, so it is taken off before the level rises. affords() has
    // already ruled out the last level, where there is no price.
    money -= *price(upgrade);
    ++(upgrade == Upgrade::damage ? currentDmg : currentAtkSpeed);
    save();
    return true;
}

void MoneyManager::AddMoney(int n) {
    // The sum is made as a double, so that it cannot overflow an int before it is cut.
    money = saturated(1.0 * money + n);
    save();
}

void MoneyManager::save() const {
    settings().setInt(MONEY, money);
    settings().setInt(DMG, currentDmg);
    settings().setInt(ATKSPEED, currentAtkSpeed);
    settings().save();
}

}  // namespace Tovani::Game::Racing::PB

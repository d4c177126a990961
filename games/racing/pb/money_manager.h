#pragma once
#include <optional>

namespace Tovani::Game::Racing::PB {

enum class Upgrade { damage, atkSpeed };

/// The balance and the two upgrades, kept in the settings.
class MoneyManager {
public:
    static constexpr const char *MONEY = "RovozOderiMoney", *DMG = "RovozOderiDMG", *ATKSPEED = "RovozOderiATKSPEED";

    MoneyManager();
    int money, currentDmg, currentAtkSpeed;

    int dmg() const;
    float atkSpeed() const;  ///< seconds between shots
    int level(Upgrade upgrade) const { return upgrade == Upgrade::damage ? currentDmg : currentAtkSpeed; }
    std::optional<int> price(Upgrade upgrade) const;  ///< of the next level; none at the last
    bool affords(Upgrade upgrade) const { return price(upgrade) && *price(upgrade) < money; }

    bool Buy(Upgrade upgrade);
    void AddMoney(int n);

private:
    void save() const;
};

}  // namespace Tovani::Game::Racing::PB

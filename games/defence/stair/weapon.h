#pragma once
#include <string>

namespace Tovani::Game::Defence::MG {

enum class WeaponType : uint8_t { Gun, Shotgun, MachineGun };

/// The asset "Weapons/Gun_N" holds these fields, in this order.
struct Weapon {
    WeaponType CurrentType = WeaponType::Gun;
    std::string ShootSound = "cork", ReloadSound = "cock";
    int BulletsCount = 1;
    float WeaponRange = 1.15f, AimSpeed = 54, StartAimLineDistance = 1.3f;

    static Weapon load(int index);  ///< a plain gun when there is no such one
};

}  // namespace Tovani::Game::Defence::MG

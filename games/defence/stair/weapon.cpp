/*
 * Reads a gun's seven fields, parted by white space, from its text asset, and gives the default
 * gun when that fails.
 */
#include "games/defence/stair/weapon.h"

#include <sstream>

#include "engine/assets/assets.h"
#include "engine/core/concat.h"
#include "engine/core/log.h"

namespace Tovani::Game::Defence::MG {

Weapon Weapon::load(int index) {
    std::istringstream in(engine::readTextAsset(engine::concat("Weapons/Gun_", index)).value_or(""));
    Weapon gun;
    std::string type;
    in >> type >> gun.ShootSound >> gun.ReloadSound >> gun.BulletsCount >> gun.WeaponRange >> gun.AimSpeed >>
        gun.StartAimLineDistance;
    // One missing or malformed field also discards those already read.
    if (!in) return engine::logWarning("gun ", index, " can't be read"), Weapon{};
    // Any word but "Gun" and "Shotgun" means a machine gun.
    if (type != "Gun") gun.CurrentType = type == "Shotgun" ? WeaponType::Shotgun : WeaponType::MachineGun;
    return gun;
}

}  // namespace Tovani::Game::Defence::MG

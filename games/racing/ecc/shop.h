#pragma once
#include "games/racing/ecc/car.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Racing::ECC {

/// The cars that the cash of all runs buys.
namespace ECCShop {
const ECCCar& chosenCar();
void open(Shell& shell);
}  // namespace ECCShop

}  // namespace Tovani::Game::Racing::ECC

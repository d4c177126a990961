#pragma once
#include "games/racing/ecc/car.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Racing::ECC {

/// The cars that the cash of all runs buys.
namespace ECCShop {
const ECCCar& chosenCar();
const char* sprite();        ///< of that car
void showCar(Shell& shell);  ///< on the panel that is open
void open(Shell& shell);
}  // namespace ECCShop

}  // namespace Tovani::Game::Racing::ECC

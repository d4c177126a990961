#include "games/casual/zezezuredeva/manager.h"
#include "games/casual/zezezuredeva/savanna.h"

namespace Tovani::Game::Casual::ZezezuRedeva {

static const auto game = GamePlay("ZezezuRedeva", "savanna").board<ZezezuRedevaManager>().painted(drawSavanna);

}  // namespace Tovani::Game::Casual::ZezezuRedeva

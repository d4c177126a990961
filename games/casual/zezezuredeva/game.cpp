/*
 * Registers ZezezuRedeva with its board, its painted backdrop and its own rule for merging a user
 * record with an answer.
 */
#include "games/casual/zezezuredeva/manager.h"
#include "games/casual/zezezuredeva/savanna.h"

namespace Tovani::Game::Casual::ZezezuRedeva {

// Sets merged to 1 when the current level is 1 and the answer says less, for example 0.
static void keepFirstLevel(GameUser& merged, const GameUser& answer, const GameUser& current) {
    if (current.level == 1 && answer.level < 1) merged.level = 1;
}

static const auto game = GamePlay("ZezezuRedeva", "savanna")
                             .board<ZezezuRedevaManager>()
                             .painted(drawSavanna)
                             .record({.mergeAnswer = keepFirstLevel});

}  // namespace Tovani::Game::Casual::ZezezuRedeva

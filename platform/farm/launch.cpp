/*
 * Tells whether a game's scene exists and starts a fruit's game, clearing the old challenge before
 * the new one is set.
 */
#include "platform/farm/launch.h"

#include "engine/scene/scenes.h"
#include "platform/account/challenge.h"
#include "platform/account/scene_loading.h"
#include "platform/farm/farm_tree_user.h"
#include "platform/farm/tree_controller.h"

namespace Tovani {

bool isBuilt(const Game::GameSpec& game) { return engine::scenes::find(game.dappid) != nullptr; }

void launchFruit(const Game::GameSpec& game) {
    ChallengeUser::Remove();
    // Orders in the game's record count from 1, so order 1 is passed as 0.
    FarmTreeUser::Challenge(game.farm.order - 1, game.dappid);
    if (FarmTreeUser::Data() && FarmTreeUser::Data()->latest) TreeController::CurrentDappid = game.dappid;
    AsyncLoadGame::Show(game.dappid);
}

}  // namespace Tovani

/*
 * Clears the challenge, notes the launch with the tree, asks for the tree where none is known, and
 * shows the loading scene.
 */
#include "platform/gameframework/fruit/launch.h"

#include "platform/account/challenge.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/fruit/farm_tree_user.h"

namespace Tovani {

void launchFruit(const Game::GameSpec& game) {
    ChallengeUser::Remove();
    FarmTreeUser::Challenge(game);
    if (!FarmTreeUser::Data()) FarmTreeUser::Register([](const FarmTreeUser*) {});
    AsyncLoadGame::Show(game.dappid);
}

}  // namespace Tovani

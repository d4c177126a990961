#include "app/play/game_player.h"
#include "app/play/local_account.h"
#include "games/explore/king/field.h"
#include "platform/gameframework/fruit/king_user.h"

namespace Tovani::Game::Explore::King {

// Answers what happens on the stage a third of a second late.
static void usurp(app::VirtualPlayer& player) {
    const GameManager& stage = *player.the<Field>().play;
    if (!stage.player || !stage.player->isStartReadyMurder || stage.player->isCatch || !stage.isKingwalk()) return;
    if (stage.king->IsMy && stage.player->isReadymurderComplete < stage.stepsToCatch()) return;
    player.wait(0.3);
    if (stage.king->IsMy) return player.tapAt(player.middle());
    player.touch(player.middle());
    player.waitFor([&] { return !stage.isKingwalk(); }, 12);
    player.wait(0.3);
    player.lift();
}

// A reign and the day's allowance both end overnight.
static void comeBack(app::VirtualPlayer& player) {
    if (KingUser::IsPlayer() || playsLeft() == 0) {
        app::LocalAccount::sleepOverIt();
        KingUser::GetKing([](const KingUser*) {});
    }
    app::goOn(player);
}

static const app::GamePlayer gamePlayer{"King", {.play = usurp, .menu = comeBack}};

}  // namespace Tovani::Game::Explore::King

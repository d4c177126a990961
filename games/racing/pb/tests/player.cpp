#include "app/play/game_player.h"
#include "games/racing/pb/numbers.h"
#include "games/racing/pb/sortie.h"
#include "games/racing/pb/tests/ace.h"

namespace Tovani::Game::Racing::PB {

static void play(app::VirtualPlayer& player) {
    const GameManager& game = player.the<Sortie>().rules;
    player.touch(player.inWorld({game.player.at.x, -4}));
    for (;;) {
        player.frame();
        player.touch(player.inWorld({nextX(game), -4}));
    }
}

// Spends what the last run has earned, on the cheaper upgrade first.
static void shop(app::VirtualPlayer& player) {
    const MoneyManager& money = player.the<Sortie>().moneyManager;
    const Upgrade cheaper = money.currentAtkSpeed < money.currentDmg && money.price(Upgrade::atkSpeed)
                                ? Upgrade::atkSpeed
                                : Upgrade::damage;
    const std::string price = GetMoneyString(money.price(cheaper).value_or(0));
    player.wait(1);
    if (!money.affords(cheaper)) app::goOn(player);
    else player.tap(player.sees("射速 Lv") ? price : "升级");
}

static const app::GamePlayer gamePlayer{"PB", {.play = play, .menu = shop}};

}  // namespace Tovani::Game::Racing::PB

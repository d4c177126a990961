#include "app/play/game_player.h"
#include "engine/ui/button.h"
#include "games/racing/pb/numbers.h"
#include "games/racing/pb/sortie.h"
#include "games/racing/pb/tests/ace.h"

namespace Tovani::Game::Racing::PB {

static void play(app::VirtualPlayer& player) {
    const GameManager& game = player.the<Sortie>().rules;
    player.touch(player.inWorld({game.player.at.x, -4}));
    for (;;) {
        player.frame();
        player.touch(player.inWorld({aim(game), -4}));
    }
}

// A resting plane may lie where no boss ever comes.
static void sweep(app::VirtualPlayer& player) {
    const float x = player.the<Sortie>().rules.player.at.x;
    player.drag({player.inWorld({x, -4}), player.inWorld({x > 0 ? -1.5f : 1.5f, -4})}, 1);
}

// The balance may read the same as a price.
static bool tapPrice(app::VirtualPlayer& player, const std::string& price) {
    for (const auto& text : engine::visibleTexts())
        if (text.text == price && text.object->findAbove<engine::Button>())
            return player.tapAt(player.at(*text.object, text.object->rect().centre())), true;
    return false;
}

// Spends what the last run has earned, on the cheaper upgrade first.
static void shop(app::VirtualPlayer& player) {
    const MoneyManager& money = player.the<Sortie>().moneyManager;
    const Upgrade cheaper = money.currentAtkSpeed < money.currentDmg && money.price(Upgrade::atkSpeed)
                                ? Upgrade::atkSpeed
                                : Upgrade::damage;
    const std::string price = GetMoneyString(money.price(cheaper).value_or(0));
    player.wait(1);
    const bool offered = player.sees("射速 Lv") && !player.sees("开始");  // the start panel only tells the levels
    if (money.affords(cheaper) && (offered ? tapPrice(player, price) : player.tap("升级"))) return;
    app::goOn(player);
}

static const app::GamePlayer gamePlayer{"PB", {.play = play, .giveUp = sweep, .menu = shop}};

}  // namespace Tovani::Game::Racing::PB

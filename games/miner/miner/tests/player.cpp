/*
 * Lets the virtual player play this game by touch alone. Each call of dig() makes at most one
 * move: it returns at once until the digger can act, buys energy when that runs low, and otherwise
 * turns the choice of prospect() into a tap or a drag. The entry at the end hands these functions
 * to the common test.
 */
#include "app/play/game_player.h"
#include "games/miner/miner/play.h"
#include "games/miner/miner/tests/prospector.h"

namespace Tovani::Game::Miner::test {
namespace {

void buyEnergy(app::VirtualPlayer& player) {
    player.tapAt(player.at(*player.the<UIBottomBar>().object().find("Tray")->find("ui/store")));
    for (auto text : {"能量水晶", "购买"}) player.wait(0.5), player.tap(text);
    // The purchase limit is written on the dialog, so its disappearance shows that the purchase
    // went through and closed it.
    player.waitFor([&] { return !player.sees("限购"); });
    player.wait(0.5);
    player.key("escape");
    player.wait(0.5);
}

void dig(app::VirtualPlayer& player) {
    const Play& play = player.the<Play>();
    const GameControl& game = play.game;
    if (!play.digging() || !standsReady(game)) return;
    const auto crystals = game.backpack.BackpackList.find(BlockType::crystalEnergyBlue);
    const bool hasCrystal = crystals != game.backpack.BackpackList.end() && crystals->second > 0;
    // A crystal in the bag makes buying needless, as prospect() uses one from the bar by itself at
    // 80 health or less.
    if (game.player.health <= 22 && !hasCrystal && game.backpack.hasRoom(BackpackType::normal))
        return buyEnergy(player);
    const Deed deed = prospect(game);
    if (deed.strike) {
        player.tapAt(player.inWorld(game.player.position + Player::reach(*deed.strike)));
    } else if (deed.walk != PlayerDirection::idle) {
        // The direction counts as -1 or 1, so the drag goes 120 to the left or right of the
        // middle.
        player.drag({player.middle(), player.middle() + engine::Vec2{120.0f * float(deed.walk), 0}}, 0.05);
    } else if (deed.prop != BlockType::empty) {
        // prospect() took the prop from this same list, so it is found, and its place there is the
        // slot on the bar.
        const auto item = std::ranges::find(game.ListPropsItems, deed.prop, &PropsItem::propsType);
        player.tapAt(player.at(player.the<UIBottomBar>().slot(int(item - game.ListPropsItems.begin()))));
        player.wait(0.5);
    } else {
        player.wait(0.1);
    }
}

// The first level's report is result enough for the test of all games; the third is the aim, with the shop's help.
void digThroughLevelThree(app::VirtualPlayer& player) {
    if (player.the<Play>().game.maps.LEVEL > 3) player.key("escape");
    else dig(player);
}

const app::GamePlayer minerPlayer{"Miner", {.play = dig, .giveUp = digThroughLevelThree}};

}  // namespace
}  // namespace Tovani::Game::Miner::test

#include "app/play/game_player.h"
#include "games/miner/miner/play.h"
#include "games/miner/miner/tests/prospector.h"

namespace Tovani::Game::Miner::test {
namespace {

void dig(app::VirtualPlayer& player) {
    const Play& play = player.the<Play>();
    const GameControl& game = play.game;
    if (!play.digging() || !standsReady(game)) return;
    const Deed deed = prospect(game);
    if (deed.strike) {
        player.tapAt(player.inWorld(game.player.position + Player::reach(*deed.strike)));
    } else if (deed.walk != PlayerDirection::idle) {
        player.drag({player.middle(), player.middle() + engine::Vec2{120.0f * float(deed.walk), 0}}, 0.05);
    } else if (deed.prop != BlockType::empty) {
        const auto item = std::ranges::find(game.ListPropsItems, deed.prop, &PropsItem::propsType);
        player.tapAt(player.at(player.the<UIBottomBar>().slot(int(item - game.ListPropsItems.begin()))));
        player.wait(0.5);
    } else {
        player.wait(0.1);
    }
}

// The first level's report is result enough for the test of all games; the third is the aim.
void digThroughLevelThree(app::VirtualPlayer& player) {
    if (player.the<Play>().game.maps.LEVEL > 3) player.key("escape");
    else dig(player);
}

const app::GamePlayer minerPlayer{"Miner", {.play = dig, .giveUp = digThroughLevelThree}};

}  // namespace
}  // namespace Tovani::Game::Miner::test

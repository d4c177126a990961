#include "games/miner/miner/audio.h"
#include "games/miner/miner/bag.h"
#include "games/miner/miner/play.h"
#include "games/miner/miner/shop.h"

namespace Tovani::Game::Miner {
namespace {

class LoginManager : public GameScene {
public:
    bool hasSavedRun() override { return savedGame().has_value(); }
    std::vector<look::Panel::Choice> ways() override {
        return {{"ui/store", "商店", [this] { ShopManager::show(shell, nullptr); }},
                {"ui/shopping-bag", "背包", showBagShop}};
    }
};

const auto minerGame = GamePlay("Miner", AudioManager::music, look::Backdrop::Plain).home<LoginManager>().world<Play>();

}  // namespace
}  // namespace Tovani::Game::Miner

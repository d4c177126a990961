/*
 * Registers the miner game with its home screen, its world and the handlers for its record. The
 * home screen has a map of its own, which serves as scenery: `awake` builds it and `draw` paints
 * it through the same functions as the mine.
 */
#include "engine/scene/stage.h"
#include "games/miner/miner/audio.h"
#include "games/miner/miner/bag.h"
#include "games/miner/miner/cave.h"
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

    void awake() override {
        scenery.LEVEL = hasSavedRun() ? LevelData::hardScenery : LevelData::looseScenery;
        scenery.SetupNewMap();
    }
    void draw(engine::Painter& p) override {
        const auto view =
            engine::Rect::centred({3.5f * Maps::SIZE, 0}, engine::stage().screen() * screenUnit).grown(0.15f);
        // `drawBlocks` works in the map's own heights, so the view is moved up by the height of
        // row 0 and the picture down by as much; the top row then lies at height 0.
        const engine::Vec2 up{0, scenery.getPosY(0)};
        // Turns world units into screen units, with the centre of the view at the screen's origin.
        p.push(view.centre() / -screenUnit, 0, {1 / screenUnit, 1 / screenUnit});
        drawCave(p, view);
        p.push(up * -1);
        drawBlocks(p, scenery, engine::Rect::centred(view.centre() + up, view.size()), {});
        p.pop();
        drawWalls(p, view);
        p.pop();
    }

private:
    Maps scenery{{engine::dice().next(), [](int) { return 0; }}};
};

const auto minerGame = GamePlay("Miner", AudioManager::music, look::Backdrop::Plain)
                           .home<LoginManager>()
                           .world<Play>()
                           .record({.mergeAnswer = takeBag, .fillGameOver = fillGameOver});

}  // namespace
}  // namespace Tovani::Game::Miner

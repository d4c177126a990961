#include "games/eliminate/tbp/main_manager.h"
#include "games/eliminate/tbp/progress.h"
#include "games/eliminate/tbp/select_level.h"
#include "platform/account/scene_loading.h"

namespace Tovani::Game::Eliminate::TBP {

namespace {

struct Home : GameScene {
    Home() { setGameMode(GameMode::classic); }
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        panel.button({.text = "闯关模式", .icon = "ui/flag"}, [] { Sences::LoadScene("TetrominoLevelHome"); });
    }
};

struct LevelManager : MainManager {
    LevelManager() { setGameMode(GameMode::challenge); }
};

const auto game = GamePlay("TBP", "marching")
                      .home<Home>()
                      .board<MainManager>()
                      .board<LevelManager>("TetrominoLevelMain")
                      .side("TetrominoLevelHome", buildLevelHome)
                      .side("TetrominoSelectLevel", buildSelectLevel, {.back = "TetrominoLevelHome"})
                      .side("VivaveVavidOdadidSelectLevel", buildWorlds, {.back = "TetrominoLevelHome"});

}  // namespace

}  // namespace Tovani::Game::Eliminate::TBP

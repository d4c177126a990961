/*
 * Ties the scenes of the game to their names: the home, two boards that differ in mode, and the
 * side scenes for choosing a level. Each scene passes through enter for its sound and settings
 * before its own content is built, and the mode set on the way decides how a run is played.
 */
#include "games/eliminate/tbp/progress.h"
#include "games/eliminate/tbp/select_level.h"
#include "games/eliminate/tbp/site.h"
#include "games/eliminate/tbp/ui_manager.h"
#include "platform/front/scene_loading.h"
#include "platform/kit/base_controller.h"
#include "platform/kit/settings_fetch.h"

namespace Tovani::Game::Eliminate::TBP {

namespace {

void enter(Shell& shell) {
    shell.object().add<BaseController>(shell, "vivaveVavidOdadid_sound_enabled", "music_enabled");
    SettingsFetch::init();
}

// The builder is a template argument, so that each side scene gets a plain function that runs
// enter first.
template <void (*build)(Shell&)>
void entered(Shell& shell) {
    enter(shell);
    build(shell);
}

struct HomeManager : GameScene {
    HomeManager() { enter(shell), setGameMode(GameMode::CLASSIC_MODE); }
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        panel.button({.text = "闯关模式", .icon = "ui/flag"}, [] { Sences::LoadScene("TetrominoLevelHome"); });
    }
};

// Sets no mode, so it plays in the one set before, as the home does with classic.
struct PlayScene : UIManager {
    PlayScene() { enter(shell); }
};

// The base has been built, enter included, before the mode is set here.
struct LevelManager : PlayScene {
    LevelManager() { setGameMode(GameMode::CHALLENGE_MODE); }
};

// Registered by the start-up of the program, as this constant is initialised.
const auto game = GamePlay("TBP", "marching")
                      .home<HomeManager>()
                      .board<PlayScene>()
                      .board<LevelManager>("TetrominoLevelMain")
                      .painted(drawSite)
                      .side("TetrominoLevelHome", entered<buildLevelHome>)
                      .side("TetrominoSelectLevel", entered<fillGrid>, {.back = "TetrominoLevelHome"})
                      .side("VivaveVavidOdadidSelectLevel", entered<buildWorlds>, {.back = "TetrominoLevelHome"});

}  // namespace

}  // namespace Tovani::Game::Eliminate::TBP

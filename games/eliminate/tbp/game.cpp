#include "games/eliminate/tbp/main_manager.h"
#include "games/eliminate/tbp/progress.h"
#include "games/eliminate/tbp/select_level.h"
#include "platform/account/scene_loading.h"

namespace Tovani::Game::Eliminate::TBP {

namespace {

void home(Shell& shell) {
    setGameMode(GameMode::classic);
    shell.addToStart = [](look::Panel& panel) {
        panel.button({.text = "闯关模式", .icon = "ui/flag"}, [] { Sences::LoadScene("TetrominoLevelHome"); });
    };
}

// Both modes are played here; the record tells which.
void board(Shell& shell) {
    auto& manager = shell.object().add<MainManager>(shell);
    shell.onRun = [&manager] { manager.startRun(); };
}

void levelBoard(Shell& shell) {
    setGameMode(GameMode::challenge);
    board(shell);
}

const GamePlay game{"TBP",
                    "marching",
                    {
                        {"VivaveVavidOdadidHome", home},
                        {"VivaveVavidOdadidMain", board},
                        {"VivaveVavidOdadidSelectLevel", buildWorlds},
                        {"TetrominoLevelHome", buildLevelHome},
                        {"TetrominoSelectLevel", buildSelectLevel},
                        {"TetrominoLevelMain", levelBoard},
                    }};

}  // namespace

}  // namespace Tovani::Game::Eliminate::TBP

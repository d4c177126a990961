#include "engine/scene/stage.h"
#include "games/eliminate/hexagon/brick_manager.h"

namespace Tovani::Game::Eliminate::SH {

static const GamePlay game{"Hexagon",
                           "buzzing",
                           {{"VerOduzavuMain",
                             [](Shell& shell) {
                                 auto& bricks = engine::stage().create("Bricks").add<BrickManager>(shell);
                                 shell.onRun = [&bricks] { bricks.startRun(); };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Eliminate::SH

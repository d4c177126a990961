#include "engine/scene/stage.h"
#include "games/eliminate/snake/play.h"

namespace Tovani::Game::Eliminate::SS {

static const GamePlay game{"Snake", "marching", {{"SnakeMain", [](Shell& shell) {
                                                      auto& play = engine::stage().create("Play").add<Play>(shell);
                                                      shell.onRun = [&play] { play.startRun(); };
                                                      shell.addToEnd = [&play](look::Panel& end) {
                                                          play.offerRevive(end);
                                                      };
                                                      shell.panelDelay = 0.6f;
                                                      shell.hud().misty = true;
                                                  }}}};

}  // namespace Tovani::Game::Eliminate::SS

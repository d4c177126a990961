#pragma once
#include "games/brain/cf/link_dot.h"
#include "games/brain/cf/peacock.h"
#include "platform/gameframework/levels/level_game.h"
#include "platform/look/hud.h"

namespace Tovani::Game::Brain::CF {

/// The play scene: one level, its hints, and what follows when it is won.
class Play : public engine::Behaviour {
public:
    void awake() override;

private:
    void startLevel();
    void useHint();
    void refreshView();
    void gameWin();
    void next();

    LevelGame* game = nullptr;
    LinkDot* board = nullptr;
    Peacock* peacock = nullptr;
    look::Hud* hud = nullptr;
    look::Button* btnTip = nullptr;
};

}  // namespace Tovani::Game::Brain::CF

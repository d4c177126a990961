#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game::Agile::CS {

Wardrobe playerBalls();

/// The reef behind the start panel, and the way to the shop.
class Home : public GameScene {
public:
    void awake() override;
    std::vector<look::Panel::Choice> ways() override;
};

}  // namespace Tovani::Game::Agile::CS

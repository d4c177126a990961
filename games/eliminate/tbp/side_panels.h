#pragma once

#include "games/eliminate/tbp/board_view.h"
#include "platform/look/pieces.h"

/// What stands beside the board.
namespace Tovani::Game::Eliminate::TBP {

/// The two bricks to come.
class NextPanel : public engine::Behaviour {
public:
    explicit NextPanel(const MainManager& manager) : manager(manager) {}
    void draw(engine::Painter& p) override;

private:
    const MainManager& manager;
};

/// Keeps a brick for later; a tap exchanges it.
class HoldPanel : public engine::Button, public engine::ShowsText {
public:
    explicit HoldPanel(const MainManager& manager) : manager(manager) {}
    void draw(engine::Painter& p) override;
    std::string shownText() const override { return "暂存"; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    const MainManager& manager;
};

/// Classic: the speed and the way to the next one. Challenge: the time that is left.
class GoalPanel : public engine::Behaviour {
public:
    explicit GoalPanel(const MainManager& manager) : manager(manager) {}
    void update() override;
    void draw(engine::Painter& p) override;

private:
    const MainManager& manager;
    float progress = 0;
};

}  // namespace Tovani::Game::Eliminate::TBP

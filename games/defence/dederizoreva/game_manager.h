/*
 * Declares the scene that owns one `GameLoop` and keeps only display state of its own beside it.
 * `loop` and `playerAvatar` are public because the virtual player reads the first and a play test
 * the second.
 */
#pragma once
#include "games/defence/dederizoreva/game_loop.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::DederIzoreva {

/// The finger, the picture and the shop round a `GameLoop`.
class GameManager : public GameScene {
public:
    // Draws from the shared dice, while the rule tests hand their loop a `Random` of their own.
    GameLoop loop{engine::dice()};
    engine::Picture playerAvatar;

    void startRun() override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    struct Homing {
        Vec2 from;
        look::Stamp left;
    };
    std::vector<Homing> homing;
    look::Stamp cheered, ticked, refused;
    float sinceStep = 0, shownPower = 1;

    void showAvatar();
    void pressAndHold();
    void awardDiamonds();
    void show(const Event& event);
    void drawPlanet(engine::Painter& p) const;
    void drawOrbit(engine::Painter& p) const;
    void drawShootControl(engine::Painter& p, engine::Rect box) const;
};

}  // namespace Tovani::Game::DederIzoreva

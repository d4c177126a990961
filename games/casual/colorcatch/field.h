#pragma once
#include <array>
#include <optional>

#include "games/casual/colorcatch/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Casual::ColorCatch {

/// The basket under the washing line. Each half of the screen is the button that stands in it.
class Field : public GameScene {
public:
    GameController& run() { return *game; }
    int neededTurn() const;  ///< for the lowest sock: 1 left, -1 right, 0 none
    engine::Vec2 buttonPlace(int turn) const;

    void startRun() override;
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;

private:
    std::optional<GameController> game;
    engine::Ref<look::Friend> pair;
    engine::Ref<look::Bursts> bursts;
    Enemy last;  // that met the basket
    look::Stamp met;
    std::array<look::Stamp, 2> pushed;
    std::array<look::Stamp, 3> unpegged;
    std::vector<int> washed;  // colours in the basket, the newest last
    bool turned = false;      // in this run

    bool waitsForTurn() const;
    void turn(int way);
    void AddScore();
    void GameOver();
    void drawPegs(engine::Painter& p) const;
    void drawLoad(engine::Painter& p) const;
    void drawButton(engine::Painter& p, int way) const;
};

}  // namespace Tovani::Game::Casual::ColorCatch

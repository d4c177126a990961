#pragma once
#include <array>

#include "games/eliminate/v2048/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/bursts.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Eliminate::V2048 {

/// One cushion of the tray.
class Cushion : public engine::Behaviour {
public:
    static constexpr float side = 216;
    explicit Cushion(int number) : number(number) {}
    int number;
    void draw(engine::Painter& p) override;
};

/// The padded tray with its tiles: shows what the board does, and never lets the finger wait for it.
class Field : public GameScene {
public:
    void startRun() override;
    void move(MoveDirection direction);

    void awake() override;
    void draw(engine::Painter& p) override;
    const GameManager& cells() const { return board; }

private:
    GameManager board;
    std::array<engine::Ref<Cushion>, GameManager::side * GameManager::side> tiles;
    std::vector<engine::Tween> sliding;
    engine::Ref<look::Friend> cat;
    engine::Ref<look::Bursts> bursts;

    static engine::Vec3 placeOf(int cell);
    Cushion& put(int cell, int number);
    void generate();
    void gameOver();
    void revive();
    void merge(int cell, engine::Ref<Cushion> swallowed);
    void drawGoals(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Eliminate::V2048

#pragma once
#include <array>

#include "engine/data/date_time.h"
#include "games/agile/ch/rules.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Agile::CH {

/// The imp in one of its disguises.
class Imp : public engine::Behaviour {
public:
    static constexpr float height = 150, stands = 40;  // so far below a cell's middle
    int disguise = 0;
    void putOn(engine::Random& random);
    void draw(engine::Painter& p) override;
};

/// The maze: a press grows a hedge, and the imp runs on.
class Field : public GameScene {
public:
    static constexpr float pitch = 103, rowHeight = pitch * 0.866f;
    void startRun() override;
    void press(int cell);

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;

    static engine::Vec2 placeOf(int cell);
    const GameController& cells() const { return board; }

private:
    GameController board;
    engine::DateTime play_time;
    int exits = 0, likelyStep = 0;
    struct Look {
        engine::Color left;  ///< what stood here last, in its colour
        float faded = 1;     ///< 0 that colour, 1 the free cell's
        float grown = 1;     ///< a hedge's height
    };
    std::array<Look, GameController::size> looks;
    engine::Ref<Imp> imp;
    engine::Ref<look::Bursts> bursts;

    int ComputeScore() const;  // milliseconds; 0 for a lost run
    void leave(int cell, engine::Color color);
    void end(const GameController::Step& step);
    void drawCell(engine::Painter& p, int cell) const;
    void drawExit(engine::Painter& p, engine::Vec2 at, float degrees) const;
    void drawGate(engine::Painter& p) const;
    void drawHedge(engine::Painter& p, engine::Vec2 at, float growth) const;
    void drawCounts(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::CH

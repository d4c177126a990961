#pragma once
#include "engine/scene/model.h"
#include "games/brain/rtb/rules.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Brain::RTB {

/// A level's tiles as they are seen, and the paw prints of its hint.
class Floor : public engine::Behaviour {
public:
    explicit Floor(const Level& level);

    void Feature1() { switched.mark(); }
    void breakTile(Index cell) { broken = cell, broke.mark(); }
    void lowerEnd(float depth, float seconds) { lowering = {depth, seconds}, lowered.mark(); }
    std::vector<Block> lvlHints;  ///< where the next rolls should land

    void drawMeshes(engine::Renderer& renderer) override;

private:
    const Level& level;
    engine::Mesh fixed, cracker, bridge, button, wall, dish, paw, plate;
    engine::Material plain, promised, print;
    look::Stamp switched, broke, lowered;
    engine::Vec2 lowering{0, 1};  // how far down, in how many seconds
    Index broken;
};

}  // namespace Tovani::Game::Brain::RTB

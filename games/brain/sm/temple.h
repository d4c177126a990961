#pragma once
#include "games/brain/sm/wall.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::SM {

void drawJungle(engine::Painter& p, engine::Rect);

/// All that is flat in front of the wall: the lizard and its tracks, the goal, torches, vines and ferns.
class Temple : public engine::Behaviour {
public:
    Temple(Shell& shell, const GameManager& game, const Wall& wall) : shell(shell), game(game), wall(wall) {}

    void show(const GameManager::Events& events);
    void update() override;
    void draw(engine::Painter& p) override;

private:
    /// Until pop(), a cell is 100 units large and (0, 0) is this place. False, and no pop(), when it is out of sight.
    bool enter(engine::Painter& p, engine::Vec3 place, float smallest = 0) const;
    void drawRow(engine::Painter& p, int y) const;
    void drawGround(engine::Painter& p) const;
    void drawGoal(engine::Painter& p) const;
    void drawLizard(engine::Painter& p) const;

    Shell& shell;
    const GameManager& game;
    const Wall& wall;
    std::vector<Index> tracks;
    Index facing = up;
    float heading = 90, pickupDegrees = 0;
    look::Stamp walked, bumped, won, lost;
};

}  // namespace Tovani::Game::Brain::SM

#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "games/eliminate/hexagon/rules.h"

namespace Tovani::Game::Eliminate::SH {

class BrickManager;

/// A wax brick: held in place until the hexagon comes near, then a loose body.
class Brick : public engine::Behaviour {
public:
    Brick(BrickManager& manager, BrickInfo info, engine::Color color);

    bool isLive() const { return live; }
    void setLive();
    void setLightColor();  ///< pales at the end of a run
    engine::Color color() const { return face; }
    engine::Vec2 middle() const;

    void awake() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onContact(const engine::Contact& contact) override;

private:
    void initBrick(engine::Vec2 topLeft);

    BrickManager& manager;
    std::vector<CellInfo> listCells;  // from the brick's own upper left corner
    engine::Path whole, top;
    engine::Rect box;
    engine::Color face, borderColor;
    bool live = false, pale = false;
};

}  // namespace Tovani::Game::Eliminate::SH

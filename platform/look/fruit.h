#pragma once
#include "engine/draw/painter.h"
#include "platform/catalogue/game_spec.h"

namespace look {

/// A game as a fruit of the tree, with its friend in the middle.
struct Fruit {
    Fruit() = default;
    explicit Fruit(const Tovani::Game::GameSpec& game);

    engine::Picture skin, face;

    void draw(engine::Painter& p, engine::Vec2 centre, float height) const;
    /// Not ripe yet: pale green, whatever its colour will be. With a lock until its turn comes.
    void drawGreen(engine::Painter& p, engine::Vec2 centre, float height, bool locked) const;
};

}  // namespace look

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
    /// Until its turn comes: pale green, whatever its colour will be, with a lock.
    void drawGreen(engine::Painter& p, engine::Vec2 centre, float height) const;
};

}  // namespace look

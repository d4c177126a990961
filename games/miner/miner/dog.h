/*
 * Keeps what the digger's picture remembers between frames: public stamps that start its short
 * animations, and three eased pose values that `update` moves and `draw` only reads. `Dog` itself
 * marks none of the stamps.
 */
#pragma once
#include "engine/draw/painter.h"
#include "games/miner/miner/digger.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Miner {

/// The digger's picture.
class Dog {
public:
    look::Stamp landed, died, cheered;

    void update(const Player& player, bool inDanger);
    void draw(engine::Painter& p, const Player& player) const;

private:
    void drawBody(engine::Painter& p, const Player& player) const;
    void drawHead(engine::Painter& p, const Player& player) const;
    void drawPick(engine::Painter& p, const Player& player) const;

    float ears = 0, ducked = 0, flat = 0;  // 0 to 1: flying, under loose rock, struck
};

}  // namespace Tovani::Game::Miner

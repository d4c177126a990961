#pragma once
#include "games/eliminate/zaz/rules.h"
#include "platform/look/pieces.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Eliminate::ZAZ {

constexpr float BLOCK_SIZE = 98, boardSide = WIDTH * BLOCK_SIZE;

/// From the middle of the board.
constexpr engine::Vec2 placeOf(Index cell) { return {(cell.x - 4.5f) * BLOCK_SIZE, (cell.y - 4.5f) * BLOCK_SIZE}; }

const engine::Picture& pictureOf(int colorType);
engine::Color colorOf(int colorType);

/// One coordinate on its way, which takes 0.2 s.
class Glide {
public:
    explicit Glide(float at) : from(at), to(at) {}
    float now() const;
    void head(float goal, float wait = 0);

private:
    float from, to, delay = 0;
    look::Stamp began;
};

/// A gem as it is seen.
struct Block {
    Block(int colorType, engine::Vec2 at) : colorType(colorType), x(at.x), y(at.y) {}
    int colorType;
    Glide x, y;
    bool selected = false;

    engine::Vec2 place() const { return {x.now(), y.now()}; }
    void draw(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Eliminate::ZAZ

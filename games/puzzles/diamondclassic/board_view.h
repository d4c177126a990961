#pragma once
#include "games/puzzles/diamondclassic/board.h"
#include "platform/look/pieces.h"

/// The picture of a board, in screen units from its middle.
namespace Tovani::Game::DiamondClassic {

constexpr float cellSide = 138;
constexpr Vec2 unicornPlace{410, 676}, horn{345, 845};  ///< lightning and the star piece come from its horn
inline Vec2 placeOf(Vec2 point) { return (point - Vec2{3, 4}) * cellSide; }
inline Vec2 placeOf(Index cell) { return placeOf(pointOf(cell)); }
inline Index cellAt(Vec2 place) {
    return {int(std::lround(place.x / cellSide + 3)), int(std::lround(place.y / cellSide + 4))};
}

/// An event that is still to be seen.
struct Flash {
    Event event;
    float began;  ///< the board's age
};

engine::Color slabColor(int layers);
void drawSlab(engine::Painter& p, Vec2 at, float side, int layers);
void drawBoard(engine::Painter& p, const Board& board, const look::Palette& palette);
void drawFlash(engine::Painter& p, const Flash& flash, float now, const look::Palette& palette);

}  // namespace Tovani::Game::DiamondClassic

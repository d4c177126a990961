#pragma once
#include <vector>

#include "platform/look/pieces.h"

/// The playroom and the toy railway.
namespace Tovani::Game::Brain::CN {

using engine::Painter;
using engine::Rect;
using engine::Vec2;

void drawPlayroom(Painter& p, Rect screen, const look::Palette& palette);
void drawRug(Painter& p, Rect rug, const look::Palette& palette);
void drawStation(Painter& p, float radius, int number, engine::Color face, engine::Color text);

/// Rails through the middles of cells, round at the bends.
class LineControl {
public:
    void lay(const std::vector<Vec2>& middles, float cell);
    void draw(Painter& p) const;
    /// Seen from above, its engine so many cells from the start.
    void drawTrain(Painter& p, float along, const look::Palette& palette) const;
    Vec2 at(float along) const;

private:
    static constexpr int pointsACell = 6;
    std::vector<Vec2> listPoint, bed, lip, rails[2];
    float cell = 1;
};

}  // namespace Tovani::Game::Brain::CN

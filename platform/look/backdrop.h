#pragma once
#include "engine/scene/behaviour.h"
#include "platform/look/pieces.h"

namespace look {

/// The quiet world behind the pieces. On a sized object it fills the object; in the world it fills what the
/// main camera sees and belongs behind everything: `.ordered(-100)`.
class Backdrop : public engine::Behaviour {
public:
    enum Kind : uint8_t {
        Board,     ///< sky at the top, field at the bottom, a few large pale circles
        Outdoors,  ///< horizon lightest, sun, clouds, three rows of hills with trees
        Lowland,   ///< the same with the land low, behind what fills the screen
        Plain,     ///< the gradient alone: the game draws its own world over it
    };
    Backdrop(const Palette& palette, Kind kind = Board) : palette(palette), kind(kind) {}
    const Palette& palette;
    Kind kind;
    /// How far the play layer has moved, in screen units; far things follow less. In the world the camera's way
    /// counts by itself.
    Vec2 travelled;

    void draw(Painter& p) override;
};

/// The same on its own, over any box; lengths as on a screen as wide as the box.
void drawBackdrop(Painter& p, Rect box, const Palette& palette, Backdrop::Kind kind, Vec2 travelled = {});

void drawCloud(Painter& p, Vec2 centre, float width, Color color);
void drawTree(Painter& p, Vec2 foot, float height, Color crown, Color trunk);
void drawFlower(Painter& p, Vec2 foot, float height, Color petals, Color stem);

}  // namespace look

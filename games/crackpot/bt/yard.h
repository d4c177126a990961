#pragma once
#include <span>

#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Crackpot::BT {

/// One frame of the factory yard and all that is above it, in screen units.
class Yard {
public:
    static constexpr float floor = -6.6f, marsHeight = 2286;

    /// What he flies past.
    struct Passer {
        const char* picture;  ///< none: a cloud
        float height, side;
        const char* name = "";
    };
    static std::span<const Passer> passers();

    /// The ground stays at the foot of the screen, and the view's size at its top.
    struct View {
        View(float screenHeight, float size);
        float ground, scale;
        engine::Vec2 at(float height, float x = 0) const { return {x * scale, ground + (height - floor) * scale}; }
    };

    Yard(engine::Painter& p, const look::Palette& c, engine::Rect screen, float size);

    void draw(float night) const;
    /// The boot on its spring, `out` of the way to a kick at that height.
    void drawShooter(float out, float height) const;
    void drawVat(float slosh) const;

private:
    engine::Painter& p;
    const look::Palette& c;
    engine::Rect all;
    float size;
    View view;

    void drawSky(float night) const;
    void drawMars() const;
    void drawPassers() const;
    void drawTown() const;
    void drawFactory(float x, float width, float height, engine::Color wall) const;
    void drawEarth() const;
    void enter(float leastScale = 0) const;  // until pop(): (0, 0) is on the ground, and the boot 660 above it
};

}  // namespace Tovani::Game::Crackpot::BT

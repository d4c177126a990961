#pragma once
#include <initializer_list>

#include "platform/look/backdrop.h"

/// What the worlds behind the games are made of. Sizes are screen units.
namespace look {

/// The `index`th of many things that look strewn by hand: 0 to `span`, evenly spread and the same in every frame.
/// Each `row`, 0 to 3, is a strewing of its own: one for x, one for y, one for sizes.
float scatter(int index, float span, int row = 0);
Vec2 scatter(int index, Rect box);

/// What leaves 0 to `span` at one end comes back in at the other.
float wrapped(float value, float span);

/// −1 to 1 and back as game time goes by, `pace` radians a second; each `index` is out of step with the others.
float sway(float pace, int index = 0);

struct Cloud {
    Vec2 at;
    float width, alpha = 0.5f;
};
struct Sky {
    Color above = engine::clear, below = engine::clear;  ///< none: the backdrop's shows through
    Vec2 light;
    float reach = 520;  ///< of its glow
    Color glow = white.alpha(0.55f);
    float sun = 0;  ///< radius of a disc in the glow
    Color sunColor = engine::mix(sunLight, white, 0.55f);
};
/// The clouds drift a little round their places.
void drawSky(Painter& p, Rect box, const Sky& sky, std::initializer_list<Cloud> clouds = {});

/// Twinkling, all over the box.
void drawStars(Painter& p, Rect box, int count);

/// Streaks of light that rock on water: small and close together at the top of the box, which is far away.
void drawRipples(Painter& p, Rect water, int count, Color color = white.alpha(0.4f));

}  // namespace look

#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"

namespace engine {

/// A picture in its object's box.
class Image : public Behaviour {
public:
    enum class Fill : uint8_t { Right, Left, Up, Down, Clockwise };

    explicit Image(Picture picture = {}, Color tint = white) : picture(picture), tint(tint) {}
    Picture picture;
    Color tint;
    float amount = 1;  ///< how much of it shows, growing the way of `fill`
    Fill fill = Fill::Right;
    bool stretch = false;  ///< over the whole box; else it keeps its proportion
    Rect slice;            ///< when set: the part (0 to 1) that grows, while the edges keep their size
    float edge = 0;        ///< and the width of those edges

    void draw(Painter& p) override;

private:
    void drawSliced(Painter& p, Rect box) const;
    void drawClockwise(Painter& p, Rect box) const;
};

}  // namespace engine

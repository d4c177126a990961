#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"

namespace engine {

/// A picture in its object's box, keeping its proportion.
class Image : public Behaviour {
public:
    explicit Image(Picture picture = {}, Color tint = white) : picture(picture), tint(tint) {}
    Picture picture;
    Color tint;

    void draw(Painter& p) override;
};

}  // namespace engine

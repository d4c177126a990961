/*
 * Draws a picture in its object's box, or at its own size around the origin if there is none.
 */
#include "engine/ui/image.h"

#include "engine/scene/object.h"

namespace engine {

void Image::draw(Painter& p) {
    if (!picture) return;
    const Rect box = object().hasSize() ? object().rect() : Rect::centred({}, picture.size());
    p.picture(picture, box, tint);
}

}  // namespace engine

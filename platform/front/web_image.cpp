/*
 * Draws pictures from the network, and another in their place until they have come.
 * `addWebPicture` puts a drawing on an object that asks for the picture again whenever it is
 * drawn, so the picture appears without any signal.
 */
#include "platform/front/web_image.h"

#include "engine/core/concat.h"
#include "platform/account/build_settings.h"
#include "platform/front/web_picture.h"
#include "platform/look/pieces.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;

void addWebPicture(engine::Object& object, std::string address, const char* meanwhile, int pixels) {
    // Address and suffix are worked out once and kept in the closure, which outlives this call.
    object.add<look::Drawing>([address = std::move(address), standIn = engine::Picture(meanwhile),
                               suffix = pixels > 0 ? pictureSuffix(pixels) : ""](Painter& p, Rect box) {
        drawWebPicture(p, box, address, suffix.c_str(), standIn);
    });
}

std::string pictureSuffix(int pixels) { return engine::fill(BuildSettings::pictureSize, pixels); }

void drawWebPicture(engine::Painter& p, engine::Rect box, const std::string& address, const char* suffix,
                    engine::Picture meanwhile) {
    const engine::Picture picture = webPicture(address, suffix);
    p.picture(picture ? picture : meanwhile, box);
}

}  // namespace Tovani

/*
 * Makes a canvas numbered by its layer, such as 100 for `dialog`, if the scene has a "Canvas".
 */
#include "platform/front/popup.h"

#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"

namespace Tovani {

engine::Object* inFront(Layer layer, std::string_view name) {
    if (!engine::stage().find("Canvas")) return nullptr;
    return &engine::Canvas::onto(static_cast<int>(layer), name);
}

}  // namespace Tovani

#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// Layers of the screen in front of a scene's own, the farthest first. Within one the newest is in front: signing in
/// may be asked for by a gift or a page of the shop, and opens a page itself.
enum class Layer : int { dialog = 100, reward, banner, launch, veil, toast };

/// An empty screen in front of the running scene. None where the scene has no "Canvas": it shows no interface.
engine::Object* inFront(Layer layer, std::string_view name);

/// The one popup of its kind, made on first use in each scene.
template <class Popup>
Popup* popup(Layer layer, std::string_view name) {
    static engine::Ref<Popup> held;
    if (!held)
        if (engine::Object* screen = inFront(layer, name)) held = &screen->add<Popup>();
    return held.get();
}

}  // namespace Tovani

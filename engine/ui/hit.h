#pragma once
#include "engine/scene/stage.h"

namespace engine {

/// The topmost interface element under a point of the screen that is accepted: canvases from the front to the back,
/// in each what is drawn last first; hidden, faded out, clipped away and switched-off ones are passed over.
Object* controlAt(Vec2 screen, const System::Accepts& accepts);

/// Hears of presses.
bool takesTouch(Object& object);

/// A point of the screen on the plane of an element, in the element's own coordinates.
Vec2 toLocal(const Object& object, Vec2 screen);

}  // namespace engine

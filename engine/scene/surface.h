#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"

namespace engine {

/// Makes its object's subtree one unit of drawing, in the order of the tree: an interface canvas, or a clipped box.
/// `Canvas` and `ScrollView` derive from it.
class Surface : public Behaviour {
public:
    bool onScreen =
        false;  ///< lies in virtual screen units in front of all cameras; its object is a root of size screen()
    int layerOrder = 0;  ///< among screen surfaces: higher is in front
    bool clips = false;  ///< nothing below it is drawn outside the object's rect()
    Corners corners;
    using IsSurface = void;
};

}  // namespace engine

#pragma once
#include "engine/draw/painter.h"

namespace engine {

/// How a mesh's surface looks. Many meshes may share one: changing it changes them all.
struct Material {
    Color color;         ///< with alpha below 1 the mesh is seen through
    float gloss = 0.1f;  ///< a polished ball: 0.55
    bool unlit = false;
    Picture picture;        ///< multiplied in, by the mesh's texture coordinates
    Rect part{0, 0, 1, 1};  ///< of the picture, which repeats: one frame of a sheet, a ground that scrolls
    Color glow = black;     ///< added whatever the light
};

}  // namespace engine

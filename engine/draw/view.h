#pragma once
#include "engine/core/color.h"
#include "engine/core/math.h"
#include "engine/draw/matrix.h"

namespace engine {

/// One camera's look at the world. The camera looks along its own z axis, x to the right, y up.
struct View {
    Affine pose;
    bool perspective = false;
    bool deep = false;      ///< will show meshes, even if it has no perspective
    float halfHeight = 5;   ///< flat: half of what is seen from top to bottom, in world units
    float fovDegrees = 48;  ///< perspective: vertical angle
    float nearPlane = 0.1f, farPlane = 1000;
    Rect viewport{0, 0, 1, 1};  ///< part of the screen, from the lower left
    Vec2 screen{1080, 1920};    ///< the whole screen in virtual units

    enum class Background : uint8_t { None, Colour, Sky } background = Background::None;
    Color top, middle, bottom;       ///< Colour takes `top` alone
    float middleAt = 0.5f;           ///< height of `middle` in the sky, 0 to 1
    float fogStart = 0, fogEnd = 0;  ///< distances; none while equal
    float fogMost = 0.8f;            ///< share of sky at the end
    bool fogRound = false;           ///< distances count from `fogCentre`, the player's place, instead of the camera
    Vec3 fogCentre;
    Vec3 light{0.45f, 0.85f, -0.42f};  ///< towards the light

    float aspect() const { return viewport.w * screen.x / (viewport.h * screen.y); }
    Matrix toClip() const;  ///< the viewport included: clip space spans the whole screen
    /// Screen positions are in virtual units, y up; z is the distance along the camera's axis.
    Vec3 worldToScreen(Vec3 world) const;
    Vec3 screenToWorld(Vec2 screen, float distance) const;
    struct Ray {
        Vec3 origin, direction;
    };
    Ray ray(Vec2 screen) const;
    Color skyAt(float height) const;
};

}  // namespace engine

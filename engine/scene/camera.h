#pragma once
#include "engine/core/math.h"
#include "engine/scene/behaviour.h"

namespace engine {

/// Looks at the world from its object. Several at once: lower `depth` first. Interface canvases come after all of them.
class Camera : public Behaviour {
public:
    bool perspective = false;
    float halfHeight = 5;                 ///< orthographic: half of the visible height in world units
    float fovDegrees = 48;                ///< perspective: vertical
    float nearPlane = 0.1f, farPlane = 1000;
    int depth = 0;
    uint32_t layers = ~0u;                ///< bit set of the layers it sees
    Rect viewport{0, 0, 1, 1};
    enum Background : uint8_t { None, Flat, Sky } background = Flat;
    Color top = white, middle = white, bottom = white;  ///< flat: `top` alone; sky: a gradient
    float fogStart = 0, fogEnd = 0;       ///< 3D: distance at which things begin to fade, and are gone, into the sky
    Vec3 light{0.45f, 0.85f, 0.42f};      ///< towards the light

    /// Shows this width whatever the screen's shape.
    void fitWidth(float worldUnits);
    /// Shows at least this box.
    void fit(Vec2 worldSize);
    /// Random offset of each frame's picture, dying away; moves nothing.
    void shake(float worldUnits, float seconds = 0.3f);

    // Screen points are in virtual units, (0,0) lower left; viewport points 0 to 1.
    Vec2 toScreen(Vec3 world) const;
    Vec3 toWorld(Vec2 screen, float distance = 0) const;  ///< distance along the view, for perspective
    Vec3 toWorldAtZ(Vec2 screen, float z) const;          ///< where the ray through the point meets that plane
    struct Ray {
        Vec3 origin, direction;
    };
    Ray ray(Vec2 screen) const;
    Rect visible() const;                 ///< orthographic: the world box on the screen

    /// The first active camera, or none.
    static Camera* main();

    void onEnable() override;
    void onDisable() override;

    Vec2 shaken() const;                  ///< this frame's offset

private:
    float shakeStrength = 0, shakeSeconds = 0;
    double shakeStart = -1;
};

}  // namespace engine

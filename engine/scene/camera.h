#pragma once
#include "engine/draw/view.h"
#include "engine/scene/behaviour.h"

namespace engine {

/// Looks at the world from its object, along the object's z axis. What it sees is set in the fields of View.
/// Several at once: lower `depth` first. Interface canvases come after all of them.
class Camera : public Behaviour, public View {
public:
    int depth = 0;
    uint32_t layers = ~0u;  ///< bit set of the layers it sees

    void fitWidth(float worldUnits);  ///< shows this width whatever the screen's shape (orthographic)
    /// Random offset of each frame's picture, dying away; moves nothing.
    void shake(float worldUnits, float seconds = 0.3f);

    // Screen points are in virtual units, (0,0) lower left.
    Vec2 toScreen(Vec3 world) const;
    Vec3 toWorld(Vec2 screen, float distance = 0) const;  ///< distance along the view, for perspective
    Vec3 toWorldAtZ(Vec2 screen, float z) const;          ///< where the ray through the point meets that plane
    Ray ray(Vec2 screen) const;
    Rect visible() const;  ///< orthographic: the world box on the screen

    static Camera* main();                     ///< the active camera of the lowest depth, or none
    static const std::vector<Camera*>& all();  ///< active ones, lowest depth first

    void onEnable() override;
    void onDisable() override;

    View view() const;    ///< with the object's present place
    View shaken() const;  ///< the same with this frame's shake, for drawing

private:
    float shakeStrength = 0, shakeSeconds = 0;
    double shakeStart = 0;
};

}  // namespace engine

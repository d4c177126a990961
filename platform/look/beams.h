#pragma once
#include "engine/scene/behaviour.h"
#include "platform/look/palette.h"

namespace look {

/// Soft beams of light around a reward, turning slowly. They begin at the object and fade at `reach`.
class Beams : public engine::Behaviour {
public:
    explicit Beams(float reach, Color color = sunLight) : reach(reach), color(color) {}
    float reach;
    Color color;

    void draw(engine::Painter& p) override;
};

}  // namespace look

#pragma once
#include "engine/core/color.h"
#include "engine/core/math.h"
#include "engine/scene/tween.h"
#include "engine/ui/control.h"

namespace engine {

/// A colour over the whole screen, in front of everything; it lasts across scene loads and stops touches while seen.
class Fader : public Blocker {
public:
    Color color = rgb(0x24173A);
    Tween cover(float seconds = 0.25f);
    Tween uncover(float seconds = 0.25f);
    void draw(Painter& p) override;
};

Fader& fader();

}  // namespace engine

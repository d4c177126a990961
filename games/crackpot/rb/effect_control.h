#pragma once
#include <array>

#include "engine/draw/painter.h"
#include "platform/look/palette.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Crackpot::RB {

constexpr engine::Color ember = engine::rgb(0xFF7458);

/// Bursting columns and the lightning, in screen units.
class EffectControl {
public:
    void LoadEffect(engine::Vec2 gap, float halfGap);
    void LoadLightningEffect(engine::Vec2 at);
    float flash() const;  ///< how bright the lightning is just now, 0 to 1

    void drawExplosions(engine::Painter& p, const look::Palette& c, engine::Rect air) const;
    void drawLightning(engine::Painter& p, engine::Rect all) const;

private:
    struct Explosion {
        engine::Vec2 gap;
        float halfGap = 0;
        look::Stamp began;
    };
    std::array<Explosion, 20> listParticle;
    size_t indexBlue = 0;  // the next to be used
    engine::Vec2 target;
    look::Stamp struck;
};

}  // namespace Tovani::Game::Crackpot::RB

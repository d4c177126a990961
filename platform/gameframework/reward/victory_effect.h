#pragma once
#include "platform/look/bursts.h"

namespace Tovani::Game {

/// A short celebration in front of everything: a fruit was unlocked, a reward box opens. Behind a pause panel
/// it is out of sight.
class VictoryEffectsController : public engine::Behaviour {
public:
    static VictoryEffectsController* Get();  ///< none where the scene shows no interface

    void Show();
    void Show(engine::Vec3 position);                   ///< at a place in the world, or without a camera on the screen
    static void PlayBlastParticle(float delaySeconds);  ///< the confetti, after a while
    void update() override;
};

}  // namespace Tovani::Game

#pragma once
#include "engine/core/time.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Casual::RoundBall {

/// Dusk over the cage, behind HUD and panels. Every scene opens out of it.
class Fading : public engine::Behaviour {
public:
    static constexpr float fadeSpeed = 0.8f;
    static Fading& onto(Shell& shell) {
        return shell.over().child("Fading").stretched().add<Fading>(shell.palette.deep);
    }
    explicit Fading(engine::Color color) : color(color) {}

    float alpha = 1;
    /// -1 clears, 1 darkens. Gives the seconds to wait for it.
    float BeginFade(float direction) { return fadeDir = direction, fadeSpeed; }

    void update() override { alpha = engine::clamp01(alpha + fadeDir * fadeSpeed * engine::Time::delta); }
    void draw(engine::Painter& p) override {
        if (alpha > 0) p.rect(object().rect(), color.alpha(alpha * alpha));
    }

private:
    engine::Color color;
    float fadeDir = -1;
};

}  // namespace Tovani::Game::Casual::RoundBall

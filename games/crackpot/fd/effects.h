#pragma once
#include <string>

#include "engine/scene/object.h"
#include "platform/look/type.h"

/// Small things that move by a step each frame, in screen units.
namespace Tovani::Game::Crackpot::FD {

/// Thick letters in a colour written as "#RGB" or "#RRGGBBAA", outlined so that they stand out.
engine::TextStyle colouredStyle(std::string_view hex, float size);

/// A popup that shoots up, rests and fades.
class ScoreUp : public engine::Behaviour {
public:
    static constexpr float stopTime = 0.2f, fadeOutTime = 0.4f;
    engine::Vec3 speed{0, 10, 0};

    static void show(engine::Object& canvas, engine::Vec2 at, std::string text, std::string_view hex);
    void start() override;
    void update() override;
};

/// A banner that stands for a while and then drifts off.
class HighScoreBeat : public engine::Behaviour {
public:
    static constexpr engine::Vec3 speed{0, 2, 0};
    static constexpr float timeOut = 3;
    bool canMove = false;

    void start() override;
    void update() override;
};

/// Jolts its object about its place of rest, less with every frame.
class CameraShake : public engine::Behaviour {
public:
    static constexpr float shake_decay_start = 0.002f, shake_intensity_start = 0.03f;
    explicit CameraShake(float unit) : unit(unit) {}

    void Shake() { shake_intensity = shake_intensity_start; }
    void update() override;

private:
    float unit, shake_intensity = 0;
};

}  // namespace Tovani::Game::Crackpot::FD

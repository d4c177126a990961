#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::ReridUvor {

/// One shake at a time: a new one first puts back what the last one moved.
class ReridShaker {
public:
    struct Info {
        float ShakeIntensity = 0, ShakeDecay = 1;  ///< screen units, and what a frame takes of them
        float ShakeAmount = 0;                     ///< degrees to a unit
        float Delay = 0;
        bool useRotation = true;
        engine::Ref<engine::Object> ShakeObject = {};  ///< in place of the shaker's
    };
    engine::Ref<engine::Object> ShakeObject;
    std::vector<Info> ShakesPresents;

    void Do(int index = 0);
    void update();  ///< once a frame

private:
    Info shake;
    engine::Vec2 originPosition;
    look::Stamp begun;
};

/// Letters that blend from `StartColor` at their top, or their left, to `EndColor`.
struct ReridTextGradient {
    enum Type : uint8_t { Vertical, Horizontal } GradientType = Vertical;
    engine::Color StartColor, EndColor;
    float Offset = 0;

    void draw(engine::Painter& p, std::string_view text, engine::TextStyle style) const;  ///< round (0, 0)
};

}  // namespace Tovani::Game::ReridUvor

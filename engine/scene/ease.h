#pragma once

namespace engine {

using Ease = float (*)(float);

namespace ease {
float linear(float t);
float inSine(float t), outSine(float t), inOutSine(float t);
float inQuad(float t), outQuad(float t), inOutQuad(float t);
float inCubic(float t), outCubic(float t), inOutCubic(float t);
float inQuart(float t), outQuart(float t), inOutQuart(float t);
float inQuint(float t), outQuint(float t), inOutQuint(float t);
float inExpo(float t), outExpo(float t), inOutExpo(float t);
float inCirc(float t), outCirc(float t), inOutCirc(float t);
float inBack(float t), outBack(float t), inOutBack(float t);
float inElastic(float t), outElastic(float t), inOutElastic(float t);
float inBounce(float t), outBounce(float t), inOutBounce(float t);
constexpr Ease standard = outQuad;  ///< where nothing else is asked for
}  // namespace ease

}  // namespace engine

/*
 * Declares the easing curves as plain functions of one signature, so that any of them can be
 * passed and stored as an Ease pointer without allocation or state.
 */
#pragma once

namespace engine {

using Ease = float (*)(float);

namespace ease {
float linear(float t);
float outSine(float t), inOutSine(float t);
float inQuad(float t), outQuad(float t), inOutQuad(float t);
float inCubic(float t), outCubic(float t), inOutCubic(float t);
float inQuart(float t), outQuart(float t), inOutQuart(float t);
float inQuint(float t), outQuint(float t), inOutQuint(float t);
float outExpo(float t), inOutExpo(float t);
float inCirc(float t);
float inBack(float t), outBack(float t);
float outBounce(float t);
constexpr Ease standard = outQuad;  ///< where nothing else is asked for
}  // namespace ease

}  // namespace engine

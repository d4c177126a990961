#pragma once
#include "engine/core/math.h"

union SDL_Event;

namespace engine {

/// Passes a window's events on to Input: fingers, the mouse as one finger, keys and typed text. With Alt held the
/// mouse moves a second finger too, mirrored about the middle of the screen. `window` is its size in its own points.
void feedSdl(const SDL_Event& event, Vec2 window);

/// Once a frame: lets the phone's motion sensor run while the scene asks for `Input::tilt()`.
void runTiltSensor();

}  // namespace engine

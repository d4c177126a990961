#pragma once

namespace engine {

/// Carries out a scene load that was asked for; between frames only.
void switchScene();

}  // namespace engine

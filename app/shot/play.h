#pragma once
#include "app/shot/script.h"
#include "engine/scene/scenes.h"

namespace app {

/// By its name, or a game's entry by the game's dappid, code or folder.
const engine::SceneInfo* findScene(std::string_view name);
/// Why it finds nothing.
std::string whyNoScene(std::string_view name);

/// Plays the script; the process's exit code.
int play(const Script& script);

}  // namespace app

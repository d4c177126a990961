#pragma once
#include <filesystem>

namespace engine {

struct EngineOptions {
    std::filesystem::path settings;  ///< the store's file, in the app's data folder; empty: all in memory
};

/// Puts the parts of the engine together, before the first scene is loaded. Another call changes nothing.
void startEngine(const EngineOptions& options = {});

void quit();  ///< the player leaves: the app ends after this frame
bool quitting();

}  // namespace engine

#pragma once
#include <filesystem>

namespace engine {

struct EngineOptions {
    std::filesystem::path settings;  ///< the store's file; empty: in memory, gone with the process
};

/// Puts the parts of the engine together; once, before the first scene is loaded.
void startEngine(const EngineOptions& options = {});

}  // namespace engine

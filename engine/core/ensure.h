#pragma once
#include "engine/core/concat.h"

namespace engine {

[[noreturn]] void misused(std::string_view message);

/// Stops the program with a message when the code that calls is wrong, in every build. Never for what a file, a server
/// or a player may get wrong.
template <class... Parts>
void ensure(bool holds, const Parts&... message) {
    if (!holds) misused(concat(message...));
}

}  // namespace engine

#pragma once
#include "engine/core/concat.h"

namespace engine {

// Names the part of a sound between two moments, in seconds: sounds().play(excerpt("pass", 0, 0.2)).
inline std::string excerpt(std::string_view name, double start, double stop) {
    return concat(name, "@", int(start * 1000), "-", int(stop * 1000));
}

}  // namespace engine

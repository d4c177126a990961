#pragma once
#include <cstdint>
#include <string_view>

#include "engine/core/math.h"

namespace engine {

/// A picture of the baked pack, found by name once and cheap to copy. One that does not exist draws nothing.
class Picture {
public:
    Picture() = default;
    Picture(std::string_view name);
    Picture(const char* name) : Picture(std::string_view(name)) {}
    explicit operator bool() const { return id != 0; }
    Vec2 size() const;     ///< in units of the largest level; only the proportion matters
    float aspect() const;  ///< width divided by height
    uint32_t id = 0;
};

}  // namespace engine

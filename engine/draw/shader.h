#pragma once
#include <cstdint>

namespace engine {

/// Compiles and links; a failure is logged with the driver's words and gives 0.
uint32_t makeProgram(const char* vertexSource, const char* fragmentSource);

}  // namespace engine

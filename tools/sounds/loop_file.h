#pragma once
#include <array>
#include <string>
#include <vector>

using Track = std::array<std::vector<float>, 2>;  // left and right

// An Ogg file that begins with the loop's first sample, and tells the player where to turn round.
void writeLoop(const Track& loop, const std::string& path);

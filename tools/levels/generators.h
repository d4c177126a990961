#pragma once
#include <string>

namespace levels {

// Each writes a game's level files below the folder.
void makeCf(const std::string& folder);
void makeOtd(const std::string& folder);
void makeTbp(const std::string& folder);

}  // namespace levels

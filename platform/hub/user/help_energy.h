#pragma once
#include <string>

namespace Tovani {

/// Tells what vitality is good for.
namespace HelpEnergyController {
void Show();
}

std::string energyValue();  ///< the vitality in per cent

}  // namespace Tovani

#pragma once

#include "platform/farm/farm_crops_user.h"
#include "platform/shop/product_free_info.h"

/// The panel that tells of a product: one that may be adopted, or the crop in the bed.
namespace Tovani::HelpProductController {

inline constexpr int max = 3;  ///< products that may be planted for one harvest

enum class Planting { sent, accepted, failed };
void Show(const ProductFreeInfo& product, std::function<void(Planting)> OnTreeingFinshed);
void Show(const FarmCropsUser& crop);

/// The shop's page that hands the harvest over; empty for a crop of no known kind.
std::string claimPage(const FarmCropsUser& crop);

}  // namespace Tovani::HelpProductController

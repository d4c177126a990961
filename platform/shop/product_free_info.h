#pragma once
#include "platform/account/shop_product.h"

namespace Tovani {

/// The product that the player chose in the shop to grow it on the farm.
struct ProductFreeInfo : ShopProduct {
    int type = 0;
    engine::Text pic;
    RECORD_OF(ShopProduct, type, pic)

    static const ProductFreeInfo* Data();
    static void Update(ProductFreeInfo product);
};

}  // namespace Tovani

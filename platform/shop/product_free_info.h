#pragma once
#include "engine/data/date_time.h"
#include "engine/data/decimal.h"
#include "engine/data/record.h"

namespace Tovani {

/// The product that the player chose in the shop to grow it on the farm.
struct ProductFreeInfo {
    int product_color_id = 0, parent_id = 0, product_id = 0;
    engine::Text product_name, product_subname;
    int product_type_id = 0;
    engine::Text color_name;
    engine::Decimal original_price, cash_price, price;
    int type = 0;
    engine::Text pic;
    RECORD(product_color_id, parent_id, product_id, product_name, product_subname, product_type_id, color_name,
           original_price, cash_price, price, type, pic)

    static const ProductFreeInfo* Data();
    static void Update(ProductFreeInfo product);
};

}  // namespace Tovani

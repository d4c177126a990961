#pragma once
#include "engine/data/decimal.h"
#include "engine/data/record.h"

namespace Tovani {

/// What a shop page tells of a product that it hands to the app.
struct ShopProduct {
    int product_color_id = 0, parent_id = 0, product_id = 0;
    engine::Text product_name, product_subname;
    int product_type_id = 0;
    engine::Text color_name;
    engine::Decimal original_price, cash_price, price;
    RECORD(product_color_id, parent_id, product_id, product_name, product_subname, product_type_id, color_name,
           original_price, cash_price, price)
};

}  // namespace Tovani

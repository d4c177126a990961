#pragma once
#include "platform/account/model_base.h"

namespace Tovani {

/// Water for a daily task.
struct Water : ModelBase {
    int amount = 0, total_amount = 0, type = 0, action = 0, level = 0, vip = 0;
    engine::Text device_id, device_name, device_model, device_type;
    engine::Decimal water;  ///< the account's new balance
    Water();
    RECORD_OF(ModelBase, amount, total_amount, type, action, level, vip, device_id, device_name, device_model,
              device_type, water)

    static void TakeWater(const Water& request, Callback<Water> callback);
};

}  // namespace Tovani

#pragma once
#include "platform/account/model_base.h"

namespace Tovani {

/// Binds an invitation code to the account.
struct PromoCode : ModelBase {
    engine::Text promo;
    int action = 0;
    RECORD_OF(ModelBase, promo, action)

    static bool isBound();
    static void SendPromoCode(std::string code, Callback<PromoCode> callback);
};

}  // namespace Tovani

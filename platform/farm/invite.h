#pragma once
#include "platform/account/model_base.h"

namespace Tovani {

/// What an invitation earns.
struct Invite : ModelBase {
    engine::Decimal gif_gem, gif_gold, gif_dot, gif_cash, gif_cash_voucher, gif_water, gif_energy, gif_npk;
    engine::Text gem, gold, dot, cash, cash_voucher, water, energy, npk;  ///< ready-made lines for these gifts
    engine::DateTime update_time = engine::DateTime::now().addDays(-100);
    RECORD_OF(ModelBase, gif_gem, gif_gold, gif_dot, gif_cash, gif_cash_voucher, gif_water, gif_energy, gif_npk, gem,
              gold, dot, cash, cash_voucher, water, energy, npk, update_time)

    std::string giftLines() const;
    static void Get(Callback<Invite> callback);  ///< asks the server at most every two hours
};

}  // namespace Tovani

#pragma once
#include "platform/account/challenge.h"

namespace Tovani {

/// The featured product of the shop.
struct ShopUser : ModelBase {
    engine::Text title, sub, pic, price, url;
    engine::DateTime update_time;
    RECORD_OF(ModelBase, title, sub, pic, price, url, update_time)

    void Init();  ///< the card that's shown until the server has sent one
    static const ShopUser* Data();
    /// Asks the server once a day.
    static void Register(Callback<ShopUser> callback);
    /// Reports a challenge's result in the card's name.
    static void GameOver(const ChallengeUser& challenge, Callback<ChallengeUser> callback);
};

}  // namespace Tovani

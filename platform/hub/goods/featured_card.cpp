/*
 * Holds the featured product as a stored record and renews it from the server. Register answers at
 * once from a record that carries today's day, else it asks and stores what was accepted, so its
 * callback may run before or after it returns.
 */
#include "platform/hub/goods/featured_card.h"

#include "platform/account/base_user.h"

namespace Tovani {

using engine::DateTime;

namespace {

// Sets the stamp by which Register tells today's card from an older one.
AccountRecord<ShopUser> cards("ShopUserUserUser",
                              {.prepare = [](ShopUser& card, const ShopUser*) { card.update_time = DateTime::now(); }});

}  // namespace

void ShopUser::Init() {
    title = "切尔西靴";
    sub = "真皮潮流工装";
    price = "¥98 特价";
    url = Constant::BaseShop.address() + "kupola/public/pro_detail_t.aspx?pid=5503";
    pic = baseAddress(Base::pictures) + "day/p03.png";
}

const ShopUser* ShopUser::Data() { return cards.get(); }

void ShopUser::Register(Callback<ShopUser> callback) {
    const ShopUser* held = Data();
    if (held && held->update_time.dayOfYear() == DateTime::today().dayOfYear()) return callback(held);
    const std::string ucode = BaseUser::GetUCode();
    ask({.endpoint = Constant::ShopData, .method = "GET", .tail = ucode.empty() ? "0" : ucode}, {},
        [callback](const Answer& answer) {
            const std::optional<ShopUser> card = answer.as<ShopUser>();
            // A refused card is passed on without being stored, an unreadable answer as null. The
            // pointer is to a local, good only during the callback.
            if (!card || !answer.accepted()) return callback(card ? &*card : nullptr);
            callback(&cards.put(*card));
        });
}

void ShopUser::GameOver(const ChallengeUser& challenge, Callback<ChallengeUser> callback) {
    ChallengeUser::GameOver(challenge, std::move(callback), "ShopUserUser");
}

}  // namespace Tovani

/*
 * Sends an invitation code once and, if it isn't accepted, reads the account again to see whether
 * the code was bound after all.
 */
#include "platform/account/promo_code.h"

#include "platform/account/base_user.h"
#include "platform/account/renewed.h"

namespace Tovani {

bool PromoCode::isBound() { return BaseUser::User() && !BaseUser::User()->parent.empty(); }

void PromoCode::SendPromoCode(std::string code, Callback<PromoCode> callback) {
    PromoCode request;
    request.promo = code;
    request.action = 1;
    const auto renew = [code](const Callback<PromoCode>& then) {
        const auto compared = [=](const BaseUser* account) {
            // An empty record has `error` 0 and so stands for success; null means that the
            // refreshed account is missing or has another parent.
            const PromoCode bound;
            then(account && account->parent == code ? &bound : nullptr);
        };
        BaseUser::Refresh(compared, renewalTimeout);
    };
    exchange<PromoCode>(
        {.endpoint = Constant::PromoCode, .signs = {{"ucode"}, {"dappid"}}, .authorized = false, .once = true}, request,
        renewed<PromoCode>(renew, std::move(callback)));
}

}  // namespace Tovani

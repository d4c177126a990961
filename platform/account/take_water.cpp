/*
 * Sends a claim for water and gives renewed a check that judges from the account's balance whether
 * the claim went through.
 */
#include "platform/account/take_water.h"

#include "platform/account/base_user.h"
#include "platform/account/device.h"
#include "platform/account/notices.h"
#include "platform/account/renewed.h"

namespace Tovani {

Water::Water() { takeDevice(*this); }

void Water::TakeWater(const Water& request, Callback<Water> callback) {
    constexpr float quick = 10;
    // The balance is noted before the request leaves; read later, it could already include the
    // water.
    const auto renew = [request, before = BaseUser::GetWater()](const Callback<Water>& then) {
        const auto compared = [=](const BaseUser* account) {
            Water taken = request;
            taken.water = account ? account->water : 0;
            // With 30 before and an amount of 5, a refreshed 35 counts as success. The pointer is
            // to a local, so it holds during this call alone.
            then(taken.water == before + request.amount ? &taken : nullptr);
        };
        BaseUser::Refresh(compared, renewalTimeout);
    };
    const auto heard = [callback](const Water* answer) {
        if (!answer) toast("失败！");
        callback(answer);
    };
    exchange<Water>({.endpoint = Constant::WaterTask, .signs = {{"ucode"}, {"dappid"}}, .timeout = quick, .once = true},
                    request, renewed<Water>(renew, heard));
}

}  // namespace Tovani

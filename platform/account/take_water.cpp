#include "platform/account/take_water.h"

#include "platform/account/device.h"
#include "platform/account/notices.h"

namespace Tovani {

Water::Water() { takeDevice(*this); }

void Water::TakeWater(const Water& request, Callback<Water> callback) {
    constexpr float quick = 10;
    exchange<Water>({.endpoint = Constant::WaterTask, .signs = {{"ucode"}, {"dappid"}}, .timeout = quick}, request,
                    [callback](const Water* answer) {
                        if (!answer) toast("失败！");
                        callback(answer);
                    });
}

}  // namespace Tovani

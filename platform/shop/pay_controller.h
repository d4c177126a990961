#pragma once
#include <functional>

#include "platform/shop/orders.h"

/// Payments on their way to the phone's own apps, and back.
namespace Tovani {

namespace PayController {
/// Asks the server for a payment and hands it to the phone, unless the player has gone elsewhere meanwhile; `onFailed`
/// when it didn't come so far.
void WxPayOrder(const WxpayModel& order, std::function<void()> onFailed);
void AlipayOrder(const AlipayModel& order, std::function<void()> onFailed);
}  // namespace PayController

namespace ShareResultController {
void Wxpay_Result(const std::string& result);
void Alipay_Result(const std::string& result);
}  // namespace ShareResultController

}  // namespace Tovani

#pragma once
#include <functional>
#include <string_view>

#include "platform/shop/orders.h"

namespace Tovani {

/// What was last asked of the phone's payment and sharing apps.
enum class ShareType { Empty, WxShareTxt, WxShareImg, WxShareWeb, WxPayOrder, AlipayOrder };

/// Payments and shares on their way to the phone's own apps.
class PayController {
public:
    static inline ShareType shareType = ShareType::Empty;
    static inline std::function<void()> onWebShared;  ///< the player has shared the shop's page

    /// Asks the server for a payment and hands it to the phone; `onFailed` when it didn't come so far.
    static void WxPayOrder(const WxpayModel& order, std::function<void()> onFailed);
    static void AlipayOrder(const AlipayModel& order, std::function<void()> onFailed);

    static void WxShareTxt();
    static void WxShareImg();
    /// The shop's promotion page, with the player's code in its address; empty texts are the usual ones.
    static void WxShareWeb();
    static void WxShareWeb(std::string title, std::string content);
    static const std::string& ImgToBase64String();  ///< the picture beside a shared page
};

/// What the phone's apps report.
namespace ShareResultController {
void WxShare_Result(const std::string& result);
void Wxpay_Result(const std::string& result);
void Alipay_Result(const std::string& result);
}  // namespace ShareResultController

}  // namespace Tovani

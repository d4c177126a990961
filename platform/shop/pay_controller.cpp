/*
 * Carries a payment from the server to the phone's payment apps. Both order functions ask the
 * server through whileWanted, check the answer, and pass it to the phone, whose result comes back
 * to ShareResultController. Whatever fails on the server's side ends in fail, which tells the
 * player and calls onFailed so that the order can be placed again.
 */
#include "platform/shop/pay_controller.h"

#include "engine/device/phone.h"
#include "engine/scene/scenes.h"
#include "platform/account/notices.h"
#include "platform/shop/page_messages.h"
#include "platform/shop/sharing.h"
#include "platform/shop/web_host.h"

namespace Tovani {
namespace {

void fail(const Answer& answer, const std::function<void()>& onFailed) {
    auto reason = answer.json()["reason"].text();
    toast(reason.empty() ? "下单失败，请稍后再试！" : reason);
    onFailed();
}

/// A slow answer opens no app over a game that the player has gone to, nor when he has tried again and would pay twice.
OnAnswer whileWanted(const std::function<void()>& onFailed, OnAnswer heard) {
    // Shared by both ways of paying. If a second request makes it 2, the answer to number 1 is
    // dropped without onFailed, which could otherwise free an order number that the newer attempt
    // is using.
    static int last = 0;
    return [=, scene = engine::scenes::current().name, number = ++last](const Answer& answer) {
        if (number != last) return;
        engine::scenes::current().name == scene ? heard(answer) : onFailed();
    };
}

std::string without(std::string text, std::string_view part) {
    // The search goes on from the cut, so "amp;amp;x" becomes "x". The part must not be empty, or
    // the loop would never end.
    for (size_t at = 0; (at = text.find(part, at)) != text.npos;) text.erase(at, part.size());
    return text;
}

}  // namespace

void PayController::WxPayOrder(const WxpayModel& order, std::function<void()> onFailed) {
    // Set already at the request: a web share that ends from now on no longer counts as one.
    shareType = ShareType::WxPayOrder;
    const auto pay = [=](const Answer& answer) {
        WxpayResultModel payment;
        if (!answer.arrived() || !engine::fromTree(answer.json(), payment) || payment.prepayid.empty())
            return fail(answer, onFailed);
        engine::phone().ask("WXPay", engine::toJson(payment), ShareResultController::Wxpay_Result);
    };
    ask({.endpoint = Constant::Wxpay, .authorized = false}, engine::toTree(order), whileWanted(onFailed, pay));
}

void PayController::AlipayOrder(const AlipayModel& order, std::function<void()> onFailed) {
    shareType = ShareType::AlipayOrder;
    const auto pay = [=](const Answer& answer) {
        // "a&amp;b" becomes "a&b". Cleaning comes before the check for emptiness, so a text of
        // nothing but quotes fails too.
        auto payment = without(without(answer.json()["order_info"].text(), "amp;"), "\"");
        if (!answer.arrived() || payment.empty()) return fail(answer, onFailed);
        engine::phone().ask("AliPayV2", payment, ShareResultController::Alipay_Result);
    };
    ask({.endpoint = Constant::Alipay, .authorized = false}, engine::toTree(order), whileWanted(onFailed, pay));
}

void ShareResultController::Wxpay_Result(const std::string& result) {
    // "-1000" means that the app isn't installed; no confirmation page is shown then.
    if (result != "-1000") return CanvasWebView::Wxpay_Result(result);
    toast("没有安装微信!");
    forgetOrders();  // it can be paid in another way
}

void ShareResultController::Alipay_Result(const std::string& result) { CanvasWebView::Alipay_Result(result); }

}  // namespace Tovani

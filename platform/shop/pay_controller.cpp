#include "platform/shop/pay_controller.h"

#include "engine/assets/assets.h"
#include "engine/assets/picture_pack.h"
#include "engine/assets/png.h"
#include "engine/data/hash.h"
#include "engine/device/phone.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/shop/page_messages.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

struct SharedPage {
    std::string url, title, content, img;
    RECORD(url, title, content, img)
};

constexpr const char* typeNames[] = {"Empty", "WxShareTxt", "WxShareImg", "WxShareWeb", "WxPayOrder", "AlipayOrder"};

void fail(const Answer& answer, const std::function<void()>& onFailed) {
    auto reason = answer.json()["reason"].text();
    toast(reason.empty() ? "下单失败，请稍后再试！" : reason);
    onFailed();
}

std::string without(std::string text, std::string_view part) {
    for (size_t at = 0; (at = text.find(part, at)) != text.npos;) text.erase(at, part.size());
    return text;
}

void share(ShareType type, const std::string& argument) {
    PayController::shareType = type;
    engine::phone().ask(typeNames[static_cast<int>(type)], argument, ShareResultController::WxShare_Result);
}

}  // namespace

void PayController::WxPayOrder(const WxpayModel& order, std::function<void()> onFailed) {
    shareType = ShareType::WxPayOrder;
    ask({.endpoint = Constant::Wxpay, .authorized = false}, engine::toTree(order), [=](const Answer& answer) {
        WxpayResultModel payment;
        if (!answer.arrived() || !engine::fromTree(answer.json(), payment) || payment.prepayid.empty())
            return fail(answer, onFailed);
        engine::phone().ask("WXPay", engine::toJson(payment), ShareResultController::Wxpay_Result);
    });
}

void PayController::AlipayOrder(const AlipayModel& order, std::function<void()> onFailed) {
    shareType = ShareType::AlipayOrder;
    ask({.endpoint = Constant::Alipay, .authorized = false}, engine::toTree(order), [=](const Answer& answer) {
        auto payment = without(without(answer.json()["order_info"].text(), "amp;"), "\"");
        if (!answer.arrived() || payment.empty()) return fail(answer, onFailed);
        engine::phone().ask("AliPayV2", payment, ShareResultController::Alipay_Result);
    });
}

void PayController::WxShareTxt() { share(ShareType::WxShareTxt, "分享的文字~~~"); }
void PayController::WxShareImg() { share(ShareType::WxShareImg, ImgToBase64String()); }

void PayController::WxShareWeb() { WxShareWeb("助力树苗成长，全站产品随便拿！", "瞅瞅是真的吗？"); }

void PayController::WxShareWeb(std::string title, std::string content) {
    if (title.empty()) title = "参与种树，所有东西免费领了";
    if (content.empty()) content = "输入我的邀请码，注册有大礼！";
    auto address = Constant::BaseShop.address() +
                   "kupola/public/ad/promote.aspx?ucode=" + engine::percentEscaped(BaseUser::GetUCode());
    share(ShareType::WxShareWeb, engine::toJson(SharedPage{address, title, content, ImgToBase64String()}));
}

const std::string& PayController::ImgToBase64String() {
    static const std::string text = engine::toBase64(
        engine::toPng(engine::PicturePack::open(engine::assetFolder() / "pictures.pack").load("berry-tangerine", 90)));
    return text;
}

void ShareResultController::WxShare_Result(const std::string& result) {
    toast("WxShare_Result=" + result +
          " PayController.shareType=" + typeNames[static_cast<int>(PayController::shareType)]);
    if (PayController::shareType == ShareType::WxShareWeb && result == "0" && PayController::onWebShared)
        PayController::onWebShared();
}

void ShareResultController::Wxpay_Result(const std::string& result) {
    if (result != "-1000") return CanvasWebView::Wxpay_Result(result);
    toast("没有安装微信!");
    forgetOrders();  // it can be paid in another way
}

void ShareResultController::Alipay_Result(const std::string& result) { CanvasWebView::Alipay_Result(result); }

}  // namespace Tovani

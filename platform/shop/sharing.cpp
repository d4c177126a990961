/*
 * Shares text, a picture or the shop's promotion page through the phone, and handles the outcome.
 * Each share goes through share, which notes its type in shareType; WxShare_Result reads that
 * again, as the result itself doesn't say what was shared. Payments write to the same variable.
 */
#include "platform/shop/sharing.h"

#include "engine/assets/assets.h"
#include "engine/assets/png.h"
#include "engine/core/log.h"
#include "engine/data/encoding.h"
#include "engine/device/phone.h"
#include "platform/account/base_user.h"
#include "platform/account/endpoints.h"
#include "platform/account/notices.h"

namespace Tovani {
namespace {

struct SharedPage {
    std::string url, title, content, img;
    RECORD(url, title, content, img)
};

// Indexed by ShareType, so both must keep the same order: WxShareWeb is 3 and finds the fourth
// name. A new type needs its name at the same place.
constexpr const char* typeNames[] = {"Empty", "WxShareTxt", "WxShareImg", "WxShareWeb", "WxPayOrder", "AlipayOrder"};

void share(ShareType type, const std::string& argument) {
    // Noted before the phone is asked, so that even an immediate result finds the right type.
    PayController::shareType = type;
    engine::phone().ask(typeNames[static_cast<int>(type)], argument, ShareResultController::WxShare_Result);
}

}  // namespace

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
    // Encoded at the first call and kept until the program ends, so the reference stays valid.
    static const std::string text = engine::toBase64(
        engine::toPng(engine::PicturePack::open(engine::assetFolder() / "pictures.pack").load("berry-tangerine", 90)));
    return text;
}

void ShareResultController::WxShare_Result(const std::string& result) {
    const std::string told = "WxShare_Result=" + result +
                             " PayController.shareType=" + typeNames[static_cast<int>(PayController::shareType)];
    engine::logInfo(told);
    // With ORCHARD_DEBUG set, the raw result replaces the usual toasts. Otherwise "0", a success,
    // stays silent.
    if (std::getenv("ORCHARD_DEBUG")) toast(told);
    else if (result != "0") toast(result == "-1000" ? "没有安装微信!" : "分享已取消");
    // If a payment was asked for after the share, shareType has changed and a late "0" doesn't run
    // onWebShared.
    if (PayController::shareType == ShareType::WxShareWeb && result == "0" && PayController::onWebShared)
        PayController::onWebShared();
}

}  // namespace Tovani

// Where a developer tries, on a phone and against the real servers, what no player's screen does.
#include "engine/device/phone.h"
#include "platform/account/base_user.h"
#include "platform/account/fishing.h"
#include "platform/account/fresh_names.h"
#include "platform/account/red_packets.h"
#include "platform/front/behind_veil.h"
#include "platform/front/toast.h"
#include "platform/hub/app_controller.h"
#include "platform/hub/developer/material_manager.h"
#include "platform/hub/developer/picture_as_text.h"
#include "platform/hub/developer/sample_list.h"
#include "platform/hub/developer/test_frame.h"
#include "platform/hub/orchard.h"
#include "platform/look/backdrop.h"
#include "platform/look/hud.h"
#include "platform/shop/sharing.h"

namespace Tovani {
namespace {

void castSlowNet() {
    // The counts are shown only when acceptedOrTold returns true; otherwise nothing more is done
    // here.
    BasePropsControl::CatchFishingEx(behindVeil<BasePropsControl::Net>([](const BasePropsControl::Net* net) {
        if (acceptedOrTold(net)) toast(engine::fill("{0}个宝藏，{1}个瓶子", net->props.size(), net->bottles.size()));
    }));
}

void sendEmptyInventory() {
    // The empty braces are the inventory that's sent: no props at all.
    BasePropsData::TakeProps({}, behindVeil<BasePropsData>([](const BasePropsData* answer) {
                                 if (acceptedOrTold(answer)) toast("发送成功");
                             }));
}

void copyAvatar() {
    const std::string avatar = BaseUser::GetAvatar();
    // A full https address is used as it is; any other avatar is taken as a path and put behind
    // the pictures' base address.
    Util::AsyncDownloadImage(avatar.starts_with("https://") ? avatar : baseAddress(Base::pictures) + avatar,
                             [](const std::string& base64) {
                                 // Empty text is how the download reports that no picture came, so
                                 // the clipboard is left alone.
                                 if (base64.empty()) return toast("获取数据失败...");
                                 engine::phone().copyText(base64);
                                 toast("复制成功");
                             });
}

void buildTest(engine::Object& canvas) {
    canvas.child("Ground").stretched().add<look::Backdrop>(orchard());
    const float top = look::Hud::topInset() + 330;
    // The facts are joined into one string while the scene is being built, so a trial that changes
    // them doesn't change the card until the scene is built again.
    look::place(canvas, 540, top, {984, 280}, "Facts")
        .with<look::Card>()
        .add<engine::Label>(engine::concat("账号版本 ", BaseUser::GetVersion(), " · 幸运值 ", BaseUser::GetLuckyValue(),
                                           "\n今日红包 ", DailyReward::GetPlay(), "个 · 今日工资 ",
                                           DailyReward::GetAmount(), "元\n流水号 ", Util::getUid()),
                            look::body());
    // The trials are plain function pointers, so a lambda can stand here only while it captures
    // nothing.
    const std::pair<const char*, void (*)()> trials[] = {
        {"分享文字", PayController::WxShareTxt},
        {"分享图片", PayController::WxShareImg},
        {"隐藏状态栏", AppController::Hide},
        {"显示状态栏", AppController::Show},
        {"慢网", castSlowNet},
        {"发送空仓库", sendEmptyInventory},
        {"延迟提示", [] { Show::View("一秒过去了", 1); }},
        {"复制头像", copyAvatar},
        {"列表", showSampleList},
        {"圆角", MaterialManager::Show},
    };
    int place = 0;
    for (const auto& [text, trial] : trials) {
        // Two columns, filled from left to right: place 0 goes to x 286 at top + 250, place 3 to x
        // 794 at top + 400. The ten trials make five rows, the last at top + 850.
        look::button(canvas, {place % 2 ? 794.0f : 286.0f, top + 250 + 150 * static_cast<float>(place / 2)}, 476,
                     {.text = text}, trial);
        ++place;
    }
}

// Its value is never read; initialising it is what registers the scene.
const bool testSceneAdded = addTestScene("Test", buildTest);

}  // namespace
}  // namespace Tovani

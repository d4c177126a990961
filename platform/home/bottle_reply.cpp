
/*
 * Shows an opened bottle in a panel and sends the player's decision on it: reply, throw back or
 * dislike. The three buttons all end in `SendEx()`, which makes one request out of the bottle,
 * adds the written text for a reply only, and closes the panel once the server has accepted it.
 */
#include "platform/home/bottle_reply.h"

#include <regex>

#include "platform/account/base_user.h"
#include "platform/account/fresh_names.h"
#include "platform/account/hashes.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/home/bottle_pictures.h"
#include "platform/home/portrait.h"
#include "platform/home/sea_palette.h"
#include "platform/home/ui_controller.h"
#include "platform/home/writing_box.h"
#include "platform/look/hud.h"

namespace Tovani {

void BottleReply::bindData(const DriftBottle& bottle) {
    if (look::Panel* panel = newPanel("BottleReply", Game::Palette::blueberry))
        panel->object().add<BottleReply>(*panel, bottle);
}

std::string BottleReply::getUserName(const std::string& mobile) {
    // Needs eleven digits in a row: "12345678901" becomes "123**8901". A text without them is
    // returned unchanged.
    static const std::regex digits(R"((\d{3})\d{4}(\d{4}))");
    return std::regex_replace(mobile, digits, "$1**$2");
}

void BottleReply::awake() {
    panel.fromTop(look::Hud::topInset() + 170)
        .medal("drift-bottle")
        .title(Constant::GetBottleName(driftBottle.bottleType));
    addLetter();
    inputFieldMessages = &writingBox(panel.space(180), "写下你的回复…");
    panel.go("ui/send", "回复", [this] { SendEx(DriftBottleControl::replied); })
        .pair({"ui/undo", "扔回海里", [this] { SendEx(DriftBottleControl::thrownBack); }},
              {"ui/thumb-down", "不喜欢", [this] { SendEx(DriftBottleControl::disliked); }})
        .open();
}

void BottleReply::addLetter() {
    auto style = look::body(look::bodySize, seaPalette().deep, look::Align::Left);
    style.width = 708, style.lines = 7, style.lineHeight = 1.3f;
    const std::string message = driftBottle.messages;
    const float height = engine::measureText(message, style).y;
    // The message starts at 150, under the avatar, and 40 stay free below it, which makes the 190
    // added to its height.
    engine::Object& letter = panel.space(height + 190).with<look::Card>(44.0f, seaPalette().sky);
    look::place(letter, 84, 78, {92, 92}, "Avatar").add<Portrait>(driftBottle.avatar);
    auto name = look::round(look::bodySize, seaPalette().deep, look::Align::Left);
    name.lines = 1;
    look::label(letter, {152, 78}, getUserName(driftBottle.mobile), name, 480);
    look::label(letter, {40, 150 + height / 2}, message, style, style.width);
    if (driftBottle.bottleType != moodBottle) return;
    look::sprite(letter, {712, 78}, GetMoodSprite(driftBottle.moodType), 88).add<engine::Button>().onTapped = [this] {
        if (driftBottle.emoji.empty()) toast("未知错误！");
    };
}

void BottleReply::SendEx(DriftBottleControl::Action action) {
    if (driftBottle.bottleHash.empty()) return toast("没有数据！");
    DriftBottleControl control;
    control.action = action;
    control.from = driftBottle.CloneToMessage();
    if (action == DriftBottleControl::replied) {
        const auto text = replyIn(*inputFieldMessages);
        // A reply that is too short ends here, before the veil is shown; `replyIn()` has told the
        // player.
        if (!text) return;
        // Both hashes must be set before `from` is copied into `reply`, for the send looks up the
        // conversation by the reply's `relationHash`.
        control.from->relationHash = Util::GetMD5(driftBottle.bottleHash, driftBottle.mobile, BaseUser::GetMobile());
        if (control.from->messageHash.empty()) control.from->messageHash = Util::GetHash();
        control.reply = control.from;
        control.reply->write(*text);
    }
    Loading::Show();
    DriftBottleControl::SendDriftBottleMessages(
        control, [self = engine::Ref(*this), action](const DriftBottleControl* answer) {
            // `cameThrough()` stands first because it must lift the veil even when this panel is
            // gone. After a failure the panel stays open with its text.
            if (!cameThrough(answer) || !self) return;
            // The negative actions are `disliked` and `thrownBack`.
            if (action < 0) toast(answer->prompt.empty() ? DriftBottle::GetDislikePrompt() : answer->prompt.c_str());
            UIController::Instance()->ThrowBottleAnim();
            self->panel.close();
        });
}

}  // namespace Tovani

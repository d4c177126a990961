
/*
 * Runs the popup in which a bottle is written and thrown. awake builds two forms under tabs, and
 * the teasing flag set by the tabs decides both the title and which form a throw sends. Either way
 * the form is checked, Loading is shown, the bottle is sent, and only a good answer plays the
 * throw and empties the form. Closing merely hides the popup, so unsent text is not cleared by it.
 */
#include "platform/home/bottle_manager.h"

#include "engine/data/trimmed.h"
#include "platform/account/base_user.h"
#include "platform/front/behind_veil.h"
#include "platform/front/popup.h"
#include "platform/home/bottle_tease.h"
#include "platform/home/sea_palette.h"
#include "platform/home/ui_controller.h"
#include "platform/home/writing_box.h"
#include "platform/kit/radio_group.h"
#include "platform/look/hud.h"
#include "platform/look/live_label.h"
#include "platform/look/text_field.h"

namespace Tovani {

namespace {

constexpr int longestTease = 140;

bool hasGemsToThrow() { return BaseUser::GetLuckyGems() >= 10; }

void throwWith(const engine::Text& prompt) {
    // An answer without a prompt of its own falls back on the general one.
    toast(prompt.empty() ? DriftBottle::GetPrompt() : prompt.c_str());
    // The home screen may not be there; then the toast is all that is seen.
    if (UIController* home = UIController::Instance()) home->ThrowBottleAnim();
}

}  // namespace

BottleManager* BottleManager::Get() { return popup<BottleManager>(Layer::dialog, "PanelBottle"); }

void BottleManager::awake() {
    panel = &look::Panel::onto(object(), seaPalette());
    panel->fromTop(look::Hud::topInset() + 170).medal("drift-bottle").onBackKey([this] { onClickClose(); });
    look::iconButton(panel->object(), {868, 28}, "ui/close", [this] { onClickClose(); });
    // The label reads teasing by itself, so the tabs need only set the flag.
    panel->space(100, 12).add<look::LiveLabel>([this] { return teasing ? "吐槽瓶子" : "普通瓶子"; },
                                               look::round(look::panelTitleSize));
    auto& tabs = panel->space(92).add<Game::RadioGroup>(seaPalette(), std::vector<std::string>{"漂流瓶", "吐个槽"});
    tabs.onChanged = [this](int index) { teasing = index == 1; };
    engine::Object& forms = panel->space(680, 40);
    bottleNormal = &forms.child("Normal").stretched().add<BottleNormal>();
    engine::Object& tease = forms.child("Tease").stretched();
    addTeaseForm(tease);
    // In the order of the tab names: index 1 must stay the tease form, since onChanged takes that
    // index for teasing.
    tabs.tabContents = {engine::Ref(bottleNormal->object()), engine::Ref(tease)};
    addBalances();
    panel->go("ui/send", "扔出去", [this] { onClickThrowing(); });
}

void BottleManager::addTeaseForm(engine::Object& box) {
    bottleTease.inputTitle = &look::textField(box, 788, "ui/pencil", "起个标题");
    // The box is given the same limit that categoryTease checks once more before sending.
    bottleTease.inputMessage =
        &messageBox(look::place(box, 394, 350, {788, 420}, "Message"), "有什么不痛快，都倒进海里…", longestTease);
    look::label(box, {32, 630}, "公开给大家看", look::round(look::bodySize, look::ink, look::Align::Left));
    bottleTease.togglePublic = &look::place(box, 700, 630, {156, 100}, "Public").add<look::Switch>(true);
}

void BottleManager::addBalances() {
    engine::Object& row = panel->space(56);
    // Takes the reading function and not its result, so that the label can follow the balance
    // while the popup is open.
    const auto balance = [&row](float x, const char* picture, engine::Decimal (*read)()) {
        look::sprite(row, {x + 24, 28}, picture, 48);
        look::place(row, x + 214, 28, {300, 56})
            .add<look::LiveLabel>([read] { return read().toFixed(4); },
                                  look::round(look::noteSize, look::ink2, look::Align::Left));
    };
    balance(24, "gem-stone", BaseUser::GetLuckyGems);
    balance(418, "candy", BaseUser::GetDots);
}

void BottleManager::Active() {
    // A tween still running on the veil could otherwise go on changing it after it is shown again.
    panel->veil().stopTweens();
    panel->veil().setActive(true);
    panel->open();
}

void BottleManager::onClickClose() { panel->veil().setActive(false); }

void BottleManager::onClickThrowing() {
    if (!hasGemsToThrow()) return toast("幸运宝石不足！余额需要大于10枚");
    if (teasing) categoryTease();
    else categoryNormal();
}

void BottleManager::categoryNormal() {
    if (!hasGemsToThrow()) return toast("没有足够的幸运宝石！");
    // Must come before Send, which takes the form's Data; if it fails, nothing is sent and Loading
    // never appears.
    if (!bottleNormal->read()) return;
    Loading::Show();
    DriftBottle::Send(bottleNormal->Data, [self = engine::Ref(*this)](const DriftBottle* answer) {
        // cameThrough stands first so that it handles the answer even when the popup no longer
        // exists.
        if (!cameThrough(answer) || !self) return;
        throwWith(answer->prompt);
        // Reached only on success: after a failure the popup stays open with its text, ready for
        // another try.
        self->onClickClose();
        self->bottleNormal->clean();
    });
}

void BottleManager::categoryTease() {
    BottleTeaseMessage tease;
    // Trimmed before counting, so blanks at the ends do not help to reach 5: "  abc  " counts as 3
    // and is refused. A length of 140 passes, 141 does not.
    tease.messages = engine::trimmed(bottleTease.inputMessage->text());
    if (lengthOf(tease.messages) < 5) return toast("请输入吐槽信息，不少于5个字！");
    if (lengthOf(tease.messages) > longestTease) return toast("字数不能大于140个字！");
    // The title is not checked and may be empty.
    tease.title = engine::trimmed(bottleTease.inputTitle->text());
    tease.isPublic = bottleTease.togglePublic->on();
    Loading::Show();
    BottleTeaseMessageControl::SendBottleTeaseMessage(
        tease, [self = engine::Ref(*this)](const BottleTeaseMessageControl* answer) {
            if (!cameThrough(answer) || !self) return;
            throwWith(answer->prompt);
            // Unlike a normal throw this leaves the popup open, and the public switch keeps its
            // setting for the next one.
            self->bottleTease.inputTitle->setText("");
            self->bottleTease.inputMessage->setText("");
        });
}

}  // namespace Tovani

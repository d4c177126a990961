
/*
 * Runs one cast of the net, from its start to the panel with the catch. `CatchFishing()` starts
 * the request and the animation side by side, and the animation calls `show()` whether the answer
 * is there or not. `inNet` links the two: the answer fills it and `show()` empties it.
 */
#include "platform/home/catch_control.h"

#include "engine/sound/sound.h"
#include "engine/ui/image.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/home/bottle_reply.h"
#include "platform/home/props_picture.h"
#include "platform/home/sea_palette.h"
#include "platform/home/ui_controller.h"
#include "platform/look/beams.h"

namespace Tovani {

void CatchControl::CatchFishing() {
    if (std::exchange(casting, true)) return;
    // No new request goes out while a catch is still waiting in `inNet` or an earlier answer is
    // due, so at most one runs.
    if (!inNet && !std::exchange(asking, true))
        BasePropsControl::GetBaseProps([self = engine::Ref(*this)](const BasePropsControl::Caught* caught) {
            if (!self) return;
            self->asking = false;
            if (caught) self->inNet = *caught;
        });
    fishingNet.catchingAnimation([this] { show(); });
}

void CatchControl::show() {
    // `collected` belongs to one shown treasure and so starts afresh here.
    casting = collected = false;
    if (asking) toast("没抓到！");
    // Taking the value out keeps a catch from being shown twice; without one, a default `Caught`
    // stands in.
    const auto caught = std::exchange(inNet, {}).value_or(BasePropsControl::Caught());

    panel = newPanel("Catch", Game::Palette::blueberry);
    if (DriftBottle bottle; engine::fromTree(caught.bottle, bottle)) {
        describe("drift-bottle", "漂流瓶 X1", "可能是一份神秘信息等待开启...");
        panel->chips({{"spiral-shell", "类型", "未知"}, {"gem-stone", "价值", "未知"}});
        panel->go("ui/mail", "打开", [this, bottle] {
            onClickClose();
            BottleReply::bindData(bottle);
        });
    } else if (caught.props && !caught.props->tex().empty()) {
        const BasePropsData& treasure = *caught.props;
        describe(propsPicture(treasure), treasure.name, treasure.introduce);
        panel->chips({{"spiral-shell", "类型", "宝藏"}, {"basket", "数量", engine::fill("X{0}", treasure.number)}});
        // The treasure is captured by copy, since `caught` ends with this function, before the
        // button is tapped.
        panel->go("ui/package", "收下", [this, treasure] { onClickCollect(treasure); });
        panel->button({.text = "扔回海里", .icon = "ui/undo"}, [this, picture = propsPicture(treasure)] {
            UIController::Instance()->ThrowBottleEx(picture);
            onClickClose();
        });
    } else {
        panel->medal("water-wave").title("没抓到！").text("网里只有一朵浪花", look::body(look::bodySize, look::ink2));
        engine::sounds().play("fail");
    }
    panel->open();
}

void CatchControl::describe(engine::Picture picture, const std::string& name, const std::string& introduce) {
    engine::Object& stand = panel->space(380);
    stand.child("SunShines").add<look::Beams>(330.0f, look::sun);
    look::pop(stand.child("Catch").sized(300, 300).with<engine::Image>(picture));
    panel->title("抓到了！")
        .text(name, look::round(look::rowTitleSize, seaPalette().main))
        .text(introduce, look::body(look::bodySize, look::ink2));
    engine::sounds().play("success");
}

void CatchControl::onClickCollect(BasePropsData treasure) {
    treasure.number = 1;
    Loading::Show();
    const auto taken = [self = engine::Ref(*this)](const BaseProps* inventory) {
        // On failure the panel stays open, so the player can try to take the treasure again.
        if (!cameThrough(inventory)) return;
        toast("已放入仓库！");
        engine::sounds().play("collect");
        if (self) self->onClickClose();
    };
    // Passes false on the first try and true on each later one for the same treasure.
    BasePropsControl::TakeBaseProps(std::move(treasure), taken, std::exchange(collected, true));
}

void CatchControl::onClickClose() {
    if (panel) panel->close();
}

}  // namespace Tovani

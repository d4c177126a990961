/*
 * Asks in a dialog whether to leave the app. Staying, by button or back key, closes the panel, and
 * leaving goes on to onClickQuit().
 */
#include "platform/hub/quit_controller.h"

#include "engine/engine.h"
#include "platform/account/notices.h"
#include "platform/front/open_panel.h"
#include "platform/hub/shop_controller.h"

namespace Tovani {

void QuitController::onClickQuit() {
    engine::quit();
    toast("退出了");
}

look::Panel::Choice QuitController::way() { return {"ui/power", "退出应用", Show}; }

void QuitController::Show() {
    static engine::Ref<engine::Object> screen;
    // While the last screen still stands, another call does nothing, so two of these dialogs can't
    // pile up.
    if (screen) return;
    screen = dialogScreen("Quit");  // made anew, it stands before every open dialog
    if (!screen) return;
    ShopController::Show();
    look::Panel& panel = look::Panel::onto(*screen, look::palette(Game::Palette::apple));
    // Holds the panel by reference, so it may be called just while the panel lives, as its own
    // button and back key do.
    const auto stay = [&panel] { panel.close(); };
    panel.medal("sleeping-face")
        .title("要休息一下吗？", look::sectionSize)
        .text("果树会替你看好每一颗果子")
        .go("ui/play", "继续玩", stay)
        .button({.text = "退出", .icon = "ui/exit"}, onClickQuit)
        .onBackKey(stay)
        .open();
}

}  // namespace Tovani

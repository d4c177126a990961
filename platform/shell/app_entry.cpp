/*
 * Sets up the app-long controller and the dialog that asks before leaving. Get() creates the
 * controller on first use, awake() gives the web view the login panel as its sign-in hook, and
 * onBack() answers the back key by opening the quit dialog. Show() and Hide() differ in the window
 * flag they set.
 */
#include "platform/shell/app_entry.h"

#include "engine/device/phone.h"
#include "engine/engine.h"
#include "engine/scene/stage.h"
#include "platform/account/notices.h"
#include "platform/account/popup.h"
#include "platform/look/panel.h"
#include "platform/shell/login_controller.h"
#include "platform/shop/web_host.h"

namespace Tovani {

AppController& AppController::Get() {
    static engine::Ref<AppController> instance;
    if (!instance) instance = engine::stage().create("AppController").keep().add<AppController>();
    return *instance;
}

void AppController::Show() {
    constexpr int forceNotFullscreen = 2048;
    Get();
    engine::phone().setWindowFlags(forceNotFullscreen);
}

void AppController::Hide() {
    constexpr int fullscreen = 1024;
    engine::phone().setWindowFlags(fullscreen);
}

void AppController::awake() { CanvasWebView::onSignIn = LoginController::Show; }

bool AppController::onBack() {
    QuitController::Show();
    return true;
}

void QuitController::onClickQuit() {
    engine::quit();
    toast("退出了");
}

void QuitController::Show() {
    static engine::Ref<engine::Object> screen;
    if (!screen) screen = inFront(Layer::dialog, "Quit");
    // The screen object is reused, and its children tell whether a dialog is already up, so
    // pressing back twice does not stack a second panel.
    if (!screen || screen->childCount() > 0) return;
    look::Panel& panel = look::Panel::onto(*screen, look::palette(Game::Palette::apple));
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

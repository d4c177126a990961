#include "platform/shell/app_entry.h"

#include "engine/engine.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/account/popup.h"
#include "platform/account/scene_loading.h"
#include "platform/look/panel.h"
#include "platform/shell/login_controller.h"
#include "platform/shop/web_host.h"

namespace Tovani {

AppController& AppController::Get() {
    static engine::Ref<AppController> instance;
    if (!instance) instance = engine::stage().create("AppController").keep().add<AppController>();
    return *instance;
}

void AppController::awake() {
    CanvasWebView::onSignIn = [] { LoginController::Show(); };
}

bool AppController::onBack() {
    QuitController::Show();
    return true;
}

void QuitController::Show() {
    static engine::Ref<engine::Object> screen;
    if (!screen) screen = inFront(Layer::dialog, "Quit");
    if (!screen || screen->childCount() > 0) return;
    look::Panel& panel = look::Panel::onto(*screen, look::palette(Game::Palette::apple));
    const auto stay = [&panel] { panel.close(); };
    panel.medal("sleeping-face")
        .title("要休息一下吗？", look::sectionSize)
        .text("果树会替你看好每一颗果子")
        .go("ui/play", "继续玩", stay)
        .button({.text = "退出", .icon = "ui/exit"}, [] { engine::quit(); })
        .onBackKey(stay)
        .open();
}

namespace {

/// Somebody new sees the guide first, everybody else is in the hub at once.
void enterApp() {
    AppController::Get();
    if (BaseUser::IsNewUser() > 0) return void(Sences::LoadScene("Shop"));
    BaseUser::SetIsNewUser(BaseUser::IsNewUser() + 1);
    Sences::LoadScene("Guide");
}

const bool entryAdded = (engine::scenes::add({"", "Start", enterApp}), true);

}  // namespace

}  // namespace Tovani

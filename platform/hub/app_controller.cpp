/*
 * Keeps one lasting object that takes the back key and looks twice a second whether a sign-in has
 * run out. Get creates it at first use, and again should it be gone.
 */
#include "platform/hub/app_controller.h"

#include "engine/device/phone.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/hub/login_controller.h"
#include "platform/hub/quit_controller.h"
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

void AppController::awake() {
    CanvasWebView::onSignIn = LoginController::Show;
    every(0, 0.5f, [this] { offerSignIn(); });
}

/// Once a screen, each time. A game isn't disturbed.
void AppController::offerSignIn() {
    // Forgetting the screen lets the same one make the offer again after the next expiry.
    if (!BaseUser::User() || BaseUser::IsSignedIn()) return void(offeredOn = nullptr);
    engine::Object* screen = engine::stage().find("Canvas");
    if (!screen || !engine::scenes::current().game.empty() || offeredOn == screen) return;
    // Marked before the isOpen test, so a sign-in that is already open counts as this screen's
    // offer.
    offeredOn = screen;
    if (LoginController::isOpen()) return;
    LoginController::Show([player = BaseUser::GetUCode()] {
        // The screen was built for the former player; the same one coming back can go on
        // undisturbed.
        if (player != BaseUser::GetUCode()) engine::scenes::reload();
    });
}

bool AppController::onBack() {
    QuitController::Show();
    return true;
}

}  // namespace Tovani

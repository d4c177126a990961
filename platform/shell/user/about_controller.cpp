/*
 * Makes the player's panels and, with them, the one that shows the space number and the version.
 * Show fills a panel from newUserPanel, whose button leads to OnMine.
 */
#include "platform/shell/user/about_controller.h"

#include "engine/core/concat.h"
#include "platform/account/base_user.h"
#include "platform/account/endpoints.h"
#include "platform/account/open_panel.h"
#include "platform/shell/shop_controller.h"
#include "platform/shop/web_host.h"

namespace Tovani {

look::Panel* newUserPanel(std::string_view name, Game::Palette palette) {
    look::Panel* panel = newPanel(name, palette, [] {
        if (auto hub = ShopController::Get()) hub->ResetView();
    });
    // Callers have to check for null, as Show does.
    if (!panel) return nullptr;
    engine::Object& close = *panel->object().find("ui/close");
    close.setActive(false);
    // The handler keeps a reference to the button, so the button must still exist when the second
    // is over.
    panel->after(1, [&close] {
        close.setActive(true);
        look::pop(close);
    });
    return panel;
}

void AboutController::Show() {
    look::Panel* panel = newUserPanel("About", Game::Palette::apple);
    if (!panel) return;
    panel->scene(400, "deciduous-tree", 380)
        .title("果园")
        .text(engine::fill("您的空间编号：{0}", BaseUser::GetUID()))
        .text(engine::concat("版本 ", Constant::version), look::body(look::noteSize, look::ink2))
        .go("ui/user", "我的空间", OnMine)
        .open();
}

void AboutController::OnMine() { CanvasWebView::Show("kupola/public/mine.aspx?parent=farm"); }

}  // namespace Tovani

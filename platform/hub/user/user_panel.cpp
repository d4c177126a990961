/*
 * Wraps newPanel with a close button that appears late and a hub that is reset on closing; callers
 * have to expect null, as from newPanel itself.
 */
#include "platform/hub/user/user_panel.h"

#include "platform/front/open_panel.h"
#include "platform/hub/goods/menu_controller.h"
#include "platform/hub/shop_controller.h"

namespace Tovani {

look::Panel* newUserPanel(std::string_view name, Game::Palette palette) {
    look::Panel* panel = newPanel(name, palette);
    if (!panel) return nullptr;
    panel->onClosed([] {
        // Two thumbs may have opened a category, too.
        if (auto hub = ShopController::Get(); hub && !MenuController::isShown()) hub->ResetView();
    });
    engine::Object& close = *panel->object().find("ui/close");
    close.setActive(false);
    // The button is hidden above and comes back after one second, so a hasty tap can't close the
    // panel at once.
    panel->after(1, [&close] {
        close.setActive(true);
        look::pop(close);
    });
    return panel;
}

}  // namespace Tovani

#include "platform/hub/user/user_panel.h"

#include "platform/front/open_panel.h"
#include "platform/hub/shop_controller.h"

namespace Tovani {

look::Panel* newUserPanel(std::string_view name, Game::Palette palette) {
    look::Panel* panel = newPanel(name, palette, [] {
        if (auto hub = ShopController::Get()) hub->ResetView();
    });
    if (!panel) return nullptr;
    engine::Object& close = *panel->object().find("ui/close");
    close.setActive(false);
    panel->after(1, [&close] {
        close.setActive(true);
        look::pop(close);
    });
    return panel;
}

}  // namespace Tovani

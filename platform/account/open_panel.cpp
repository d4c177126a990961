/*
 * Builds closable panels on dialog screens, which remove themselves once they have no children
 * left.
 */
#include "platform/account/open_panel.h"

#include "platform/account/popup.h"

namespace Tovani {

namespace {

// Destroys its object at the first update without children, so a new screen must get its content
// before that.
struct GoesWhenEmpty : engine::Behaviour {
    void update() override {
        if (object().childCount() == 0) object().destroy();
    }
};

}  // namespace

engine::Object* dialogScreen(std::string_view name) {
    engine::Object* screen = inFront(Layer::dialog, name);
    return screen ? &screen->with<GoesWhenEmpty>() : nullptr;
}

look::Panel* newPanel(std::string_view name, Game::Palette palette, std::function<void()> closed) {
    engine::Object* screen = dialogScreen(name);
    if (!screen) return nullptr;
    look::Panel& panel = look::Panel::onto(*screen, look::palette(palette));
    // The close button and the back key share this: the panel is closed first, then `closed` runs
    // if it was given.
    const auto close = [&panel, closed = std::move(closed)] {
        panel.close();
        if (closed) closed();
    };
    look::iconButton(panel.object(), {868, 28}, "ui/close", close).object().ordered(1);
    return &panel.onBackKey(close);
}

}  // namespace Tovani

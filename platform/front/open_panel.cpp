/*
 * Puts dialogs on screens of their own in front of the scene and lets them give way to one
 * another. A screen made here destroys itself once it has no children, so whoever closes its last
 * dialog needn't clear it away. Where no screen can be made, callers get null.
 */
#include "platform/front/open_panel.h"

#include "engine/scene/stage.h"

namespace Tovani {

namespace {

// Something has to be put on a new screen before its next update, or the screen goes.
struct GoesWhenEmpty : engine::Behaviour {
    void update() override {
        if (object().childCount() == 0) object().destroy();
    }
};

}  // namespace

engine::Object* dialogScreen(std::string_view name, Layer layer) {
    engine::Object* screen = inFront(layer, name);
    return screen ? &screen->with<GoesWhenEmpty>() : nullptr;
}

look::Panel* newPanel(std::string_view name, Game::Palette palette, std::function<void()> closed) {
    engine::Object* screen = dialogScreen(name);
    if (!screen) return nullptr;
    look::Panel& panel = look::Panel::onto(*screen, look::palette(palette));
    const auto close = [&panel, closed = std::move(closed)] {
        panel.close();
        if (closed) closed();
    };
    look::iconButton(panel.object(), {868, 28}, "ui/close", close).object().ordered(1);
    return &panel.onBackKey(close);
}

void stepBack(std::string_view name, engine::Object& front) {
    engine::Object* screen = engine::stage().find(name);
    auto* behind = screen ? screen->findBelow<look::Panel>() : nullptr;
    if (!behind) return;
    behind->object().fadeTo(0, 0.14f);
    // The lambda captures nothing: its parameters live in the coroutine's frame, while captures
    // would be gone with the lambda after this statement.
    behind->run([](engine::Object& panel, engine::Ref<engine::Object> front) -> engine::Routine {
        while (front) co_await engine::frame();
        panel.fadeTo(1, 0.14f);
    }(behind->object(), front));
}

std::function<void()> closingFor(look::Panel& panel, void (*next)()) {
    return [&panel, next] {
        panel.close();
        next();
    };
}

}  // namespace Tovani

#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// For a panel: the way to the scene with the list of levels.
inline look::Panel::Choice levelsWay(Shell& shell, std::string_view list) {
    return {"ui/grid", "关卡", [&shell, list = std::string(list)] { shell.leave(list); }};
}

/// A row of buttons below a board, which act only while a run is under way. Places are from the parent's middle.
struct ButtonRow {
    Shell& shell;
    engine::Object& parent;
    float y, width;

    look::Button& add(float x, look::ButtonLook face, std::function<void()> action) const {
        auto& button = parent.child().sized(width, look::heightOf(face.size)).at(x, y).add<look::Button>(face);
        button.onTapped = [&shell = shell, action = std::move(action)] {
            if (shell.playing()) action();
        };
        return button;
    }
    look::Button& addRestart(float x, std::function<void()> action) const {
        return add(x, {.text = "重来", .icon = "ui/replay"}, std::move(action));
    }
};

}  // namespace Tovani::Game

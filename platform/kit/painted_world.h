#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// A drawing that covers the whole screen, so that the backdrop behind it need not be drawn. For boards and home
/// scenes.
inline engine::Object& addPaintedWorld(Shell& shell, std::function<void(engine::Painter&, engine::Rect)> paint) {
    shell.field().parent()->findBelow<look::Backdrop>()->setEnabled(false);
    return shell.field().child("World").stretched().with<look::Drawing>(std::move(paint));
}

}  // namespace Tovani::Game

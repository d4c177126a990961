#pragma once
#include "engine/scene/stage.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// For a game whose own drawing covers the whole screen, once its field or flat world is there.
inline void spareBackdrop() { engine::stage().find<look::Backdrop>()->setEnabled(false); }

/// A drawing that covers the whole screen, so that the backdrop behind it need not be drawn. For boards and home
/// scenes.
inline engine::Object& addPaintedWorld(Shell& shell, std::function<void(engine::Painter&, engine::Rect)> paint) {
    shell.field().parent()->findBelow<look::Backdrop>()->setEnabled(false);
    return shell.field().child("World").stretched().with<look::Drawing>(std::move(paint));
}

}  // namespace Tovani::Game

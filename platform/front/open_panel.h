#pragma once
#include "platform/front/popup.h"
#include "platform/look/panel.h"

namespace Tovani {

/// A screen in front of the running scene that goes with the last thing on it. None where the scene shows no interface.
engine::Object* dialogScreen(std::string_view name, Layer layer = Layer::dialog);

/// A dialog with a close button, to be filled and opened; the back key closes it too. `closed` hears of these two.
look::Panel* newPanel(std::string_view name, Game::Palette palette, std::function<void()> closed = {});

/// The dialog of this name, if it is open, is out of sight as long as `front` lies over it.
void stepBack(std::string_view name, engine::Object& front);

/// For a button that leaves its dialog for another.
std::function<void()> closingFor(look::Panel& panel, void (*next)());

}  // namespace Tovani

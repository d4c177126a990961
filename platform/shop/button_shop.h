#pragma once
#include <string>

#include "engine/scene/object.h"

namespace Tovani::ButtonShop {

/// To the page of what a game sells; without a game, to the hub.
void OnButtonClick(std::string_view dappid = {});
/// The buy button of a list's row about a game. The order is made on the game's page.
void addToRow(engine::Object& row, engine::Vec2 centreFromTopLeft, std::string dappid);

}  // namespace Tovani::ButtonShop

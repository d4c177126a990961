#pragma once
#include "platform/look/panel.h"

namespace Tovani {

namespace QuitController {
void Show();  ///< asks whether to leave the app
void onClickQuit();
look::Panel::Choice way();  ///< for a game's panels, which have a way out of the game, too
}  // namespace QuitController

}  // namespace Tovani

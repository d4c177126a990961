#pragma once

namespace Tovani {

namespace QuitController {
void Show();  ///< asks whether to leave the app
void onClickQuit();
}  // namespace QuitController

}  // namespace Tovani

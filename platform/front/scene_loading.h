#pragma once
#include <string_view>

/// Roads from one scene to the next. A scene is named, or a game by its id.
namespace Tovani {

namespace Sences {
bool LoadScene(std::string_view name);  ///< at once; false when there is no such scene
inline void LoadBaseHome() { LoadScene("MainHome"); }
inline void LoadShopHome() { LoadScene("Shop"); }
}  // namespace Sences

/// By way of an empty scene, in which the memory of the last one goes back to the system.
namespace ClearSceneData {
void LoadLevel(std::string_view nextSceneName);
}

/// Loads a scene behind a picture of where the player is going, with a bar.
namespace AsyncLoadGame {
void Show(std::string_view scene);
bool isShown();  ///< what opens now goes with the scene, unseen
}  // namespace AsyncLoadGame
namespace AsyncLoadMap {
inline void Show() { AsyncLoadGame::Show("FarmTree"); }
}  // namespace AsyncLoadMap
namespace AsyncLoadExplore {
inline void Show() { AsyncLoadGame::Show("MinerHome"); }
}  // namespace AsyncLoadExplore
namespace AsyncLoadMessage {
inline void Show() { AsyncLoadGame::Show("MainHome"); }
}  // namespace AsyncLoadMessage
namespace AsyncLoadShop {
inline void Show() { AsyncLoadGame::Show("Shop"); }
}  // namespace AsyncLoadShop

}  // namespace Tovani

#pragma once
#include "games/brain/cn/rules.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::CN {

inline constexpr Name HOME = "RizererIderozoMain", MENU = "C_N_SelectLevel", MAIN = "C_N_Main";

int GetMap(GameUser& user);  ///< the chosen size; any other value becomes the smallest
int GetBestLevel(const GameUser& user, int size);
std::string sizeName(int size);

/// Line 0 stands in for a line that is missing or broken.
std::optional<ObjectMap> getObjectMap(int size, int index);

namespace Settings {
void notePassed(int size, int level);
void keepSound(Shell& shell);  ///< in every scene that has the switch
bool ShowTutorial();           ///< true once on a phone
}  // namespace Settings

}  // namespace Tovani::Game::Brain::CN

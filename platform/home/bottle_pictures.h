#pragma once

namespace Tovani {

/// Pictures of the bottles' screens.
namespace ContractResManager {
enum class Status { success, failed, progress };
const char* GetSpriteNameByIndex(int kind);  ///< of a bottle
const char* GetContractSpriteByStatus(Status status);
}  // namespace ContractResManager

const char* GetMoodSprite(int moodType);
inline const char* GetWonSprite(int won) { return won == 1 ? "trophy" : "dizzy"; }  ///< of a bottle with a wager

}  // namespace Tovani

#pragma once
#include "engine/ui/text_input.h"
#include "platform/account/model_base.h"
#include "platform/look/pieces.h"

/// What the panels of the bottles share.
namespace Tovani {

inline const look::Palette& seaPalette() { return look::palette(Game::Palette::blueberry); }

/// Pictures of the bottles' screens.
namespace ContractResManager {
enum class Status { success, failed, progress };
const char* GetSpriteNameByIndex(int kind);  ///< of a bottle
const char* GetContractSpriteByStatus(Status status);
}  // namespace ContractResManager

const char* GetMoodSprite(int moodType);
inline const char* GetWonSprite(int won) { return won == 1 ? "trophy" : "dizzy"; }  ///< of a bottle with a wager

/// A white box in which several lines are written.
engine::TextInput& writingBox(engine::Object& box, const char* hint);

int lengthOf(std::string_view text);  ///< as the servers count it
/// The trimmed reply; none, and the player is told, when it is too short.
std::optional<std::string> replyIn(const engine::TextInput& input);

/// Ends the wait behind the veil. Whether the call went through; if not, the player is told.
bool cameThrough(const ModelBase* answer);

}  // namespace Tovani

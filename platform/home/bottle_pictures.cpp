/*
 * Maps a bottle's kind, status and mood to picture names, with a fallback for values outside the
 * known ones.
 */
#include "platform/home/bottle_pictures.h"

#include "platform/home/drift_bottle.h"

namespace Tovani {

const char* ContractResManager::GetSpriteNameByIndex(int kind) {
    constexpr const char* sprites[bottleKinds] = {"drift-bottle",  "smiling-face-with-smiling-eyes",
                                                  "bullseye",      "crystal-ball",
                                                  "thinking-face", "red-heart",
                                                  "glowing-star",  "dove"};
    // An index outside the table, such as -1 or `bottleKinds` itself, gets the picture of
    // `normalBottle` instead of reading past the array.
    return sprites[kind >= 0 && kind < bottleKinds ? kind : normalBottle];
}

const char* ContractResManager::GetContractSpriteByStatus(Status status) {
    return status == Status::success ? "seal" : status == Status::failed ? "snail" : "sailboat";
}

const char* GetMoodSprite(int moodType) { return moodType == 1 ? "grinning-squinting-face" : "crying-face"; }

}  // namespace Tovani

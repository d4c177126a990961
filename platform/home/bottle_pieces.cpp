/*
 * Gives the bottle panels their picture names, their multi-line input and the shared checks on a
 * written reply and on a server's answer. Both checks tell the player of a failure themselves, so
 * the caller only has to stop.
 */
#include "platform/home/bottle_pieces.h"

#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "platform/account/loading.h"
#include "platform/account/refusal.h"
#include "platform/home/drift_bottle.h"

namespace Tovani {

const char* ContractResManager::GetSpriteNameByIndex(int kind) {
    constexpr const char* sprites[bottleKinds] = {"drift-bottle",  "smiling-face-with-smiling-eyes",
                                                  "bullseye",      "crystal-ball",
                                                  "thinking-face", "red-heart",
                                                  "glowing-star",  "dove"};
    return sprites[kind >= 0 && kind < bottleKinds ? kind : normalBottle];
}

const char* ContractResManager::GetContractSpriteByStatus(Status status) {
    return status == Status::success ? "seal" : status == Status::failed ? "snail" : "sailboat";
}

const char* GetMoodSprite(int moodType) { return moodType == 1 ? "grinning-squinting-face" : "crying-face"; }

engine::TextInput& writingBox(engine::Object& box, const char* hint) {
    box.add<look::Card>(44.0f);
    auto& input = box.add<engine::TextInput>(hint);
    input.wraps = true;
    input.style.lineHeight = 1.3f;
    return input;
}

// Counts UTF-16 units, not bytes: "北", three bytes in UTF-8, counts 1, while a character beyond
// U+FFFF, such as many emoji, counts 2.
int lengthOf(std::string_view text) { return static_cast<int>(engine::toUtf16(text).size()); }

std::optional<std::string> replyIn(const engine::TextInput& input) {
    std::string text = engine::trimmed(input.text());
    // Trimming comes first, so spaces around the text don't help to reach 5.
    if (lengthOf(text) >= 5) return text;
    toast(text.empty() ? "回复内容为空，请输入5个以上字符。" : "请输入5个以上字符。");
    return {};
}

bool cameThrough(const ModelBase* answer) {
    // Hides the veil whatever the answer, before any notice is shown.
    Loading::Hide();
    return acceptedOrTold(answer, "网络出了点小状况：）");
}

}  // namespace Tovani

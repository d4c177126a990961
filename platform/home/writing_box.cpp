/*
 * Makes text boxes and measures what is written in them. The counter of messageBox and the check
 * in replyIn both trim first and count with lengthOf.
 */
#include "platform/home/writing_box.h"

#include "engine/core/concat.h"
#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "platform/account/notices.h"
#include "platform/look/pieces.h"

namespace Tovani {

engine::TextInput& writingBox(engine::Object& box, const char* hint) {
    box.add<look::Card>(44.0f);
    auto& input = box.add<engine::TextInput>(hint);
    input.wraps = true;
    input.style.lineHeight = 1.3f;
    return input;
}

// Counts UTF-16 units, neither bytes nor letters: a letter beyond the basic plane, such as most
// emoji, counts as 2.
int lengthOf(std::string_view text) { return static_cast<int>(engine::toUtf16(text).size()); }

std::optional<std::string> replyIn(const engine::TextInput& input) {
    std::string text = engine::trimmed(input.text());
    // Five units are enough: "hello" between spaces passes, "hell" doesn't.
    if (lengthOf(text) >= 5) return text;
    toast(text.empty() ? "回复内容为空，请输入5个以上字符。" : "请输入5个以上字符。");
    return {};
}

engine::TextInput& messageBox(engine::Object& box, const char* hint, int most) {
    auto& input = writingBox(box, hint);
    box.child("Count").anchored({1, 0}).at(-32, 30).add<look::Drawing>(
        [&input, most](engine::Painter& p, engine::Rect) {
            // Going over `most` changes the colour but cuts nothing off.
            const int length = lengthOf(engine::trimmed(input.text()));
            p.text(engine::fill("{0}/{1}", length, most), {},
                   look::round(look::noteSize, length > most ? look::berry : look::ink2, look::Align::Right));
        });
    return input;
}

}  // namespace Tovani

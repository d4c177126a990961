#pragma once

#include <string>
#include <string_view>

namespace engine {

// Broken parts become the replacement character.
char32_t takeUtf8(std::string_view& text);  // its first character; the text is not empty
// Its first letter, as a reader sees one: an emoji may be several characters, a flag or a family.
std::string_view takeLetter(std::string_view& text);  // the text is not empty
std::string_view firstLetters(std::string_view text, int count);
std::u16string toUtf16(std::string_view utf8);
std::string toUtf8(std::u16string_view utf16);

}  // namespace engine

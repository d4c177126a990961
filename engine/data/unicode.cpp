/*
 * Reads and writes text one character at a time, in UTF-8 and UTF-16. takeUtf8() is the base: it
 * cuts one code point off the front of the view it is given, and the letter functions and
 * toUtf16() call it until the view is empty. Broken input turns into U+FFFD, one per failed read,
 * so no loop stalls on it.
 */
#include "engine/data/unicode.h"

namespace engine {

namespace {

constexpr char32_t replacement = 0xFFFD;

// Expects a code point no higher than 0x10FFFF. 0xE9 takes two bytes: 0xC0 | 3 gives C3, and the
// low six bits give A9.
void appendUtf8(std::string& out, char32_t code) {
    const auto tail = [&](int shift) { out += static_cast<char>(0x80 | ((code >> shift) & 0x3F)); };
    if (code < 0x80) {
        out += static_cast<char>(code);
    } else if (code < 0x800) {
        out += static_cast<char>(0xC0 | code >> 6);
        tail(0);
    } else if (code < 0x10000) {
        out += static_cast<char>(0xE0 | code >> 12);
        tail(6);
        tail(0);
    } else {
        out += static_cast<char>(0xF0 | code >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

bool isBetween(char32_t c, char32_t from, char32_t to) { return c >= from && c <= to; }
bool isFlagLetter(char32_t c) { return isBetween(c, 0x1F1E6, 0x1F1FF); }
constexpr char32_t joiner = 0x200D;
/// Says more about the character before it: to be a picture, on a key, a skin's colour, a region's flag.
bool isAddition(char32_t c) {
    return c == 0xFE0F || c == 0x20E3 || isBetween(c, 0x1F3FB, 0x1F3FF) || isBetween(c, 0xE0020, 0xE007F);
}

}  // namespace

char32_t takeUtf8(std::string_view& text) {
    const auto first = static_cast<unsigned char>(text[0]);
    text.remove_prefix(1);
    if (first < 0x80) return first;
    // A stray tail byte also lands on 1 here; the next line turns it away before that matters.
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    if (first < 0xC2 || first > 0xF4) return replacement;
    // The mask keeps the lead byte's own bits: five, four or three for one, two or three more
    // bytes. E2 82 AC goes 0x2, 0x82, 0x20AC.
    char32_t code = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        // The byte that doesn't fit stays in the text, as it may begin the next character.
        if (text.empty() || (text[0] & 0xC0) != 0x80) return replacement;
        code = code << 6 | (text[0] & 0x3F);
        text.remove_prefix(1);
    }
    // A code that would have fitted in fewer bytes is refused, so each character has one spelling
    // only.
    const bool tooLong = code < (more == 3 ? 0x10000u : more == 2 ? 0x800u : 0x80u);
    return tooLong || code > 0x10FFFF || (code >= 0xD800 && code < 0xE000) ? replacement : code;
}

std::string_view takeLetter(std::string_view& text) {
    const std::string_view whole = text;
    const char32_t first = takeUtf8(text);
    constexpr int longest = 12;  // a hostile text may join characters without end
    bool joins = false;
    // The first character is already taken, so a letter ends at twelve characters at the latest.
    for (int count = 1; !text.empty() && count < longest; ++count) {
        std::string_view rest = text;
        const char32_t next = takeUtf8(rest);
        // Only the first two characters can pair as a flag; a third flag letter begins the next
        // one.
        const bool flag = count == 1 && isFlagLetter(first) && isFlagLetter(next);
        if (!joins && !flag && next != joiner && !isAddition(next)) break;
        joins = next == joiner;
        // Only now is the character really taken; a break above leaves it for the next letter.
        text = rest;
    }
    return whole.substr(0, whole.size() - text.size());
}

// A count of zero or less gives an empty view, one beyond the end the whole text.
std::string_view firstLetters(std::string_view text, int count) {
    std::string_view rest = text;
    while (count-- > 0 && !rest.empty()) takeLetter(rest);
    return text.substr(0, text.size() - rest.size());
}

std::u16string toUtf16(std::string_view utf8) {
    std::u16string out;
    out.reserve(utf8.size());
    while (!utf8.empty()) {
        const char32_t code = takeUtf8(utf8);
        if (code < 0x10000) {
            out += static_cast<char16_t>(code);
        } else {
            // 0x1F600 less 0x10000 is 0xF600: its upper ten bits give D83D, its lower ten DE00.
            out += static_cast<char16_t>(0xD800 + ((code - 0x10000) >> 10));
            out += static_cast<char16_t>(0xDC00 + ((code - 0x10000) & 0x3FF));
        }
    }
    return out;
}

std::string toUtf8(std::u16string_view utf16) {
    std::string out;
    out.reserve(utf16.size());
    for (std::size_t i = 0; i < utf16.size(); ++i) {
        char32_t code = utf16[i];
        if (code >= 0xD800 && code < 0xE000) {
            // A high half at the end, one without a low half after it, or a low half on its own is
            // no pair and gets replaced.
            const bool pair = code < 0xDC00 && i + 1 < utf16.size() && (utf16[i + 1] & 0xFC00) == 0xDC00;
            code = pair ? 0x10000 + ((code - 0xD800) << 10) + (utf16[++i] - 0xDC00u) : replacement;
        }
        appendUtf8(out, code);
    }
    return out;
}

}  // namespace engine

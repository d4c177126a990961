/*
 * Turns a string into positioned glyphs. readLetters decodes UTF-8, tags and emoji into a flat
 * list of letters, breakLines cuts that list into index ranges, and layOut chooses between
 * shrinking, breaking and cutting short before it places the glyphs. Advances and line widths stay
 * unscaled until placement, which is why width limits are divided by the scale. The working lists
 * are static and reused, so two threads must not lay out text at the same time.
 */
#include "engine/draw/text_layout.h"

#include <charconv>
#include <limits>

#include "engine/data/parse_number.h"
#include "engine/data/unicode.h"
#include "engine/draw/emoji.h"
#include "engine/draw/font.h"
#include "engine/draw/painter.h"

namespace engine {
namespace {

constexpr float leastScale = 0.8f;
constexpr std::string_view asPicture = "\uFE0F";  // after a character that is a letter, too
constexpr size_t mostLetters = 3000;              // more than a screen holds: no text of a server can stall a frame

struct Letter {
    char32_t character = 0;
    uint32_t glyph = 0;
    Face face = Face::Body;
    float size = 0, advance = 0;
    Color color;
    bool isEmoji = false;
};

// A half-open range of letter indices. addLine trims blanks off its end, so `to` can lie before
// the start of the next line.
struct Line {
    size_t from = 0, to = 0;
    float width = 0;
};

struct Look {
    Face face;
    float size;
    Color color;
};

/// Reads the tag at `at`. False when it is none, and the "<" is meant as it stands.
bool readTag(std::string_view text, size_t& at, std::vector<Look>& looks) {
    size_t end = text.find('>', at);
    // The longest colour tag, with eight digits, has its ">" 16 bytes on and fits. Until a tag is
    // accepted neither `at` nor `looks` changes, so the caller can read the "<" as a letter.
    if (end == std::string_view::npos || end - at > 24) return false;
    std::string_view tag = text.substr(at + 1, end - at - 1);
    if (tag == "/size" || tag == "/color" || tag == "/b") {
        // The base look stays at the bottom, so a surplus end tag changes nothing and looks.back()
        // stays valid.
        if (looks.size() > 1) looks.pop_back();
    } else if (tag == "b") {
        looks.push_back(looks.back());
        looks.back().face = Face::Black;
    } else if (tag.starts_with("size=")) {
        std::string_view rest = tag.substr(5);
        const auto size = takeNumber<float>(rest);
        if (!size) return false;
        looks.push_back(looks.back());
        looks.back().size = *size;
    } else if (tag.starts_with("color=#")) {
        uint32_t hex = 0;
        auto [stop, error] = std::from_chars(tag.data() + 7, tag.data() + tag.size(), hex, 16);
        size_t digits = size_t(stop - tag.data()) - 7;
        if (error != std::errc{} || (digits != 6 && digits != 8)) return false;
        looks.push_back(looks.back());
        // Eight digits carry the alpha last: FF000080 gives colour FF0000 and alpha 128 / 255,
        // about 0.5.
        looks.back().color = digits == 6 ? rgb(hex) : rgb(hex >> 8, float(hex & 255) / 255);
    } else {
        return false;
    }
    at = end + 1;
    return true;
}

bool isBlank(char32_t c) { return c == ' ' || c == 0x3000; }
bool isIdeograph(char32_t c) { return c >= 0x2E80; }
bool isOneOf(char32_t c, std::u32string_view set) { return set.find(c) != set.npos; }

/// May the line end between these two?
bool canBreak(char32_t before, char32_t after) {
    // Blanks stay with the line before them, where addLine can trim them.
    if (isBlank(after)) return false;
    if (isBlank(before)) return true;
    // Below 0x2E80 only a blank parts two letters, so Latin words stay whole. Emoji lie above that
    // bound and break like ideographs.
    if (!isIdeograph(before) && !isIdeograph(after)) return false;
    return !isOneOf(after, U"，。！？、：；）》」』】”’…％,.!?:;)%") && !isOneOf(before, U"（《「『【“‘(¥￥");
}

void addLine(const std::vector<Letter>& letters, size_t from, size_t to, std::vector<Line>& lines) {
    Line line{from, to, 0};
    while (line.to > from && isBlank(letters[line.to - 1].character)) --line.to;
    for (size_t i = from; i < line.to; ++i) line.width += letters[i].advance;
    lines.push_back(line);
}

/// Breaks where the text says so and, with a width, where it must.
void breakLines(const std::vector<Letter>& letters, float width, std::vector<Line>& lines) {
    lines.clear();
    size_t start = 0, good = 0;
    float used = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        if (letters[i].character == '\n') {
            addLine(letters, start, i, lines);
            start = good = i + 1;
            used = 0;
            continue;
        }
        if (i > start && canBreak(letters[i - 1].character, letters[i].character)) good = i;
        used += letters[i].advance;
        // A blank may overrun the width, since it is trimmed if the line ends there. With i >
        // start each line gets at least one letter, however narrow the width.
        if (width > 0 && used > width + 0.01f && i > start && !isBlank(letters[i].character)) {
            // With width 100 and advances of 30, "ab cd" overflows at "c" (120): the line ends at
            // the last good place, index 3, and is 60 wide after trimming. A word with no good
            // place is cut right before letter i.
            size_t at = good > start ? good : i;
            addLine(letters, start, at, lines);
            start = good = at;
            used = 0;
            // Letters from the new start up to i have been passed already, so their advances are
            // counted again.
            for (size_t k = start; k <= i; ++k) used += letters[k].advance;
        }
    }
    // Runs for an empty text too, so there is at least one line for layOut to measure.
    addLine(letters, start, letters.size(), lines);
}

float widest(const std::vector<Line>& lines) {
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    return width;
}

void readLetters(std::string_view text, const TextStyle& style, std::vector<Letter>& letters) {
    static std::vector<Look> looks;
    looks.assign(1, {style.face, style.size, style.color});
    letters.clear();
    for (size_t at = 0; at < text.size() && letters.size() < mostLetters;) {
        if (style.markup && text[at] == '<' && readTag(text, at, looks)) continue;
        std::string_view here = text.substr(at), rest = here;
        char32_t c = takeUtf8(rest);
        at = text.size() - rest.size();
        if (c == '\r' || c == 0xFE0F || c == 0x200D) continue;
        if (c == '\n' && style.lines == 1) c = ' ';
        const Look& look = looks.back();
        Letter letter{c, 0, look.face, look.size, 0, look.color};
        if (c != '\n') {
            letter.glyph = font::glyph(look.face, c);
            // An emoji is tried when the face lacks the character or a picture selector follows
            // it. It is read from `here`, the start of the character, as a sequence may span
            // several; if none is found, the character stays an ordinary letter.
            if (letter.glyph == 0 || rest.starts_with(asPicture))
                if (const auto& signs = emoji::take(here); !signs.empty()) {
                    at = text.size() - here.size();
                    for (const emoji::Sign& sign : signs)
                        letters.push_back(
                            {U'😀', sign.glyph, look.face, look.size, sign.advance * look.size, look.color, true});
                    continue;
                }
            letter.advance = font::advance(look.face, letter.glyph) * look.size;
        }
        letters.push_back(letter);
    }
}

/// Ends the line in "…" so that it fits. The ellipsis takes the place of a letter.
void cutShort(std::vector<Letter>& letters, Line& line, float width) {
    if (line.to == line.from) return;
    Letter dots = letters[line.to - 1];
    dots.character = U'…';
    dots.isEmoji = false;
    dots.glyph = font::glyph(dots.face, dots.character);
    dots.advance = font::advance(dots.face, dots.glyph) * dots.size;
    // The dots replace the last letter kept, so one position must remain: a very narrow line
    // becomes "…" alone.
    while (line.to > line.from + 1 && line.width - letters[line.to - 1].advance + dots.advance > width)
        line.width -= letters[--line.to].advance;
    line.width += dots.advance - letters[line.to - 1].advance;
    letters[line.to - 1] = dots;
}

}  // namespace

void layOut(std::string_view text, const TextStyle& style, TextLayout& layout) {
    static std::vector<Letter> letters;
    static std::vector<Line> lines;
    readLetters(text, style, letters);
    breakLines(letters, 0, lines);

    const size_t most = style.lines > 0 ? size_t(style.lines) : ~size_t(0);
    float scale = 1;
    if (float natural = widest(lines); style.width > 0 && natural > style.width) {
        // Without ASCII letters or anything from 0x2E80 up, the text counts as a number and
        // shrinks as far as it must instead of breaking. The subtraction is unsigned, so
        // characters below "a" wrap to huge values and fail the test.
        bool isNumber = std::none_of(letters.begin(), letters.end(), [](const Letter& l) {
            return isIdeograph(l.character) || (l.character | 32) - 'a' < 26u;
        });
        float needed = style.width / natural;
        if (needed >= leastScale || isNumber) {
            scale = needed;
        } else {
            // With width 300, a natural width of 360 needs 0.83 and just shrinks. At 400 it needs
            // 0.75, so lines break at 300 in full size; if those are too many, they break at 375
            // and are drawn at 0.8.
            breakLines(letters, style.width, lines);
            if (lines.size() > most) {
                scale = leastScale;
                breakLines(letters, style.width / scale, lines);
            }
        }
    }
    if (lines.size() > most) {
        const float width = style.width > 0 ? style.width / scale : std::numeric_limits<float>::max();
        lines.resize(most);
        Line& last = lines.back();
        // The rest of the text would have followed: as much of it as fits comes before the dots.
        while (last.to < letters.size() && letters[last.to].character != '\n' && last.width <= width)
            last.width += letters[last.to++].advance;
        cutShort(letters, last, width);
    }

    layout.glyphs.clear();
    layout.scale = scale;
    layout.size = {widest(lines) * scale, 0};
    auto heightOf = [&](const Line& line) {
        // An empty line takes the height of the style's size, so blank lines keep their room.
        float tallest = line.from == line.to ? style.size : 0;
        for (size_t i = line.from; i < line.to; ++i) tallest = std::max(tallest, letters[i].size);
        return tallest * scale;
    };
    for (const Line& line : lines) layout.size.y += heightOf(line) * style.lineHeight;

    // The block is centred on y = 0. Two lines of height 40 with lineHeight 1.2 make 96, so y
    // starts at 48 and the lines' middles lie at 24 and -24.
    float y = layout.size.y / 2;
    for (const Line& line : lines) {
        float height = heightOf(line), slack = -line.width * scale;
        float x = style.align == Align::Left ? 0 : style.align == Align::Centre ? slack / 2 : slack;
        y -= height * style.lineHeight / 2;
        float baseline = y - font::capHeight(style.face) * height / 2;
        for (size_t i = line.from; i < line.to; ++i) {
            const Letter& letter = letters[i];
            if (!isBlank(letter.character))
                layout.glyphs.push_back(
                    {letter.glyph, letter.face, letter.isEmoji, letter.size * scale, letter.color, {x, baseline}});
            x += letter.advance * scale;
        }
        y -= height * style.lineHeight / 2;
    }
}

// Does the full layout and keeps only the size, so it costs as much as layOut.
Vec2 measureText(std::string_view text, const TextStyle& style) {
    static TextLayout layout;
    layOut(text, style, layout);
    return layout.size;
}

}  // namespace engine

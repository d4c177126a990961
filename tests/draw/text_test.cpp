/*
 * Lays texts out without drawing them and checks the glyphs, their places and the total size. Most
 * tests go through set, which returns a fresh layout for a text and a style, and lineCount then
 * tells the lines apart by the height of the pens. Together they fix how tags are read, how signs
 * are joined and what gives way when a text is too wide.
 */
#include <gtest/gtest.h>

#include "engine/draw/painter.h"
#include "engine/draw/text_layout.h"

namespace engine {
namespace {

TextLayout set(std::string_view text, const TextStyle& style) {
    TextLayout layout;
    layOut(text, style, layout);
    return layout;
}

// Counts the lines that have glyphs; an empty line between two others adds nothing. The large
// start value makes the first glyph open a line.
int lineCount(const TextLayout& layout) {
    int lines = 0;
    float last = 1e9f;
    for (const TextGlyph& glyph : layout.glyphs)
        if (std::fabs(glyph.pen.y - last) > 1) ++lines, last = glyph.pen.y;
    return lines;
}

TEST(Text, TagsChangeSizeAndColourUntilTheyEnd) {
    TextLayout layout = set("a<size=88>b<color=#FF0000>c</color></size>d<b>e</b>", {.size = 44, .markup = true});
    ASSERT_EQ(layout.glyphs.size(), 5u);
    EXPECT_EQ(layout.glyphs[1].size, 88);
    // The colour tag must leave the size of the tag around it in force.
    EXPECT_EQ(layout.glyphs[2].size, 88);
    EXPECT_EQ(layout.glyphs[2].color, rgb(0xFF0000));
    EXPECT_EQ(layout.glyphs[3].size, 44);
    EXPECT_EQ(layout.glyphs[3].color, TextStyle{}.color);
    EXPECT_EQ(layout.glyphs[4].face, Face::Black);
}

TEST(Text, WhatIsNoTagIsShownAsItStands) {
    EXPECT_EQ(set("a<3", {.markup = true}).glyphs.size(), 3u);
    EXPECT_EQ(set("<size=x>", {.markup = true}).glyphs.size(), 8u);
    EXPECT_EQ(set("<color=#12>", {.markup = true}).glyphs.size(), 11u);
    // An end without a beginning is still a tag and is swallowed.
    EXPECT_EQ(set("</size>a", {.markup = true}).glyphs.size(), 1u);
    EXPECT_EQ(set("<size=999>A", {}).glyphs.size(), 11u) << "a player's name";
    EXPECT_EQ(set("\xE7\x8C", {}).glyphs.size(), 1u) << "a broken character";
    // A length beyond reason is cut, so one text can't fill the memory with glyphs.
    EXPECT_LE(set(std::string(900'000, 'x'), {}).glyphs.size(), 3000u);
}

TEST(Text, WhatPlayersWriteIsOneSignAPicture) {
    for (const char* one : {"😀", "👍🏻", "🇨🇳", "👨‍👩‍👧", "1️⃣", "❤️"}) {
        const TextLayout layout = set(one, {.size = 40});
        ASSERT_EQ(layout.glyphs.size(), 1u) << one;
        EXPECT_TRUE(layout.glyphs[0].isEmoji) << one;
        EXPECT_NEAR(layout.size.x, 42, 4) << one;
    }
    // Two flags side by side are four code points of one kind, which must be joined in twos: five
    // glyphs in all.
    const TextLayout mixed = set("果😀🇨🇳🇨🇳2", {});
    ASSERT_EQ(mixed.glyphs.size(), 5u);
    EXPECT_FALSE(mixed.glyphs[4].isEmoji);
}

TEST(Text, ShrinksThenBreaksThenEndsInDots) {
    TextStyle style{.size = 40};
    float natural = measureText("获得宝石和金币奖励", style).x;
    ASSERT_NEAR(natural, 9 * 40, 1);

    // At 306 of the natural 360 one line is kept and the glyphs are made smaller.
    style.width = natural * 0.85f;
    TextLayout shrunk = set("获得宝石和金币奖励", style);
    EXPECT_EQ(lineCount(shrunk), 1);
    EXPECT_NEAR(shrunk.size.x, style.width, 0.5f);

    // At 216 shrinking would go too far, so the text breaks at full size, with room for five signs
    // of 40 in a line.
    style.width = natural * 0.6f;
    TextLayout broken = set("获得宝石和金币奖励", style);
    EXPECT_EQ(lineCount(broken), 2);
    EXPECT_EQ(broken.scale, 1);
    EXPECT_EQ(broken.glyphs.size(), 9u);

    // With no second line allowed the end is dropped, and the dots must fit into the width too.
    style.lines = 1;
    TextLayout cut = set("获得宝石和金币奖励", style);
    EXPECT_EQ(lineCount(cut), 1);
    EXPECT_LT(cut.glyphs.size(), 9u);
    EXPECT_LE(cut.size.x, style.width + 0.5f);

    for (const int lines : {1, 2}) EXPECT_EQ(lineCount(set("一\n二\n三\n四", {.size = 40, .lines = lines})), lines);
}

// A number that lost digits would read as another number, so it shrinks as far as it must.
TEST(Text, NumbersAreNeverCut) {
    TextLayout layout = set("1,234,567", {.size = 100, .width = 120, .lines = 1});
    EXPECT_EQ(layout.glyphs.size(), 9u);
    EXPECT_LE(layout.size.x, 120.5f);
}

TEST(Text, LinesBreakAtBlanksAndNeverBeforeAClosingMark) {
    // Four signs fit in a line and the comma would be the fifth. The fourth sign therefore goes
    // down with it, which gives lines of three, four and two signs.
    TextStyle style{.size = 40, .width = 4.5f * 40};
    TextLayout marks = set("一二三四，五六七八", style);
    ASSERT_EQ(lineCount(marks), 3);
    EXPECT_EQ(marks.glyphs[3].pen.y, marks.glyphs[4].pen.y) << "the comma stays with its word";

    style.width = 5.2f * 40;
    TextLayout words = set("hello wonderful world", style);
    float width = 0;
    for (const char* word : {"hello", "wonderful", "world"}) width = std::max(width, measureText(word, {.size = 40}).x);
    EXPECT_EQ(lineCount(words), 3);
    // The width is that of the longest word, so the blank at a break doesn't count.
    EXPECT_NEAR(words.size.x, width, 0.5f);
}

TEST(Text, BlankTextTakesALineAndNoWidth) {
    EXPECT_EQ(measureText("", {.size = 40}), Vec2(0, 48));
    // Three lines of 48, as the empty one in the middle keeps its height.
    EXPECT_EQ(measureText("a\n\nb", {.size = 40}).y, 144);
}

}  // namespace
}  // namespace engine

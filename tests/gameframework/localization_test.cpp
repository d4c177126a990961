/*
 * Checks that Localization::read splits at the first equals sign, trims both sides, turns a
 * written backslash-n into a line break and skips lines without a text.
 */
#include <gtest/gtest.h>

#include "platform/gameframework/levels/localization.h"

TEST(Localization, ReadsKeysAndTexts) {
    const auto texts = Tovani::Game::Localization::read(" greeting = hello\\nthere \r\nsum=1+1=2\nno text\n\nlast=end");
    const std::map<std::string, std::string, std::less<>> expected{
        {"greeting", "hello\nthere"}, {"sum", "1+1=2"}, {"last", "end"}};
    EXPECT_EQ(texts, expected);
}

/*
 * Looks games up in the catalogue, asks them for the unit of a field and checks how a raw number
 * reads as text in that unit.
 */
#include "platform/gameframework/value_text.h"

#include <gtest/gtest.h>

#include "platform/catalogue/catalogue.h"

namespace Tovani::Game::test {

TEST(ValueText, ABestReadsInTheUnitOfTheValueThatRaisesIt) {
    struct Case {
        Name dappid, field;
        double value;
        Name text;
    };
    // The unit hangs on the field as well as the game: for fifteenPuzzle, 600 and 600000 both read
    // as 600 seconds.
    for (const Case& c : {Case{"2048Classic", "best_score", 12960, "12,960"},
                          {"quickTap", "pre_best_score", 65123, "65.123秒"},
                          {"fifteenPuzzle", "best_used_time", 600, "600.00秒"},
                          {"fifteenPuzzle", "score", 600000, "600.000秒"},
                          {"DerivAdezo", "best_level", 2, "第2关"},
                          {"RariZava", "best_score", 35, "35m"}})
        EXPECT_EQ(valueText(findByDappid(c.dappid)->unitOf(c.field), c.value), c.text) << c.dappid;
}

TEST(ValueText, WhereLowerIsBetterTheBestIsATime) {
    for (const GameSpec& game : catalogue())
        if (game.gameOver.lowerIsBetter) {
            // Only the ending is compared, as the decimals differ between time units.
            EXPECT_TRUE(valueText(game.unitOf(game.bests()[0].best), 1).ends_with("秒")) << game.code;
        }
}

}  // namespace Tovani::Game::test

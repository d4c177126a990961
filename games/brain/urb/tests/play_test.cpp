/*
 * Plays the scenes through a simulated player, with tapped captions and dragged tiles, then checks
 * progress, record and report. begin() opens a chosen level by way of the continue point, solve()
 * drags the solution stored with the level, and comesTo() waits for a scene change. The tests
 * cover a first pass, the last level, a new phone, spoilt choices, skipping and hints.
 */
#include <climits>

#include "engine/data/settings.h"
#include "games/brain/urb/gutters.h"
#include "games/brain/urb/scene.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Brain::URB {

class UrbPlay : public Tovani::test::PlayTest {
protected:
    void begin(const Selection& at) {
        // Takes effect while the record has no mode, because a mode there takes precedence.
        Prefs::setContinuePlay(at);
        open(MAIN);
        player.wait(0.3);
    }
    void solve() {
        const Gutters& gutters = the<Gutters>();
        const engine::Json level = levelRecord(Selection::of(user()));
        for (const engine::Json& slide : level["solution"].items()) {
            // A slide is [x, y, direction], dragged from its cell to the neighbour.
            const Index from{slide[0].toInt(), slide[1].toInt()};
            draw(gutters.object(), {gutters.GetLocalPosition(from),
                                    gutters.GetLocalPosition(from + aboveBelowLeftRight[slide[2].toInt()])});
        }
    }
    bool comesTo(std::string_view name) {
        // The comma makes the result true once the extra wait is over.
        return player.waitFor([&] { return scene() == name; }) && (player.wait(0.7), true);
    }
};

TEST_F(UrbPlay, FromTheHomeByModeWorldAndLevelToTheReportedPass) {
    open("ZorezaZodiHome");
    ASSERT_TRUE(player.tap("经典") && comesTo(WORLDS));
    ASSERT_TRUE(player.tap("世界 1") && comesTo(LEVELS));
    ASSERT_TRUE(player.tap("1") && comesTo(MAIN));
    solve();
    ASSERT_TRUE(player.waitFor([&] { return player.sees("下一关"); }));
    const auto report = sent("ZorezaZodiGameOver");
    EXPECT_EQ(report["body"]["best_classic_level"].toInt(), 1);
    EXPECT_EQ(report["body"]["total_completed"].toInt(), 1);
    EXPECT_EQ(Prefs::GetNumStar({"Classic", 0, 0}), 3);
    EXPECT_EQ(Prefs::continuePlay(), (Selection{"Classic", 0, 1}));
    EXPECT_EQ(Prefs::GetUnlockedLevel("Star", 0), 0);
}

TEST_F(UrbPlay, AfterTheVeryLastLevelTheContinuePointStaysOnIt) {
    // Makes level 59 the newest, so that passing it also raises the unlocked count.
    engine::settings().setInt("ZorezaZodi_unlocked_level_Star_3", 59);
    begin({"Star", 3, 59});
    solve();
    EXPECT_EQ(Prefs::continuePlay(), (Selection{"Star", 3, 59}));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("选世界"); }, 10));
    EXPECT_TRUE(player.tap("选世界") && comesTo(WORLDS));
}

TEST_F(UrbPlay, ANewPhoneGoesOnWhereTheRecordEnds) {
    open("ZorezaZodiHome");
    user().set("best_classic_level", 60);
    user().set("best_star_level", 2);
    // 65 - 60 - 2 leaves 3 beyond, which go to Classic's world 1. The "1-3" below is Star's world
    // 0, level 2, counted from 1.
    user().total_completed = 65;
    player.frame();
    ASSERT_TRUE(player.tap("继续 1-3"));
    ASSERT_TRUE(comesTo(MAIN));
    EXPECT_EQ(Selection::of(user()), (Selection{"Star", 0, 2}));
    EXPECT_EQ(Prefs::GetUnlockedLevel("Classic", 1), 3);
    EXPECT_EQ(Prefs::GetCompletedLevel(), 65);
}

TEST_F(UrbPlay, ASpoiltLevelGivesWayToTheFirst) {
    // A world too high, a level too high, and an unknown mode with a negative world.
    for (const Selection& spoilt : {Selection{"Star", 4, 0}, {"Star", 0, INT_MAX}, {"x", -1, 0}}) {
        begin(spoilt);
        EXPECT_EQ(Selection::of(user()), Selection{"Star"});
        EXPECT_TRUE(the<Shell>().playing());
        // Starting the level wrote a mode; without clearing it the next begin() would have no
        // effect on the choice.
        user().set("current_mode", "");
    }
}

TEST_F(UrbPlay, OnlyAPassedLevelIsSkippedAndItKeepsItsStars) {
    begin({"Star", 0, 0});
    // Level 0 is still the newest, so this opens the dialog; after the solve the same button
    // skips.
    ASSERT_TRUE(player.tap("跳过"));
    ASSERT_TRUE(player.tap("再想想"));
    EXPECT_EQ(Prefs::GetUnlockedLevel("Star", 0), 0);
    player.wait(0.4);
    solve();
    ASSERT_TRUE(player.waitFor([&] { return player.sees("重玩"); }));
    ASSERT_TRUE(player.tap("重玩") && comesTo(MAIN));
    ASSERT_TRUE(player.tap("跳过"));
    ASSERT_TRUE(player.tap("下一关"));
    EXPECT_EQ(Prefs::GetNumStar({"Star", 0, 0}), 3);
    EXPECT_EQ(Prefs::GetUnlockedLevel("Star", 0), 1);
}

TEST_F(UrbPlay, AHintIsPaidOnceAndOutlastsATapButNotADrag) {
    begin({"Classic", 1, 0});
    user().set("hint", 2);
    ASSERT_TRUE(player.tap("提示 2"));
    // The caption has already gone down to 1. This tap comes while the hint is still appearing, so
    // it neither pays nor hides.
    ASSERT_TRUE(player.tap("提示 1"));
    const Gutters& gutters = the<Gutters>();
    const engine::Vec2 tile = gutters.GetLocalPosition(gutters.board().tiles().front().position);
    // The same start and end make a tap.
    draw(gutters.object(), {tile, tile});
    EXPECT_TRUE(gutters.hintShowing());
    EXPECT_EQ(user().number("hint"), 1);
    draw(gutters.object(), {tile, tile + engine::Vec2{100, 0}});
    EXPECT_FALSE(gutters.hintShowing());
}

}  // namespace Tovani::Game::Brain::URB

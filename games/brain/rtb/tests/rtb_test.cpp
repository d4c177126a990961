/*
 * Checks the rules on small boards, the level file as a whole, and the game as played through keys
 * and swipes. The play tests ask the level itself for its shortest way, so they hold for other
 * boards too, and they wait between inputs to let each roll run its course.
 */
#include <set>

#include "games/brain/rtb/game_controller.h"
#include "games/brain/rtb/player_movement.h"
#include "platform/gameframework/levels/level_file.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Brain::RTB {

TEST(RtbRules, EachTileActsOnTheBlockThatItShould) {
    const struct {
        const char* row;
        int rolls;  // to the right
        Fate fate;
        int x, height;
    } cases[] = {
        {"S##H", 2, Fate::sinks, 3, 2},    {"SH##", 1, Fate::rests, 1, 1},          {"S#.H", 1, Fate::falls, 1, 1},
        {"SbbH", 2, Fate::sinks, 3, 2},    {"S##bH", 2, Fate::breaksThrough, 3, 2}, {"S##=H", 2, Fate::falls, 3, 2},
        {"S#k=H", 2, Fate::rests, 3, 2},   {"S##>>H", 2, Fate::sinks, 5, 2},        {"S##>.H", 2, Fate::falls, 4, 2},
        {"S##I.OH", 2, Fate::rests, 5, 2}, {"S##-H", 3, Fate::rests, 4, 1},         {"S##-+##H", 5, Fate::sinks, 7, 2},
        {"S##><H", 2, Fate::rests, 3, 2},  {"S##WH", 2, Fate::stays, 1, 1},         {"S#kWWH", 3, Fate::stays, 3, 2},
        {"S##>WH", 2, Fate::rests, 3, 2},  {"S##E", 2, Fate::isLowered, 3, 2},      {"S##-E", 3, Fate::isLowered, 4, 1},
    };
    for (const auto& c : cases) {
        const Level level = Level::read(c.row).value();
        Turn turn{level.playerPos()};
        // The fate compared is that of the last roll. In "S##-+##H" the block lies on 1 and 2,
        // stands on 3 and shrinks, grows again on 4, lies on 5 and 6, and sinks at 7 with the
        // fifth roll.
        for (int i = 0; i < c.rolls; ++i) turn = level.turn(turn.block, Roll::Right);
        EXPECT_EQ(std::tuple(turn.fate, turn.block.at.x, turn.block.height), std::tuple(c.fate, c.x, c.height))
            << c.row;
    }
    // Each fails in its own way: no tiles, no goal, no exit for the teleport, uneven rows, an
    // unknown sign.
    for (const char* broken : {"", "S##", "S#IH", "S#H/#", "S?H"}) EXPECT_FALSE(Level::read(broken)) << broken;
    EXPECT_EQ(rollOfSwipe(100, 100), Roll::Right);
    // The swipe is 128 long and may stray by 96: 100 is too much for sideways, while 80 will do
    // for down.
    EXPECT_EQ(rollOfSwipe(80, -100), Roll::Down);
    EXPECT_FALSE(rollOfSwipe(3, 2));
}

TEST(RtbRules, AllLevelsDifferCanBeWonAndBringNoTileBeforeItsLesson) {
    const std::vector<std::string> lines = levelLines("levels");
    // As many different lines as levels also means that the loop can't run past the end of the
    // list.
    ASSERT_EQ(std::ssize(std::set(lines.begin(), lines.end())), levelCount);
    for (int number = 1; number <= levelCount; ++number) {
        const Level level = Level::read(lines[number - 1]).value();
        EXPECT_FALSE(level.hidesGap()) << number;
        const bool teaches = std::ranges::count(lessons, number, &Lesson::level);
        // A board that can't be won gives an empty way and fails here as well. Only the lesson's
        // own level is let off the 14 rolls.
        EXPECT_GE(std::ssize(level.shortestWay(level.playerPos())), number > 40 && !teaches ? 14 : 3) << number;
        for (const Lesson& lesson : lessons)
            if (number < lesson.level) {
                EXPECT_EQ(lines[number - 1].find_first_of(lesson.tiles), std::string::npos) << number;
            }
    }
}

struct RtbPlay : Tovani::test::PlayTest {
    void press(Roll roll) {
        // The names follow the order of Roll.
        player.holdKey(std::array{"up", "down", "right", "left"}[static_cast<int>(roll)], 0.05);
        player.wait(0.3);
    }
    void win() {
        player.wait(0.3);
        // The way is found once, from where the block rests now, so call this only when nothing is
        // rolling.
        for (Roll roll : the<GameController>().level().shortestWay(the<Player>().block())) press(roll);
        ASSERT_TRUE(player.waitFor([&] { return player.sees("Level Completed"); }));
    }
};

TEST_F(RtbPlay, APauseInAnyFrameOfTheLastRollLeavesThePass) {
    // The pause falls on a different frame after the last key each time, on a freshly opened
    // scene.
    for (int frames = 7; frames <= 11; ++frames) {
        open("DudaDidUriviMain");
        player.wait(0.3);
        const auto way = the<GameController>().level().shortestWay(the<Player>().block());
        for (Roll roll : std::span(way).first(way.size() - 1)) press(roll);
        player.holdKey(std::array{"up", "down", "right", "left"}[static_cast<int>(way.back())], 0.05);
        for (int frame = 0; frame < frames; ++frame) player.frame();
        player.key("escape");
        player.wait(0.5);
        // The pass may have come before the pause, and then there is no panel to close.
        if (player.sees("继续")) player.tap("继续");
        EXPECT_TRUE(player.waitFor([&] { return player.sees("Level Completed"); })) << frames;
    }
}

TEST_F(RtbPlay, TheCheeseOfTheStartPanelTakesStraightSwipesAndStaysOnItsTiles) {
    open("DudaDidUriviHome");
    player.wait(0.6);
    const PlayerMovement& cheese = the<PlayerMovement>();
    // The first strays by 60 where 29 is allowed, the second would leave the tiles, and the third
    // rolls from cell 3 onto 4 and 5. The wait outlasts the half second of a roll, during which a
    // swipe is dropped.
    for (engine::Vec2 way : {engine::Vec2{-100, 60}, {0, -100}, {100, 10}}) {
        draw(cheese.object(), {{}, way});
        player.wait(0.6);
    }
    EXPECT_EQ(cheese.block().at, (Index{4, 0}));
    EXPECT_EQ(cheese.block().width, 2);
}

TEST_F(RtbPlay, PassingALevelAgainOrFallingOpensNoFurtherOne) {
    open("DudaDidUriviMain");
    // The second pass is of the same level, so both counts must stay as the first one left them.
    for (int pass = 0; pass < 2; ++pass) {
        win();
        EXPECT_EQ(user().best_level, 2);
        EXPECT_EQ(user().total_completed, 1);
        player.wait(2);
        the<Shell>().replay();
    }
    player.wait(0.3);
    const int plays = user().play;
    // Each roll left moves the block by a cell or more, and the generator plans no board wider
    // than seven.
    for (int i = 0; i < 8; ++i) press(Roll::Left);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("GameOver!"); }));
    EXPECT_EQ(user().best_level, 2);
    EXPECT_EQ(user().play, plays);
}

TEST_F(RtbPlay, ANewPhoneCountsTheLevelsThatTheAccountHasPassed) {
    // The best level is the one that is open, so 9 there means 8 passed.
    control("account", *server::Json::parse(R"({"records": {"DudaDidUrivi": {"best_level": 9}}})"));
    open("DudaDidUriviHome");
    answers();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("已过 8 关"); }));
}

}  // namespace Tovani::Game::Brain::RTB

/*
 * Tests the rules on their own and then the game as a player meets it. The rule tests step copies
 * of a Level at 60 frames a second, and canBeWon() searches through possible holds to show that a
 * tower has a way down. The play tests steer the running game with findTheGap() or blind holds,
 * then check the texts on screen, the stored user and the reports sent.
 */
#include <gtest/gtest.h>

#include <queue>
#include <set>

#include "games/eliminate/jh/game_manager.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Eliminate::JH;

namespace {

/// A level whose rings all look alike: gap or not under the ball, and with it everything else.
Level towerOf(std::initializer_list<HelixPiece> underTheBall) {
    // Level 1 gives the clock and the ball's start; its own rings are thrown away. With one kind
    // of piece all round, the tower's angle has no effect.
    engine::Random random(1);
    Level level(dataOf(1), random);
    level.rings.clear();
    for (HelixPiece piece : underTheBall) {
        level.rings.push_back({});
        level.rings.back().helixPieces.fill(piece);
    }
    return level;
}

// Takes the level by value, so the caller's stays as it was. Landings after the finish have no
// contact and don't show up.
std::vector<Level::Contact> contacts(Level level, float seconds) {
    std::vector<Level::Contact> all;
    for (float t = 0; t < seconds; t += 1 / 60.0f)
        if (auto step = level.step(1 / 60.0f); step.contact != Level::Contact::None) all.push_back(step.contact);
    return all;
}

/// Searches landing after landing, the deepest and earliest first, with holds no finer than a tenth of a second.
bool canBeWon(const Level& start) {
    // The queue hands out its greatest element, so the order is turned round: a level counts as
    // smaller when it is higher up or, on the same ring, has used more time.
    const auto later = [](const Level& a, const Level& b) {
        return std::pair(-a.helixDetector.currentHelix, a.timeCount) >
               std::pair(-b.helixDetector.currentHelix, b.timeCount);
    };
    std::priority_queue<Level, std::vector<Level>, decltype(later)> open;
    std::set<std::pair<int, int>> seen;
    for (open.push(start); !open.empty();) {
        const Level from = open.top();
        open.pop();
        // States on the same ring and within the same 4 degrees count as one, which leaves at most
        // 90 a ring and lets the search end. Negative angles are wrapped first: -50 becomes 310,
        // cell 77.
        if (!seen.insert(
                     {from.helixDetector.currentHelix, (static_cast<int>(from.rotator.degrees) % 360 + 360) % 360 / 4})
                 .second)
            continue;
        // Negative holds turn left, positive ones right. The longest, 72 frames, lasts 1.2 seconds
        // and turns 60 degrees, more than the 48 of one bounce.
        for (int hold = -72; hold <= 72; hold += 6) {
            Level level = from;
            // Runs to the next landing or to death. Only a ball still living goes back into the
            // queue.
            for (int frame = 0; level.player.isLiving(); ++frame) {
                if (frame < std::abs(hold)) level.rotator.turn(hold < 0, 1 / 60.0f);
                if (level.step(1 / 60.0f).landed) break;
            }
            if (level.player.playerState == PlayerState::PassLevel) return true;
            if (level.player.isLiving()) open.push(level);
        }
    }
    return false;
}

}  // namespace

TEST(JHRules, TwoRingsInOneFallSmashTheThirdWhateverItIs) {
    using enum HelixPiece;
    using enum Level::Contact;
    // Two gaps make the count 2, so the deadly third ring is smashed. That fall is then over, and
    // the smashed ring doesn't count, so the normal fourth ring just bounces the ball.
    EXPECT_EQ(contacts(towerOf({Gap, Gap, Deadly, Normal, Gap}), 4), (std::vector{Smash, Bounce, Bounce}));
    // One ring passed is too few for a smash.
    EXPECT_EQ(contacts(towerOf({Gap, Deadly, Normal}), 4), std::vector{Death});
    // Two rings passed would be enough to smash, but the finish is asked for first.
    EXPECT_EQ(contacts(towerOf({Gap, Gap}), 4), std::vector{Finish});  // and bounces on without another word
}

TEST(JHRules, TwoDeadlyPiecesAreAWall) {
    using enum HelixPiece;
    Level level = towerOf({Normal});  // the ball stands between the ninth and the tenth piece
    // Pieces 8 and 9 are shut in by 6 and 7 on one side and 10 and 11 on the other, with the only
    // gap at 2.
    level.rings[0].helixPieces = {Normal, Normal, Gap,    Normal, Normal, Normal,
                                  Deadly, Deadly, Normal, Normal, Deadly, Deadly};
    EXPECT_FALSE(canBeWon(level));
    // Now piece 10 stands alone, and one bounce carries the ball over its 30 degrees to 11, and on
    // to the gap.
    level.rings[0].helixPieces[11] = Normal;
    EXPECT_TRUE(canBeWon(level));
}

TEST(JHRules, EveryLevelCanBePlayed) {
    // One random stream serves the whole loop, so a change in how many numbers a level draws
    // changes the towers after it as well.
    engine::Random random(5);
    for (int number = 1; number < 80; ++number) {
        const LevelData& data = dataOf(number);
        ASSERT_TRUE(data.MinLevel <= number && number < data.MaxLevel) << number;
        Level level(data, random);
        EXPECT_TRUE(canBeWon(level)) << number;
        // Levels 1, 21, 41 and 61 get 25 more towers each, since a single lucky one proves little.
        for (int more = 0; number % 20 == 1 && more < 25; ++more) EXPECT_TRUE(canBeWon(Level(data, random))) << number;
        EXPECT_NE(level.pieceAt(0, 0), HelixPiece::Gap) << number;  // the tower doesn't turn yet
        // At least four seconds for each ring.
        EXPECT_GE(level.timeToPassLevel, 4 * static_cast<int>(level.rings.size())) << number;
        for (size_t i = 0; i < level.rings.size(); ++i) {
            auto count = [&](HelixPiece piece) { return std::ranges::count(level.rings[i].helixPieces, piece); };
            EXPECT_GE(count(HelixPiece::Gap), 1) << number;
            // Holds for crowded rings too, where handlingHelix() gives up deadly pieces to keep a
            // way open.
            EXPECT_GE(count(HelixPiece::Normal), 2) << number;
            if (i == 0) {
                EXPECT_EQ(count(HelixPiece::Deadly), 0);
            }
        }
    }
}

class JHPlayTest : public Tovani::test::PlayTest {
protected:
    /// Turns the next gap under the ball, as long as it takes.
    void findTheGap() {
        // A reference to the running game's level, so the loop sees the ring that is next at this
        // moment; the turning is tried on copies.
        const Level& level = the<GameManager>().shown();
        // Tries longer and longer turns, 4 frames at a time. 216 frames at 50 degrees a second
        // make 180 degrees, so left and right together reach the whole circle.
        for (int frames = 0; level.helixDetector.currentHelix < static_cast<int>(level.rings.size()) && frames < 220;
             frames += 4)
            for (bool left : {true, false}) {
                Level turned = level;
                turned.rotator.turn(left, static_cast<float>(frames) / 60);
                // Both sides must be over the gap, as a gap under the middle alone can leave an
                // edge of the ball caught.
                if (turned.pieceAt(level.helixDetector.currentHelix, -0.55f) != HelixPiece::Gap ||
                    turned.pieceAt(level.helixDetector.currentHelix, 0.55f) != HelixPiece::Gap)
                    continue;
                // x = 200 lies in the left half of the screen, 900 in the right. A gap already
                // under the ball needs no hold.
                if (frames > 0) player.hold({left ? 200.0f : 900.0f, 1200}, frames / 60.0);
                return player.wait(0.1);
            }
        // Past the last ring there is nothing left to find; the ball just needs time to fall.
        player.wait(0.1);
    }
};

TEST_F(JHPlayTest, APassedLevelLeadsToTheNextAndADeathIsReported) {
    // A fixed seed gives the same towers in each run, so the steering meets the same gaps.
    engine::dice().seed(3);
    openAndStart("DerivAdezoMain");
    for (int i = 0; i < 400 && !player.sees("下一关"); ++i) findTheGap();
    ASSERT_TRUE(player.tap("下一关"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("LEVEL: 2") && !player.sees("下一关"); }));
    // Nobody turns the tower on level 2, so the test waits long enough for its time to run out.
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }, 60));  // the clock runs out
    player.wait(1);
    auto report = sent("DerivAdezoGameOver");
    EXPECT_EQ(report["body"]["bestLevel"].toInt(), 2);
    EXPECT_EQ(report["body"]["score"].toInt(), 0);
}

TEST_F(JHPlayTest, AProductIsWonByAPassedLevelAndNotByWhereThePlayerStands) {
    playForProduct("DerivAdezo", 1);
    open("DerivAdezoMain");
    // Set after opening, yet it still counts: the run builds its level again and takes the higher
    // of level and checkpoint. So play begins at level 5, above the target of 1, but no level is
    // passed and the challenge must fail.
    user().set("max_passed_level", 5);
    ASSERT_TRUE(player.tap("开始"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("挑战失败"); }, 90)) << player.texts();
    player.wait(1);
    EXPECT_TRUE(player.sees("时间到了") && player.sees("目标 高于 第1关")) << player.texts();
    EXPECT_EQ(sent("DerivAdezoGameOver")["body"]["type"].toInt(), 1);
}

TEST_F(JHPlayTest, WhatWasPassedCountsWhenTheRunIsLeft) {
    engine::dice().seed(3);
    openAndStart("DerivAdezoMain");
    for (int i = 0; i < 400 && !player.sees("下一关"); ++i) findTheGap();
    player.wait(0.7);
    // Passing a level alone sends no report; leaving the run does.
    EXPECT_TRUE(sent("DerivAdezoGameOver").isNull());
    ASSERT_TRUE(player.key("escape"));
    player.frame();
    answers();
    ASSERT_TRUE(player.waitFor([&] { return player.tap("收下"); })) << player.texts();  // what the report has earned
    ASSERT_TRUE(player.waitFor([&] { return player.sees("最佳 第1关"); })) << player.texts();
    EXPECT_EQ(sent("DerivAdezoGameOver")["body"]["bestLevel"].toInt(), 1);
    // Leaving after a pass keeps the next level and doesn't fall back to the checkpoint.
    EXPECT_EQ(the<Tovani::Game::Shell>().user().level, 2);
}

TEST_F(JHPlayTest, WhatWasPassedCountsAlsoForWhoIsCalledAwayBeforeItsPanel) {
    engine::dice().seed(3);
    openAndStart("DerivAdezoMain");
    // Stops as soon as play has ended, without waiting for the panel, and the pause must still
    // record the level.
    for (int i = 0; i < 400 && the<Tovani::Game::Shell>().playing(); ++i) findTheGap();
    the<Tovani::Game::Shell>().onAppPause(true);
    EXPECT_EQ(user().best_level, 1);
}

TEST_F(JHPlayTest, ARevivedBallGoesOnInItsLevelOnce) {
    open("DerivAdezoMain");
    auto& shell = the<Tovani::Game::Shell>();
    // Set after open(), whose first build may drop the stored level; from then on the value is
    // kept.
    shell.user().level = 33;
    ASSERT_TRUE(player.tap("开始"));
    // Holds left again and again without looking at the pieces, until a deadly one or the clock
    // ends the run.
    const auto turnUntilDead = [&] {
        while (shell.playing()) player.hold({200, 1200}, 0.3), player.wait(0.35);
        ASSERT_TRUE(player.waitFor([&] { return player.sees("GameOver!"); }));
    };
    turnUntilDead();
    ASSERT_TRUE(player.tap("复活 (4)"));
    player.wait(3);
    // Still playing at level 33 after three seconds: the ball goes on in its level and isn't sent
    // back to a checkpoint.
    EXPECT_TRUE(shell.playing());
    EXPECT_EQ(shell.user().level, 33);
    turnUntilDead();
    // The second death offers no further revival.
    EXPECT_FALSE(player.sees("复活 (4)"));
}

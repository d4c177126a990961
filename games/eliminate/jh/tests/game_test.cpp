#include <gtest/gtest.h>

#include "games/eliminate/jh/play.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Eliminate::JH;

namespace {

/// A level whose rings all look alike: gap or not under the ball, and with it everything else.
Level towerOf(std::initializer_list<Piece> underTheBall) {
    engine::Random random(1);
    Level level(dataOf(1), random);
    level.rings.clear();
    for (Piece piece : underTheBall) {
        level.rings.push_back({});
        level.rings.back().pieces.fill(piece);
    }
    return level;
}

std::vector<Level::Contact> contacts(Level level, float seconds) {
    std::vector<Level::Contact> all;
    for (float t = 0; t < seconds; t += 1 / 60.0f)
        if (auto step = level.step(1 / 60.0f); step.contact != Level::Contact::None) all.push_back(step.contact);
    return all;
}

}  // namespace

TEST(JHRules, TwoRingsInOneFallSmashTheThirdWhateverItIs) {
    using enum Piece;
    using enum Level::Contact;
    EXPECT_EQ(contacts(towerOf({Gap, Gap, Deadly, Normal, Gap}), 4), (std::vector{Smash, Bounce, Bounce}));
    EXPECT_EQ(contacts(towerOf({Gap, Deadly, Normal}), 4), std::vector{Death});
    EXPECT_EQ(contacts(towerOf({Gap, Gap}), 4), std::vector{Finish});  // and bounces on without another word
}

TEST(JHRules, EveryLevelCanBePlayed) {
    engine::Random random(5);
    for (int number = 1; number < 80; ++number) {
        const LevelData& data = dataOf(number);
        ASSERT_TRUE(data.MinLevel <= number && number < data.MaxLevel) << number;
        Level level(data, random);
        EXPECT_NE(level.pieceAt(0, 0), Piece::Gap) << number;  // the tower doesn't turn yet
        EXPECT_GE(level.timeToPass, 4 * static_cast<int>(level.rings.size())) << number;
        for (size_t i = 0; i < level.rings.size(); ++i) {
            auto count = [&](Piece piece) { return std::ranges::count(level.rings[i].pieces, piece); };
            EXPECT_GE(count(Piece::Gap), 1) << number;
            EXPECT_GE(count(Piece::Normal), 2) << number;
            if (i == 0) {
                EXPECT_EQ(count(Piece::Deadly), 0);
            }
        }
    }
}

class JHPlayTest : public Tovani::test::PlayTest {
protected:
    /// Turns the next gap under the ball, as long as it takes.
    void findTheGap() {
        const Level& level = the<Play>().shown();
        for (int frames = 0; level.below < static_cast<int>(level.rings.size()) && frames < 220; frames += 4)
            for (bool left : {true, false}) {
                Level turned = level;
                turned.turn(left, static_cast<float>(frames) / 60);
                if (turned.pieceAt(level.below, -0.55f) != Piece::Gap ||
                    turned.pieceAt(level.below, 0.55f) != Piece::Gap)
                    continue;
                if (frames > 0) player.hold({left ? 200.0f : 900.0f, 1200}, frames / 60.0);
                return player.wait(0.1);
            }
        player.wait(0.1);
    }
};

TEST_F(JHPlayTest, APassedLevelLeadsToTheNextAndADeathIsReported) {
    engine::dice().seed(3);
    open("DerivAdezoMain");
    ASSERT_TRUE(player.tap("开始"));
    for (int i = 0; i < 400 && !player.sees("下一关"); ++i) findTheGap();
    ASSERT_TRUE(player.tap("下一关"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("第2关") && !player.sees("下一关"); }));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }, 60));  // the clock runs out
    player.wait(1);
    auto report = sent("DerivAdezoGameOver");
    EXPECT_EQ(report["body"]["bestLevel"].toInt(), 2);
    EXPECT_EQ(report["body"]["score"].toInt(), 0);
}

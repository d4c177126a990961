/*
 * Checks the maths rules on their own with a fixed seed, then plays two runs through the app and
 * reads the reported result. The play test asks Field's round for each right answer and taps the
 * key that carries it.
 */
#include <gtest/gtest.h>

#include "games/agile/maths/field.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::MG;

TEST(MathsRules, EquationsAreTrueClearAndInTheRangeOfTheirLevel) {
    struct Case {
        int level;
        Operator sign;
        int leastSecond, mostSecond, mostFirst;
    };
    // The ranges follow from the level's logarithm. Level 3 draws factors from 1 to 6, but isClear
    // rejects 1, so the least is 2.
    const Case cases[]{{1, Operator::Add, 1, 4, 4},         {2, Operator::Subtract, 1, 4, 8},
                       {3, Operator::Multiply, 2, 6, 6},    {7, Operator::Divide, 5, 9, 27},
                       {8, Operator::Add, 2, 8, 8},         {21, Operator::Subtract, 2, 7, 17},
                       {55, Operator::Multiply, 3, 12, 12}, {4, Operator::Divide, 4, 6, 18}};
    engine::Random random(4);
    for (auto& c : cases) {
        Equation last;
        int least = 1000, most = 0, mostFirst = 0;
        // Enough draws for both ends of these small ranges to turn up.
        for (int i = 0; i < 2000; ++i) {
            Equation e = CreateQuestion(c.level, c.sign, last, random);
            EXPECT_NE(e, last);
            const int a = e.number1, b = e.number2;
            // In the order of Operator, so that the sign picks its own result below.
            const int results[]{a + b, a - b, a * b, a / b};
            EXPECT_EQ(e.result, results[static_cast<int>(c.sign)]);
            // Just one sign may give the result, or a hidden sign would have two right answers.
            EXPECT_EQ(std::ranges::count(results, e.result), 1) << a << " " << b;
            least = std::min(least, b), most = std::max(most, b), mostFirst = std::max(mostFirst, a);
            last = e;
        }
        EXPECT_EQ(least, c.leastSecond) << c.level;
        EXPECT_EQ(most, c.mostSecond) << c.level;
        EXPECT_EQ(mostFirst, c.mostFirst) << c.level;
    }
}

TEST(MathsRules, ARightAnswerFillsTheBarAndEveryFifthRaisesTheLevel) {
    engine::Random random(4);
    GameManager round(random);
    EXPECT_FALSE(round.pass(5));
    // Level 1 drains 1.2 a second, so 5 seconds take 6 of the 12.
    EXPECT_NEAR(round.time(), 6, 0.01);
    EXPECT_EQ(round.OnClicked("999"), GameManager::Answer::Wrong);
    EXPECT_NEAR(round.time(), 4, 0.01);
    for (int i = 0; i < 15; ++i) {
        auto& question = round.question();
        std::string right = question.rightAnswer();
        EXPECT_EQ(std::ranges::count(question.answers, right), 1);
        EXPECT_EQ(round.OnClicked(right), GameManager::Answer::Right);
        for (auto& again : question.answers) EXPECT_EQ(round.OnClicked(again), GameManager::Answer::Ignored);
        EXPECT_EQ(round.time(), GameManager::timeTotalGame);
        round.ChooseOperator();
    }
    EXPECT_EQ(round.level(), 4);
    // Fifteen right answers led to level 4, which drains 1.8 a second: 6.6 seconds take 11.88 of
    // the 12, and 0.1 more empties the bar.
    EXPECT_FALSE(round.pass(6.6f));
    EXPECT_TRUE(round.pass(0.1f));
}

static engine::Object* keyOf(const std::string& text) {
    // The answers to one question differ, so the first match is the only one.
    for (auto* key : engine::stage().all<AnswerInGameButton>())
        if (key->text == text) return &key->object();
    return nullptr;
}

using MathsPlayTest = Tovani::test::PlayTest;

TEST_F(MathsPlayTest, FromTheStartPanelToTheReportedResult) {
    openAndStart("MathGameMain");
    ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
    player.wait(0.5);
    for (int i = 0; i < 7; ++i) {
        const auto key = player.at(*keyOf(the<Field>().round().question().rightAnswer()));
        player.tapAt(key);
        player.tapAt(key);  // a double tap scores once
        // Longer than the 0.21 seconds after which the next question replaces this one.
        player.wait(0.4);
    }
    // At level 2 a full bar lasts about 8.3 seconds, and endRun adds a delay of 0.9, so 12 are
    // enough.
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }, 12));
    player.wait(1);
    auto report = sent("MathGameGameOver")["body"];
    EXPECT_EQ(report["score"].toInt(), 7);
    EXPECT_EQ(report["best_score"].toInt(), 7);
    // The fifth of the seven right answers raised the level once.
    EXPECT_EQ(report["level"].toInt(), 2);
    EXPECT_EQ(report["best_level"].toInt(), 2);

    // More right answers are a record also on the same level.
    ASSERT_TRUE(player.tap("再来一次"));
    ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
    player.wait(0.5);
    // Eight right answers end on level 2 as well, since level 3 needs ten.
    for (int i = 0; i < 8; ++i) {
        auto& question = the<Field>().round().question();
        ASSERT_TRUE(player.tap(question.rightAnswer()));
        player.wait(0.4);
    }
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }, 12));
}

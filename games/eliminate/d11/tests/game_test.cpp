/*
 * Plays D11 through a virtual player and checks merging, the range of new numbers and the end of a
 * run. SetUp waits until the first fill has come to rest, since taps are ignored before that.
 * Tests then put a known field on the board with lay and read the outcome from the game or the
 * stored record.
 */
#include <set>

#include "engine/data/settings.h"
#include "games/eliminate/d11/game_controller.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Eliminate::D11 {

namespace {

class D11Play : public Tovani::test::PlayTest {
protected:
    void SetUp() override {
        open("Rud11Main");
        ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing() && !game().isAnimating; }));
    }
    Rud11_GameController& game() { return the<Rud11_GameController>(); }
    /// The first cells, column by column; the others hold large numbers that match nothing.
    void lay(std::vector<int> numbers) {
        while (numbers.size() < 25) numbers.push_back(20 + static_cast<int>(numbers.size()));
        // LoadGame takes a record of exactly 25 numbers, hence the padding. After lay({1}) the
        // fillers run from 21 to 44, all different.
        UserProgress::Current("Rud11_UserProgress").field = numbers;
        ASSERT_TRUE(game().LoadGame());
    }
    void tapBrick(Index cell) { player.tapAt(player.at(game(), game().GetBrickPosition(cell))); }
    // Parsed from the settings text, so it shows what was really saved and not the record in
    // memory.
    UserProgress stored() { return *engine::fromJson<UserProgress>(engine::settings().getText("Rud11_UserProgress")); }
};

}  // namespace

TEST_F(D11Play, ATapMergesOnceIntoItsCellAndTheFieldIsFilledAndSaved) {
    // An empty field counts as a highest of 3, so the first fill draws 1 or 2.
    EXPECT_EQ(game().field.highest(), 2);
    lay({2, 2, 2, 3, 9});
    tapBrick({0, 2});
    tapBrick({0, 3});  // too early
    player.wait(2);
    EXPECT_EQ(user().score, 3);
    const auto field = stored().field;
    ASSERT_EQ(field.size(), 25u);
    // The 2s became a 3 in the lowest cell, and 3 and 9 sank onto it. Had the early tap counted,
    // the two 3s would have merged.
    EXPECT_EQ(std::vector(field.begin(), field.begin() + 3), (std::vector{3, 3, 9}));
    EXPECT_EQ(std::ranges::count(field, 0), 0);
}

TEST_F(D11Play, NewNumbersStayBelowTheHighestAndBelowSix) {
    for (auto [highest, most] : {std::pair{3, 2}, {4, 3}, {6, 5}, {11, 5}}) {
        lay(std::vector(25, highest));
        std::set<int> drawn;
        // 200 draws from at most five numbers make a missing one practically impossible.
        for (int i = 0; i < 200; ++i) drawn.insert(game().GetRandomNumber());
        EXPECT_EQ(*drawn.rbegin(), most);
        EXPECT_EQ(std::ssize(drawn), most);
    }
}

TEST_F(D11Play, AFieldWithoutAGroupEndsTheRunAndIsNotKept) {
    lay({1});
    tapBrick({0, 0});
    EXPECT_FALSE(the<Shell>().playing());
    EXPECT_TRUE(stored().field.empty());

    // Outlasts the delay of 1.0 that CheckGameOver gives GameOver.
    player.wait(2);
    game().Revive();
    EXPECT_TRUE(the<Shell>().playing());
    EXPECT_TRUE(game().isAnimating) << "the field still has no move";
}

}  // namespace Tovani::Game::Eliminate::D11

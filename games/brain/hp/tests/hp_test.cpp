/*
 * Checks the rules on a small made-up board, then the shipped levels, then whole games played
 * through the interface. The HpRules tests work on TileRegion and GameLevel directly. The HpPlay
 * tests enter a level through the user's record, drag pieces along wayHome and look at what the
 * record, the settings and the server keep.
 */
#include <set>

#include "games/brain/hp/main_controller.h"
#include "games/brain/hp/progress.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/record/game_record.h"
#include "tests/games/play_test.h"
#include "tests/new_phone.h"

namespace Tovani::Game::Brain::HP {

namespace {

// Two upright pairs, a slanting pair and a spare one, beside a stone.
GameLevel twins() {
    return GameLevel::read("0,0|0,1|1,0|1,1|2,0|3,0|2,1,1", "0,0-0,1-0,0|1,0-1,1-2,0|2,0-3,0-4,0|0,0-1,0-7,0-r")
        .value();
}

}  // namespace

TEST(HpRules, APieceKeepsItsShapeAndFitsOnlyOnFreeSlotsNearby) {
    EXPECT_EQ(GetMatchPositions({{2, 1}, {3, 1}}, {5, 4}), (Cells{{5, 4}, {6, 5}}));
    EXPECT_EQ(GetMatchPositions({{3, 1}, {2, 1}}, {4, 4}), (Cells{{4, 4}, {3, 3}}));
    TileRegion region(twins());
    // A slot catches within 40 units, so 39 off its centre matches and 41 doesn't.
    EXPECT_EQ(region.CheckMatch(0, GetLocalPosition({0, 0}) - engine::Vec2{39, 0}).size(), 2u);
    EXPECT_TRUE(region.CheckMatch(0, GetLocalPosition({0, 0}) - engine::Vec2{41, 0}).empty());
    // Slot 2,0 is free, but the pair's second cell would lie on the stone at 2,1.
    EXPECT_TRUE(region.CheckMatch(0, GetLocalPosition({2, 0})).empty());
    region.place(1, {{1, 0}, {1, 1}});
    // From 0,0 the slanting pair would need 1,0, which the second piece now covers.
    EXPECT_TRUE(region.CheckMatch(2, GetLocalPosition({0, 0})).empty());
    EXPECT_FALSE(GameLevel::read("0,0|x", "0,0-0,0"));
    // Slot 0,1 is left without a piece.
    EXPECT_FALSE(GameLevel::read("0,0|0,1", "0,0-0,0"));
}

TEST(HpRules, HintsTakeMisplacedPiecesFirstAndKnowTwins) {
    TileRegion region(twins());
    // These are the spare piece's cells in its own data, yet the piece still counts as misplaced,
    // because spare ones have no place in the solution.
    region.place(2, {{0, 0}, {1, 0}});
    ASSERT_TRUE(region.ShowHint());
    EXPECT_EQ(region.hintPieces.back().id, 2);
    region.ClearCovers(2);
    // Piece 0 lies where its twin belongs, which is as good as its own place. So the next hint is
    // for piece 1 and points to the place that piece 0 left open.
    region.place(0, {{1, 0}, {1, 1}});
    ASSERT_TRUE(region.ShowHint());
    EXPECT_EQ(region.hintPieces.back().id, 1);
    EXPECT_EQ(region.hintPieces.back().cells, (Cells{{0, 0}, {0, 1}}));
    // Piece 0 lies well, 1 and 2 have their hints, and the spare one never gets any.
    EXPECT_FALSE(region.ShowHint());
}

TEST(HpRules, ASavedPlacementThatLeavesTheBoardIsDropped) {
    // The first entry is fine, but the second would cover 3,1, which is no slot. The whole
    // placement goes, not just that piece.
    const auto saved =
        engine::Json::parse(R"({"piecesPrefs":[{"id":0,"boardPosition":"0,0"},{"id":1,"boardPosition":"3,0"}]})");
    EXPECT_TRUE(TileRegion(twins(), *saved).GetTileOnBoard().empty());
}

TEST(HpRules, EveryLevelIsWonByItsSolutionAndItsTrayHasRoom) {
    for (int world = 1; world <= Const::WORLDS; ++world)
        for (int level = 1; level <= Const::MAX_LEVEL; ++level) {
            SCOPED_TRACE(engine::concat(world, "/", level));
            TileRegion region(GameLevel::load(world, level).value());
            Cells tray;
            for (int id = 0; id < std::ssize(region.pieces); ++id) {
                const Piece& piece = region.pieces[id];
                std::ranges::copy(piece.trayCells(), std::back_inserter(tray));
                // Goes through CheckMatch rather than placing the cells directly, so a solution
                // that can't be laid in the order of the pieces shows up.
                if (!piece.isExtra) region.place(id, region.CheckMatch(id, GetLocalPosition(piece.center())));
            }
            EXPECT_TRUE(region.CheckGameComplete());
            // A set drops duplicates, so equal sizes mean that no two pieces share a cell in the
            // tray.
            EXPECT_EQ(std::set(tray.begin(), tray.end()).size(), tray.size());
            EXPECT_LE(boundsOf(tray).w * region.zoom() * Const::SCALED_TILE, traySize.x + 1);
        }
}

struct HpPlay : Tovani::test::PlayTest {
    // The world and level have to be in the record before the scene opens, as startRun reads them
    // there.
    void enter(int world, int level) {
        open("DuriZezovuHome");
        user().set("chosen_world", world);
        setCurrentLevel(user(), level);
        the<Shell>().leave(MAIN);
        player.wait(0.5);
    }
    void solve() {
        const MainController& board = the<MainController>();
        for (int id = 0; id < std::ssize(board.region().pieces); ++id) draw(board.object(), board.wayHome(id));
        ASSERT_TRUE(player.waitFor([&] { return player.sees("下一关"); }));
    }
};

TEST_F(HpPlay, ANewPhoneGoesOnWhereTheAccountIs) {
    control("account", *server::Json::parse(R"({"records": {"DuriZezovu": {"beginner_best_level": 6}}})"));
    open(HOME);
    answers();  // later than the panel
    ASSERT_TRUE(player.tap("开始"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == MAIN; }));
    EXPECT_EQ(user().number("current_level"), 7);
}

TEST_F(HpPlay, AnOlderLevelLowersNoBestAndAPassedOneComesBackSolved) {
    // Level 3 is passed before level 1, so the later and lower result must leave the best at 3 and
    // the unlocked level at 4.
    for (int level : {3, 1}) enter(2, level), solve();
    EXPECT_EQ(user().number("advanced_best_level"), 3);
    EXPECT_EQ(GetUnlockLevel(the<Shell>(), 2), 4);
    the<Shell>().replay();
    EXPECT_TRUE(the<MainController>().region().GetTileOnBoard().empty());
    // A new scene loads the placement saved on completion; replaying cleared only the board in
    // memory.
    enter(2, 3);
    EXPECT_TRUE(the<MainController>().region().CheckGameComplete());
}

TEST_F(HpPlay, ANewPhoneHasTheHintsThatTheServerKnows) {
    enter(1, 1);
    AddHint(the<Shell>(), -3);
    solve();
    the<Shell>().record().Register([](const GameUser*) {});
    player.wait(0.5);
    newPhone();
    open("DuriZezovuHome");
    player.wait(0.5);
    // 5 - 3 leaves 2, which the new phone can't have from its own settings.
    EXPECT_EQ(hintCount(the<Shell>()), 2);
}

TEST_F(HpPlay, OnlyAHintThatAppearsIsChargedAndNoneLeftOpensTheShop) {
    enter(1, 1);
    // Three taps bring a hint and are charged, 5 to 2; the fourth finds nothing new and leaves the
    // count at 2.
    for (const char* button : {"提示 5", "提示 4", "提示 3", "提示 2"}) ASSERT_TRUE(player.tap(button));
    EXPECT_EQ(hintCount(the<Shell>()), 2);
    AddHint(the<Shell>(), -2);
    ASSERT_TRUE(player.tap("提示 0"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("提示商店"); }));
}

}  // namespace Tovani::Game::Brain::HP

/*
 * Checks the rules of the mine without any screen. Most tests draw a small mine in letters, let
 * mine() turn it into a game, run it by frames with pass() or strike(), and compare cells, health
 * and score. Others check the level tables, or let the player of prospector.h dig through whole
 * levels. Time is only a number of calls to advance(), so the results don't depend on the speed of
 * the machine.
 */
#include <gtest/gtest.h>

#include <set>

#include "games/miner/miner/tests/prospector.h"

namespace Tovani::Game::Miner::test {
namespace {

using enum BlockType;

int noLuckyGems(int) { return 0; }

/// Rows from row 1 on, with floor below them. Small letters are rock, # is bronze, capitals are pick-ups.
GameControl mine(std::vector<std::string> rows, Index digger, int health = 100, Backpack bag = {}, int first = 1) {
    const std::map<char, int> types{{'.', -1}, {'b', 0}, {'g', 1},   {'r', 3},   {'y', 4},
                                    {'#', 6},  {'=', 7}, {'B', 100}, {'L', 105}, {'E', 203}};
    // Shorter drawings are filled up with floor to 21 rows; longer ones would be cut.
    rows.resize(21, "========");
    std::string text = first == 1 ? "0#-1,-1,-1,-1,-1,-1,-1,-1" : "";
    for (int y = first; const std::string& row : rows) {
        // Writes the text form of a saved game: "r......." as row 1 becomes
        // "1#3,-1,-1,-1,-1,-1,-1,-1,". A letter that isn't in the table throws.
        text += "\n" + std::to_string(y++) + "#";
        for (char cell : row) text += std::to_string(types.at(cell)) + ",";
    }
    GameControl game(1, noLuckyGems);
    game.StartContinueGame({text, digger, 1, health}, bag);
    return game;
}

void pass(GameControl& game, float seconds) {
    for (int i = 0; i < frames(seconds); ++i) game.advance();
}

// The pause before lets the digger come to stand, the one after lets the blow land.
void strike(GameControl& game, SwordToward toward) {
    pass(game, 0.2f);
    game.attack(toward);
    pass(game, 0.2f);
}

// In the first case the upper red falls two rows and stops beside the other red, though the cell
// below is free. In the third a pair falls only one row, because bronze stops its right half.
TEST(MinerRules, LooseRockFallsAsFarAsItsColourAndItsGroupAllow) {
    const struct {
        std::vector<std::string> before, after;
    } cases[]{
        {{"r.......", "........", ".r......", ".#......"}, {"........", "........", "rr......", ".#......"}},
        {{"r.......", "g.......", "B.......", "........"}, {"........", "r.......", "g.......", "B......."}},
        {{"rr......", "........", ".#......", ".g......"}, {"........", "rr......", ".#......", ".g......"}},
        {{".rr.....", "r.......", "#.......", "g......."}, {"........", "rrr.....", "#.......", "g......."}},
    };
    for (const auto& [before, after] : cases) {
        GameControl game = mine(before, {7, 4});
        game.maps.Falling();
        EXPECT_EQ(game.maps.getMapData(), mine(after, {7, 4}).maps.getMapData());
    }
}

TEST(MinerRules, FourThatMeetByAFallBreakWhenTheLastArrives) {
    GameControl game = mine({"r.......", "........", "rrr....."}, {7, 3});
    pass(game, 1.7f);  // booked at 0.5, trembling until 1.5
    EXPECT_EQ(game.maps.score, 0);
    pass(game, 0.15f);
    // A group earns the square of its size, here 4 * 4.
    EXPECT_EQ(game.maps.score, 16);
}

TEST(MinerRules, EveryBlowThatLandsCostsAndOnlyThoseThatBreakEarn) {
    GameControl game = mine({"bbb.#...", "b.by#..."}, {3, 1});
    strike(game, SwordToward::up);
    // Nothing is above the digger, so this blow costs nothing.
    EXPECT_EQ(game.player.health, 100);
    strike(game, SwordToward::left);
    // The five blue blocks hang together and break at one blow, for 5 * 5 points.
    EXPECT_EQ(game.maps.score, 25);
    for (int i = 0; i < 4; ++i) strike(game, SwordToward::right);
    EXPECT_EQ(game.player.AttackCount, 1);
    strike(game, SwordToward::right);
    EXPECT_EQ(game.maps.typeAt({4, 1}), empty);
    EXPECT_EQ(game.maps.typeAt({4, 2}), blockBronze);
    // Six blows landed, one to the left and five on the bronze, which leaves 94. Two of them broke
    // something, for 25 + 1 points. The bronze below stays, as bronze doesn't break in groups.
    EXPECT_EQ(std::tuple(game.player.health, game.player.AttackCount, game.maps.score), std::tuple(94, 2, 26));
}

TEST(MinerRules, FallingRockCostsTenOnceAndItsColumnGoesForNothing) {
    GameControl game = mine({"g.......", "r.......", "y.......", "........"}, {0, 4});
    pass(game, 4);
    // Three blocks stood above the digger, but only one hit is charged.
    EXPECT_EQ(game.player.health, 90);
    EXPECT_EQ(game.maps.score, 0);
    EXPECT_TRUE(game.maps.getHitList({0, 4}).empty());
}

TEST(MinerRules, TheDiggerWalksClimbsOneAndHopsDown) {
    GameControl game = mine({".....g..", "..r..y.."}, {0, 2});
    // It climbs the single red block at column 2, comes down behind it, and is stopped at column
    // 5, where two blocks stand on each other.
    for (Index expected : {Index{1, 2}, {2, 1}, {3, 2}, {4, 2}, {4, 2}}) {
        pass(game, 0.2f);
        game.walk(PlayerDirection::right);
        pass(game, 1);
        EXPECT_EQ(game.player.getPlayerPosition(), expected);
    }
}

TEST(MinerRules, PickUpsAreFallenIntoAndLostToAFullBag) {
    // With an empty bag the energy gives 20 and the diamond is kept. With ten props held both are
    // lost, so health and count stay as they were.
    for (int held : {0, 10}) {
        GameControl game = mine({"........", "E.......", "B......."}, {0, 1}, 50, {{{diamondRed, held}}});
        pass(game, 2);
        EXPECT_EQ(game.player.health, held ? 50 : 70);
        EXPECT_EQ(game.backpack.QueryPropsCount(), held ? 10 : 1);
        EXPECT_EQ(game.ListPropsItems[0].propsType, held ? diamondRed : diamondBlue);
    }
}

TEST(MinerRules, AColourSmashTakesItsBlocksWhereverTheyHaveFallen) {
    GameControl game = mine({"g.......", "r.......", "........"}, {7, 3}, 100, {{{diamondRed, 1}}});
    game.UsePropsItem(diamondRed);
    pass(game, 4);
    // The red is taken after it has begun to fall, and the green comes down to the lowest free
    // row.
    EXPECT_EQ(game.maps.typeAt({0, 3}), blockGreen);
    EXPECT_EQ(game.maps.score, 1);
}

TEST(MinerRules, APointLiesInTheCellThatIsDrawnRoundIt) {
    GameControl game(1, noLuckyGems);
    // A deeper level is set directly, to show that getPos() and getTap() reckon with the level in
    // the same way.
    game.maps.LEVEL = 3;
    for (float off : {-0.3f, 0.3f})
        EXPECT_EQ(game.maps.getTap(game.maps.getPos({0, 7}) + engine::Vec2{off, off}), (Index{0, 7}));
}

TEST(MinerRules, NothingIsSavedBetweenTwoLevels) {
    // Rows 80 to 90 are empty with floor below, so the digger drops from row 89 to the last row
    // above the floor.
    GameControl game = mine(std::vector<std::string>(11, "........"), {3, 89}, 50, {}, 80);
    game.maps.score = 4000;
    pass(game, 3);
    EXPECT_EQ(game.player.health, 52);
    game.attack(SwordToward::down);
    while (game.maps.LEVEL == 1) game.advance();
    for (int frame = 0; game.player.posY < 2; ++frame) {
        // From the break of the floor until row 2 of the next level there must be no save at all.
        ASSERT_FALSE(game.save());
        // Keeps a digger that is stuck from looping forever.
        ASSERT_LT(frame, 900);
        if (frame > 30) game.attack(SwordToward::down);
        game.advance();
    }
    EXPECT_EQ(game.save()->level, 2);
    EXPECT_TRUE(game.save()->level_data.starts_with("\n0#"));
}

TEST(MinerRules, BrokenRowsOfASaveAreDrawnAnew) {
    GameControl game(1, noLuckyGems);
    game.StartContinueGame(
        {"\n1#2,5,-1,4,6,100,-1,7\n2#7,7,7,7,7,7,7\n400#1,1,1,1,1,1,1,1\n3#x\nnonsense", {9, -4}, 0, 30}, {});
    // The unusable values 2 and 5 come back as 0, while the rest of row 1 is kept. Row 2 has seven
    // cells where eight are needed and is made anew.
    EXPECT_TRUE(game.maps.getMapData().starts_with("\n1#0,0,-1,4,6,100,-1,7,\n2#"));
    EXPECT_TRUE(game.maps.at({0, 2}) && game.maps.typeAt({0, 2}) != blockGround);
    // The digger's cell and the level of this save are out of range too; the game still has to run
    // on.
    pass(game, 2);
}

TEST(MinerRules, DeeperLevelsHaveMoreBronzeAndFewerDiamonds) {
    const struct {
        int level, fewest, most, leastBronze, mostBronze;
    } cases[]{{1, 36, 49, 2, 8}, {5, 6, 11, 5, 9}, {6, 5, 9, 6, 11}, {29, 2, 3, 21, 21}, {30, 1, 1, 21, 21}};
    // The fixed seed makes the 300 draws the same on each run, which is why the extremes can be
    // compared exactly.
    engine::Random random(3);
    for (const auto& each : cases) {
        // Sets are sorted, so the first and last elements are the smallest and largest counts
        // drawn.
        std::set<int> diamonds, bronze;
        for (int i = 0; i < 300; ++i) {
            const auto recipe = LevelData::GetDefaultLevelData(each.level, random);
            diamonds.insert(recipe.diamond);
            bronze.insert(int(std::ranges::count(recipe.listLevelData, blockBronze)));
        }
        EXPECT_EQ(std::tuple(*diamonds.begin(), *diamonds.rbegin(), *bronze.begin(), *bronze.rbegin()),
                  std::tuple(each.fewest, each.most, each.leastBronze, each.mostBronze));
    }
}

TEST(MinerRules, RevivePricesAndLuckyGemCeilingsRiseWithTheLevel) {
    // Level 6 has a stored price of 2, which is raised to 6, and level 7 one of 500, which is cut
    // to 128. Without an entry it is the square of the level up to 128: 9 for level 3, 121 for
    // level 11.
    LevelData::dicLevelDataCache = {{6, {.price = 2}}, {7, {.price = 500}}};
    for (auto [level, price, gems] : {std::tuple{3, 9, 8},
                                      {6, 6, 64},
                                      {7, 128, 64},
                                      {10, 100, 64},
                                      {11, 121, 128},
                                      {50, 128, 1024},
                                      {99, 128, 2048}})
        EXPECT_EQ(std::pair(LevelData::GetLevelLifePrice(level), LevelData::GetLevelMaxLuckyGems(level)),
                  std::pair(price, gems));
    // The cache is shared by the whole program, so these prices would otherwise reach later tests.
    LevelData::dicLevelDataCache.clear();
}

TEST(MinerRules, ThreeLevelsCanBeDugWithWhatIsFoundInThem) {
    GameControl game(6, noLuckyGems);
    game.StartNewGame({});
    // Gives up after 400 seconds of game time; reaching level 4 means that three levels were dug
    // through.
    for (int frame = 0; frame < frames(400) && game.maps.LEVEL < 4 && !game.player.died; ++frame) {
        if (standsReady(game)) perform(game, prospect(game));
        game.advance();
        game.takeEvents();
    }
    EXPECT_EQ(game.maps.LEVEL, 4);
}

}  // namespace
}  // namespace Tovani::Game::Miner::test

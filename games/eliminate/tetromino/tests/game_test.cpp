/*
 * Checks the tetromino rules in two ways. The TtRules tests call the grid, tray, scoring and water
 * directly, without a scene. The TtPlayTest tests open the real scene and act through touches,
 * taps and keys, then read the field, the shell or the gem balance. Their drags rely on the same
 * geometry helpers of TetrominoManager that the game uses for its own layout.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/input/input.h"
#include "games/eliminate/tetromino/grid.h"
#include "games/eliminate/tetromino/tetromino_manager.h"
#include "games/eliminate/tetromino/water.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Eliminate::TT;
using engine::Vec2;
using Tovani::Game::Index;

namespace {

constexpr TetrominoBlock block{TetrominoBlockType::Blue};

// The default gap of -1 matches no column, so the row comes out full.
void fillRow(Grid& grid, int y, int gapAt = -1) {
    for (int x = 0; x < Grid::side; ++x)
        if (x != gapAt) grid.at({x, y}) = block;
}

}  // namespace

// The second full row is reported as 4, not 5, because removing row 2 has already lowered it by
// one. Removing the rows in the order given therefore works without correcting indices. Of the
// single blocks, the one at y 0 stays, the one at y 4 falls one row to 3, and the one at y 9 falls
// two to 7.
TEST(TtRules, FullRowsGoAndThoseAboveComeDown) {
    Grid grid;
    fillRow(grid, 2);
    fillRow(grid, 5);
    grid.at({1, 0}) = grid.at({3, 4}) = grid.at({7, 9}) = block;
    EXPECT_EQ(grid.fullRows(), (std::vector<int>{2, 4}));
    for (int row : grid.fullRows()) grid.removeRow(row);
    for (int y = 0; y < Grid::side; ++y)
        for (int x = 0; x < Grid::side; ++x) {
            Index at{x, y};
            bool filled = at == Index{1, 0} || at == Index{3, 3} || at == Index{7, 7};
            EXPECT_EQ(grid.at(at).has_value(), filled) << x << ", " << y;
        }
}

TEST(TtRules, RowsAreWorthMoreTogether) {
    // The points are five times the square of the rows, so four rows at once give 80 where four
    // single ones give 20. The zero only pads the index.
    const int points[] = {0, 5, 20, 45, 80};
    for (int rows = 1; rows <= 4; ++rows) EXPECT_EQ(pointsFor(rows), points[rows]);
}

TEST(TtRules, HintsShowTheLowestThenLeftmostPlaceAndNoneMeansTheEnd) {
    const TetrominoBlockDrag square{0, TetrominoType::O, block.blockType,
                                    TetrominoData::tetrominoMap(TetrominoType::O)[0]};
    Grid grid;
    EXPECT_EQ(grid.getSpaces({square}), (std::vector<Index>{{0, 0}, {0, 1}, {1, 0}, {1, 1}}));
    // Even rows are open at column 5 and odd rows at column 4, so no two neighbouring rows leave a
    // 2 by 2 hole. Opening {4, 8} and {5, 9} then makes exactly one, with its lowest left cell at
    // {4, 8}.
    for (int y = 0; y < Grid::side; ++y) fillRow(grid, y, y % 2 ? 4 : 5);
    EXPECT_TRUE(grid.getSpaces({square}).empty());
    grid.at({4, 8}).reset();
    grid.at({5, 9}).reset();
    EXPECT_EQ(grid.getSpaces({square}).front(), (Index{4, 8}));
}

TEST(TtRules, OfferedPiecesNeverShareAType) {
    engine::Random random(4);
    Tray tray(random);
    tray.fill();
    for (int i = 0; i < 300; ++i) {
        int slot = random.range(0, Tray::slots);
        auto old = tray.at(slot).tetrominoType;
        tray.replace(slot);
        // The new piece must differ from the one it replaces as well as from the three others, so
        // a replacement always changes something.
        EXPECT_NE(tray.at(slot).tetrominoType, old);
        std::set<TetrominoType> types;
        for (auto& piece : tray.all()) types.insert(piece.tetrominoType);
        ASSERT_EQ(types.size(), 4u);
    }
}

TEST(TtRules, ANewPieceIsHintedInThePlaceOfTheOneReplacedBefore) {
    engine::Random random(4);
    Tray tray(random);
    tray.fill();
    for (int slot : {1, 3, 0}) tray.replace(slot);
    std::vector<int> order;
    for (auto& piece : tray.all()) order.push_back(piece.index);
    // The order of all() is not the order of the slots, so code that walks it must use piece.index
    // to find a piece's slot.
    EXPECT_EQ(order, (std::vector{3, 2, 0, 1}));
}

// Each row gives a water level with the status expected without and with a snorkel. The two part
// at -7.9, which is deadly without one and safe with it, and meet again at -1.9, which is deadly
// either way.
TEST(TtRules, TheCatStandsTheWaterUpToItsLevel) {
    struct {
        float level;
        WaterStatus bare, snorkel;
    } cases[]{
        {-14, WaterStatus::safety, WaterStatus::safety},    {-13, WaterStatus::danger, WaterStatus::danger},
        {-12.5f, WaterStatus::danger, WaterStatus::danger}, {-10, WaterStatus::breathhold, WaterStatus::breathhold},
        {-9, WaterStatus::stifle, WaterStatus::stifle},     {-7.9f, WaterStatus::death, WaterStatus::safety},
        {-1.9f, WaterStatus::death, WaterStatus::death}};
    for (auto& c : cases) {
        TetrominoWaterManager water;
        water.level = c.level;
        EXPECT_EQ(water.getWaterStatus(false), c.bare) << c.level;
        EXPECT_EQ(water.getWaterStatus(true), c.snorkel) << c.level;
    }
}

TEST(TtRules, TheDepthIsNeverBelowZero) {
    TetrominoWaterManager water;
    water.waterDescend(4);
    water.flow(1);
    EXPECT_EQ(water.metres(), 0);
}

class TtPlayTest : public Tovani::test::PlayTest {
protected:
    Vec2 onScreen(Vec2 local) { return player.at(the<TetrominoManager>(), local); }
    /// Drags a piece so that its anchor lands on the cell.
    void put(const TetrominoBlockDrag& piece, Index anchor) {
        // Works out the finger position that hover will turn back into the wanted anchor: the
        // middle of the piece's columns, half a cell under its lowest row, and lower still by the
        // clearance at which a piece is carried. For a square with columns 0 and 1 and lowest row
        // 0, anchor {3, 3} gives x 3.5 and y 2.5 minus the clearance.
        auto [left, right] = std::ranges::minmax(piece.listTetromino, {}, &Index::x);
        int low = std::ranges::min(piece.listTetromino, {}, &Index::y).y;
        Vec2 cell{static_cast<float>(anchor.x) + static_cast<float>(left.x + right.x) / 2,
                  static_cast<float>(anchor.y + low) - 0.5f - TetrominoManager::clearance};
        player.drag({onScreen(TetrominoManager::slotMiddle(piece.index)), onScreen(TetrominoManager::placeOf(cell))},
                    0.05);
    }
};

TEST_F(TtPlayTest, OnlyADragOfTheFingerThatTookAPiecePlacesIt) {
    using engine::TouchEvent;
    open("TetrominoMain");
    ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
    // Counts filled cells over the whole board, with i % 10 as the column and i / 10 as the row.
    const auto blocks = [&] {
        int count = 0;
        for (int i = 0; i < 100; ++i) count += the<TetrominoManager>().cells().at({i % 10, i / 10}).has_value();
        return count;
    };
    // One frame runs after each event, so the game handles the touches one by one, in order.
    const auto touch = [&](auto phase, int finger, Vec2 local) {
        engine::Input::feed({phase, finger, the<TetrominoManager>().object().world() * local});
        player.frame();
    };
    const Vec2 upperHalf = TetrominoManager::slotMiddle(1) + Vec2{0, 60}, board = TetrominoManager::placeOf({4, 4});
    // Neither a tap nor a drag that ends a few pixels from its start may leave blocks on the
    // board.
    player.tapAt(onScreen(upperHalf));
    player.drag({onScreen(upperHalf), onScreen(upperHalf + Vec2{10, 15})}, 0.1);
    EXPECT_EQ(blocks(), 0);

    // Finger 0 takes a piece first, so the second finger's drag from slot 3 to the board must
    // place nothing. Finger 0 then finishes its own drag, and the four blocks are those of a
    // single piece.
    touch(TouchEvent::Down, 0, upperHalf);
    touch(TouchEvent::Down, 1, TetrominoManager::slotMiddle(3));
    touch(TouchEvent::Move, 1, board);
    touch(TouchEvent::Up, 1, board);
    EXPECT_EQ(blocks(), 0);
    touch(TouchEvent::Move, 0, board);
    touch(TouchEvent::Up, 0, board);
    EXPECT_EQ(blocks(), 4);
}

TEST_F(TtPlayTest, TheWaterWaitsForWhoShopsAndASnorkelOutlastsTheNextPiece) {
    open("TetrominoMain");
    auto& shell = the<Tovani::Game::Shell>();
    ASSERT_TRUE(player.waitFor([&] { return shell.playing(); }));
    const auto gems = Tovani::BaseUser::GetLuckyGems();
    ASSERT_TRUE(player.tap("通气管"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("价格 1.0 个幸运宝石"); }));
    // A reference, so the test both sets the water level and sees it change.
    float& level = the<Harbour>().water.level;
    // The level must hold still for two seconds while the panel is open. Once the prop is bought,
    // a rise above -7 shows that the water flows again.
    level = -7;
    player.wait(2);
    EXPECT_EQ(level, -7);
    ASSERT_TRUE(player.tap("使用"));
    ASSERT_TRUE(player.waitFor([&] { return level > -7; }));
    EXPECT_EQ(Tovani::BaseUser::GetLuckyGems(), gems - 1);
    player.wait(0.5);
    put(the<TetrominoManager>().offered().at(0), {3, 3});
    player.wait(2);
    EXPECT_TRUE(shell.playing());
    // This level is deadly even with a snorkel, so the run has to end now.
    level = -1.9f;
    EXPECT_TRUE(player.waitFor([&] { return !shell.playing(); }));
}

TEST_F(TtPlayTest, APropThatIsHeldWhileItsPanelGoesIsntBought) {
    open("TetrominoMain");
    player.wait(1);
    ASSERT_TRUE(player.tap("通气管"));
    player.wait(0.5);
    const auto texts = engine::visibleTexts();
    const auto use = std::ranges::find(texts, "使用", &engine::VisibleText::text);
    ASSERT_NE(use, texts.end());
    // The finger goes down on the use button, escape closes the panel, and only then is the finger
    // lifted. The release must not count as a purchase: the balance stays at 100 and play goes on.
    player.touch(player.at(*use->object, use->object->rect().centre()));
    player.frame();
    player.key("escape");
    player.lift();
    player.wait(0.5);
    answers();
    EXPECT_EQ(Tovani::BaseUser::GetLuckyGems(), 100);
    EXPECT_TRUE(the<Tovani::Game::Shell>().playing());
}

TEST_F(TtPlayTest, FromThePanelThroughARevivedRunToTheReportedResult) {
    // A fixed seed for the shared dice keeps the pieces, and so the course of the run, repeatable.
    engine::dice().seed(1);
    openAndStart("TetrominoHome");
    ASSERT_TRUE(player.waitFor([&] { return scene() == "TetrominoMain" && the<Tovani::Game::Shell>().playing(); }));
    auto& shell = the<Tovani::Game::Shell>();
    // Plays greedily until the score reaches the target, then turns the cost round to pick the
    // worst places and lose. The limit of 900 moves keeps a run that never ends from hanging the
    // test.
    auto play = [&](int target) {
        for (int i = 0; i < 900 && shell.playing(); ++i) {
            auto& field = the<TetrominoManager>();
            const TetrominoBlockDrag* best = nullptr;
            Index where{};
            int least = 1 << 20;
            for (auto& piece : field.offered().all())
                for (int y = -4; y < Grid::side; ++y)
                    for (int x = -4; x < Grid::side; ++x) {
                        if (!field.cells().checkIsHasSpace({x, y}, piece.listTetromino)) continue;
                        int cost = 0;  // low, and with nothing open below
                        for (Index cell : covered({x, y}, piece.listTetromino)) {
                            // A cell at height 2 with two open cells below it costs 6 + 16 = 22.
                            cost += 3 * cell.y;
                            for (int under = cell.y - 1; under >= 0 && !field.cells().at({cell.x, under}); --under)
                                cost += 8;
                        }
                        if (shell.user().score >= target) cost = -cost;  // high enough: pile up and lose
                        if (cost < least) least = cost, best = &piece, where = {x, y};
                    }
            if (best) put(*best, where);
            player.wait(0.1);
        }
        ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
    };
    play(10);
    int64_t score = shell.user().score;
    EXPECT_GE(score, 10);
    player.wait(1);
    EXPECT_EQ(sent("TetrominoGameOver")["body"]["score"].toInt(), score);

    ASSERT_TRUE(player.tap("5  复活"));
    ASSERT_TRUE(player.waitFor([&] { return shell.playing(); }));
    player.wait(3);
    ASSERT_TRUE(shell.playing());
    // The score carries over the revive, so the new target is set above the old score.
    play(static_cast<int>(score) + 5);
    EXPECT_GT(shell.user().score, score);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("剩 2 次"); }));
}

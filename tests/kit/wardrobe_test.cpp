/*
 * Buys and puts on items from a wardrobe of three, first by direct calls and then through the grid
 * and the row that a player touches. The wardrobe joins parts that can be swapped: a purse that
 * pays, a rule of ownership and a way to store the choice. Tests replace these parts and then
 * check what reached the settings.
 */
#include "engine/data/settings.h"
#include "engine/ui/canvas.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/wardrobe/views.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::test {

using engine::settings;

class WardrobeTest : public Tovani::test::PlayTest {
protected:
    WardrobeTest() {
        // The tests share one settings store, so what another bought or wore has to go first. The
        // 50 coins then pay for the cat but not for the owl.
        for (auto key : {"Cat", "Owl", "Worn", "Coins", "Worn0", "Worn1", "Worn2"}) settings().remove(key);
        settings().setInt("Coins", 50);
    }
    static const GameSpec& game(Name code) { return *std::ranges::find(catalogue(), code, &GameSpec::code); }

    Wardrobe wardrobe{.items = {{"狐", 0, "Fox", "fox"}, {"猫", 50, "Cat", "cat"}, {"鹰", 80, "Owl", "owl"}},
                      .purse = Purse::inSetting("Coins"),
                      .choice = Wardrobe::Choice::asIndex("Worn")};
    const look::Palette& palette = look::palette(Palette::melon);
};

TEST_F(WardrobeTest, APurchaseItsPriceAndTheChoiceAreOnTheDiskTogether) {
    const auto file = std::filesystem::temp_directory_path() / ("wardrobe-" + std::to_string(getpid())) / "settings";
    settings().open(file);
    GameRecord::of(game("LC")).user().set("gold_coins", 60);
    wardrobe.purse = Purse::inRecord(game("LC"), "gold_coins");
    wardrobe.ownership = Wardrobe::Ownership::asWord("Open");
    wardrobe.choice = Wardrobe::Choice::asItemKey("Worn");
    EXPECT_FALSE(wardrobe.buy(2));
    EXPECT_TRUE(wardrobe.buy(1));
    {
        // A second reader opens the file while the first is still open, so it finds only what
        // buying itself has written: 60 - 50 = 10 coins.
        engine::Settings disk;
        disk.open(file);
        EXPECT_EQ(disk.getText("Cat"), "Open");
        EXPECT_EQ(disk.getText("Worn"), "Cat");
        const auto record = engine::Json::parse(disk.getText(std::string(game("LC").dappid) + "User"));
        EXPECT_EQ(record.value_or(engine::Json())["gold_coins"].toInt(), 10);
    }
    settings().close();
    std::filesystem::remove_all(file.parent_path());
}

TEST_F(WardrobeTest, AStoredChoiceThatIsUnknownOrNotOwnedGivesTheFirstItem) {
    // -1 and 7 lie outside the three items; 2 is the owl, which is not owned.
    for (int stored : {-1, 2, 7}) {
        settings().setInt("Worn", stored);
        EXPECT_EQ(wardrobe.worn(), 0);
    }
    wardrobe.choice = Wardrobe::Choice::asFlags({"Worn0", "Worn1", "Worn2"});
    wardrobe.purse.pay = {};  // reached, not spent
    EXPECT_FALSE(wardrobe.wear(2));
    EXPECT_TRUE(wardrobe.wear(1));
    EXPECT_EQ(wardrobe.worn(), 1);
    // With nothing to pay, an item is owned while the balance reaches its price, so at 49 the cat
    // is lost again.
    settings().setInt("Coins", 49);
    EXPECT_EQ(wardrobe.worn(), 0);
}

TEST_F(WardrobeTest, GemsBuyNothingThatTheServerRefused) {
    wardrobe.items[1].price = 1;
    wardrobe.purse = Purse::luckyGems(game("CF"));
    fault("error");
    // True says only that the purchase has begun; the refusal comes later, with answers.
    ASSERT_TRUE(wardrobe.buy(1));
    answers();
    EXPECT_FALSE(wardrobe.owns(1));
    const auto before = wardrobe.purse.balance();
    ASSERT_TRUE(wardrobe.buy(1));
    answers();
    EXPECT_EQ(wardrobe.worn(), 1);
    EXPECT_EQ(wardrobe.purse.balance(), before - 1);
}

TEST_F(WardrobeTest, TheGridSellsOnceAndSaysWhatIsMissing) {
    std::vector<int> worn;
    openWardrobeGrid(engine::Canvas::onto(), palette, wardrobe, {.onWorn = [&](int item) { worn.push_back(item); }});
    player.wait(0.5);
    for (auto card : {"鹰", "猫", "猫", "狐"}) ASSERT_TRUE(player.tap(card));
    EXPECT_EQ(toasts, std::vector<std::string>{"还差 30"});
    // The first tap on the cat buys and wears it, the second only wears it, so the 50 coins are
    // spent once.
    EXPECT_EQ(worn, (std::vector{1, 1, 0}));
    EXPECT_EQ(settings().getInt("Coins"), 0);
}

TEST_F(WardrobeTest, TheRowSnapsToTheNextItemWhichIsBoughtAndThenChosen) {
    bool chosen = false;
    // Keeps buying and wearing apart, so that the row needs a second tap to put the item on.
    wardrobe.buyingWears = false;
    addWardrobeRow(palette, wardrobe, {.onChosen = [&] { chosen = true; }});
    player.frame();
    player.drag({{700, 900}, {560, 900}}, 0.1);
    player.wait(1);
    ASSERT_TRUE(player.sees("猫"));
    player.tapAt({540, 1520});
    EXPECT_TRUE(wardrobe.owns(1));
    EXPECT_EQ(wardrobe.worn(), 0);
    ASSERT_TRUE(player.tap("使用"));
    EXPECT_TRUE(chosen);
    EXPECT_EQ(wardrobe.worn(), 1);
    player.tapAt({960, 950});
    EXPECT_TRUE(player.waitFor([&] { return player.sees("鹰"); }));
}

}  // namespace Tovani::Game::test

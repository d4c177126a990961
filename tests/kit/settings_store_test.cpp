/*
 * Writes values through the settings store and reads them back both through it and from the raw
 * settings beneath, which shows what is really kept. The mode is static, so a test that changes it
 * has to put it back before the next one runs. The level store is checked on top, since its values
 * are read through the same store.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "platform/kit/development_only.h"
#include "platform/kit/level_store.h"

using Tovani::Game::CSettingsStore;

TEST(TemplateSettings, ValuesComeBackInEveryMode) {
    // The three bits of ways are the three switches: 5 turns on useRijndael and useHashKey and
    // leaves useXor off.
    for (int ways = 0; ways < 8; ++ways) {
        SCOPED_TRACE(ways);
        engine::settings().removeAll();
        CSettingsStore::mode = {.useRijndael = ways % 2 == 1, .useXor = ways / 2 % 2 == 1, .useHashKey = ways >= 4};
        CSettingsStore::setInt("coins", INT_MIN);
        CSettingsStore::setString("name", "果园 🍎");
        CSettingsStore::setArray<bool>("owned", {true, false, true});
        EXPECT_EQ(CSettingsStore::getInt("coins"), INT_MIN);
        EXPECT_EQ(CSettingsStore::getInt("never written", 7), 7);
        EXPECT_EQ(CSettingsStore::getString("name"), "果园 🍎");
        EXPECT_EQ(CSettingsStore::getArray<bool>("owned"), (std::vector{true, false, true}));
        EXPECT_EQ(engine::settings().getText("name") == "果园 🍎", ways == 0);
        EXPECT_EQ(engine::settings().has("coins"), ways < 4);
    }
    CSettingsStore::mode = {};
}

TEST(TemplateSettings, ValuesAreNotStoredInTheClearAndForeignOnesReadAsTheDefault) {
    CSettingsStore::setInt("coins", 250);
    EXPECT_EQ(CSettingsStore::getInt("coins", 10), 250);
    EXPECT_EQ(engine::settings().getText("coins").find("250"), std::string::npos);

    // Written past the store, so it lacks the store's own form and the default comes back.
    engine::settings().setText("music_enabled", "off");
    EXPECT_TRUE(CSettingsStore::getBool("music_enabled", true));
    EXPECT_EQ(CSettingsStore::getInt("never written", 10), 10);
}

TEST(TemplateSettings, ALevelStoreKeepsTheMostStarsAndTakesADevelopersValuesOnlyWhenGiven) {
    using namespace Tovani::Game;
    engine::settings().removeAll();
    const LevelStore levels{"UBB_"};
    for (int stars : {3, 2}) levels.setNumStar(5, stars);
    EXPECT_EQ(CSettingsStore::getInt("UBB_num_star_level_5"), 3);

    setenv("ORCHARD_SET_UNLOCK_LEVEL", "20", 1);
    DevelopmentOnly({}, levels);
    unsetenv("ORCHARD_SET_UNLOCK_LEVEL");
    EXPECT_EQ(CSettingsStore::getInt("UBB_unlocked_level"), 20);
    // Only the level was given in the environment, so no coins may be written.
    EXPECT_FALSE(CSettingsStore::hasKey("coins"));
}

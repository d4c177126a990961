#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "platform/kit/settings_store.h"

using Tovani::Game::CSettingsStore;

TEST(TemplateSettings, ValuesAreNotStoredInTheClearAndForeignOnesReadAsTheDefault) {
    CSettingsStore::setInt("coins", 250);
    EXPECT_EQ(CSettingsStore::getInt("coins", 10), 250);
    EXPECT_EQ(engine::settings().getText("coins").find("250"), std::string::npos);

    engine::settings().setText("music_enabled", "off");
    EXPECT_TRUE(CSettingsStore::getBool("music_enabled", true));
    EXPECT_EQ(CSettingsStore::getInt("never written", 10), 10);
}

/*
 * Plays the developers' scenes with simulated taps, without ORCHARD_DEBUG and with it, and checks
 * that a downloaded picture reaches its callback as base64 text. The fixture unsets the variable
 * in its destructor, so that a test which has set it doesn't pass it on to the next.
 */
#include "engine/assets/decode_bitmap.h"
#include "engine/data/encoding.h"
#include "platform/front/list_panel.h"
#include "platform/hub/developer/picture_as_text.h"
#include "tests/games/play_test.h"

namespace Tovani::test {

struct DevelopersAids : PlayTest {
    ~DevelopersAids() override { unsetenv("ORCHARD_DEBUG"); }
    void tap(std::string_view text) {
        ASSERT_TRUE(player.tap(text)) << text << "\n" << player.texts();
        player.wait(0.6);
    }
};

TEST_F(DevelopersAids, APlayerNeverMeetsThem) {
    open("MainHome");
    EXPECT_FALSE(player.sees("Test"));
    open("Test");
    player.frame();
    EXPECT_EQ(scene(), "Shop");
}

TEST_F(DevelopersAids, TheHomeLeadsToTheTestScenesAndARestingFingerOpensAnIsland) {
    setenv("ORCHARD_DEBUG", "1", 1);
    open("MainHome");
    tap("TestPinch");
    tap("TestDrag");
    EXPECT_EQ(scene(), "TestDrag");
    open("Test");
    tap("列表");
    EXPECT_TRUE(player.sees("Item0"));
    tap("全选");
    tap("删除");
    EXPECT_FALSE(player.sees("Item0"));

    open("Map");
    const engine::Vec2 island = player.at(*engine::stage().find("Eliminate"));
    // Both points are the same, so the finger rests for 2 seconds. The list must stand after 1.5,
    // while the finger is still down; after 3 it is lifted, and one escape must leave no list.
    player.startDrag({island, island}, 2);
    player.wait(1.5);
    EXPECT_TRUE(player.sees("共【12】个")) << player.texts();
    player.wait(1.5);
    player.key("escape");
    player.wait(0.6);
    EXPECT_FALSE(engine::stage().find<ListPanel>()) << "lifting the finger has opened it a second time";
}

TEST_F(DevelopersAids, APictureComesAsTheTextOfAJpegFile) {
    std::string file;
    Util::AsyncDownloadImage(baseAddress(Base::pictures) + "fox.png",
                             [&](const std::string& text) { file = engine::fromBase64(text).value_or(""); });
    answers();
    // FF D8 opens a JPEG file, so the ending of the picture's name doesn't decide what arrives.
    EXPECT_TRUE(file.starts_with("\xff\xd8"));
    EXPECT_TRUE(engine::decodeBitmap(file));
}

}  // namespace Tovani::test

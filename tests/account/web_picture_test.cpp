/*
 * Checks that a picture from the web arrives some frames after it was first asked for, and that a
 * failed download or a damaged file yields none.
 */
#include "platform/account/web_picture.h"

#include <thread>

#include "engine/assets/decode_bitmap.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

TEST_F(AppTest, APictureComesFromTheServersAndABrokenOneStaysEmpty) {
    // Asks anew each frame, as answers come in between the calls, and gives up after 200 tries.
    const auto load = [&](const std::string& address) {
        engine::Picture picture;
        for (int frame = 0; frame < 200 && !picture; frame++) {
            picture = webPicture(address, "!r_44");
            engine::http().deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        return picture;
    };
    // Has to come before the load of the same address, while the picture can't be there yet.
    EXPECT_FALSE(webPicture("avatar/3.png"));
    EXPECT_TRUE(load("avatar/3.png"));
    useLocalServer("http://127.0.0.1:1");
    EXPECT_FALSE(load("avatar/4.png"));
}

TEST(DecodeBitmap, RefusesBrokenFiles) {
    for (const std::string file : {"", "<html>", "\x89PNG\r\n\x1a\n broken", "\xff\xd8\xff\xe0 broken"})
        EXPECT_FALSE(engine::decodeBitmap(file)) << file;
}

}  // namespace Tovani::test

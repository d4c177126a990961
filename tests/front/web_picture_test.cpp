/*
 * Asks for server pictures frame by frame until they arrive, and feeds the decoder JPEGs that are
 * sound, too large, cut short or endless. A refused file gives an empty bitmap of width 0.
 */
#include "platform/front/web_picture.h"

#include <thread>

#include "engine/assets/encode_jpeg.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

TEST_F(AppTest, APictureComesFromTheServersAndABrokenOneStaysEmpty) {
    const auto load = [&](const std::string& address, int frames) {
        engine::Picture picture;
        for (int frame = 0; frame < frames && !picture; frame++) {
            // The same call starts the download and later hands over the picture, so it is
            // repeated, with deliver() passing on what has come in between.
            picture = webPicture(address, "!r_44");
            engine::http().deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        return picture;
    };
    EXPECT_FALSE(webPicture("avatar/3.png"));
    EXPECT_TRUE(load("avatar/3.png", 5000));
    // Nothing answers there, and the picture is a different one so that the avatar already loaded
    // cannot stand in for it.
    useLocalServer("http://127.0.0.1:1");
    EXPECT_FALSE(load("avatar/4.png", 200));
}

std::string redJpeg(int width, int height) {
    engine::Bitmap red;
    red.w = width, red.h = height;
    for (int i = 0; i < width * height; ++i) red.rgba.insert(red.rgba.end(), {250, 0, 0, 255});
    return engine::toJpeg(red);
}

TEST(DecodeBitmap, MakesPhotosSmallEnoughForTheScreen) {
    const std::string file = redJpeg(1500, 600);
    const engine::Bitmap photo = engine::decodeBitmap(file);
    // Both sides shrink to a quarter, which keeps the shape: 1500 by 600 becomes 375 by 150.
    EXPECT_EQ(photo.w, 375);
    EXPECT_EQ(photo.h, 150);
    // JPEG loses a little, so the red of 250 is only held to a range.
    EXPECT_GT(photo.rgba[0], 240);
    EXPECT_LT(photo.rgba[1], 10);
    EXPECT_EQ(photo.rgba[3], 255);
    EXPECT_EQ(engine::decodeBitmap(file.substr(0, 300)).w, 0);
}

TEST(DecodeBitmap, RefusesBrokenFilesAndHugePictures) {
    // The last file is sound and is refused for its size alone: 5 million pixels, against 0.9
    // million in the photo above.
    for (const std::string& file : {std::string(), std::string("<html>"), std::string("\x89PNG\r\n\x1a\n broken"),
                                    std::string("\xff\xd8\xff\xe0 broken"), redJpeg(2500, 2000)})
        EXPECT_FALSE(engine::decodeBitmap(file)) << file;
}

/// Each pass takes a few bytes, and as long as a whole picture.
TEST(DecodeBitmap, GivesUpAPictureWhosePassesNeverEnd) {
    for (const int passes : {10, 200}) {
        std::string file = redJpeg(16, 16);
        const std::size_t scan = file.find("\xff\xda");
        file[file.find("\xff\xc0") + 1] = '\xc2';  // it comes in passes
        // Fourteen bytes make the scan header for three components, and one zero byte follows as
        // its data.
        std::string pass = file.substr(scan, 14) + '\0';
        // A progressive scan that starts at coefficient 0 must also end there.
        pass[12] = 0;  // of the mean colours alone
        file.resize(scan);
        for (int i = 0; i < passes; ++i) file += pass;
        // The 190 further passes add only 2850 bytes, so the file's length would not give it away.
        EXPECT_EQ(bool(engine::decodeBitmap(file + "\xff\xd9")), passes == 10);
    }
}

}  // namespace Tovani::test

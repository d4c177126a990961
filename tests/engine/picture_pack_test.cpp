/*
 * Opens the baked picture pack in the asset folder and checks how pictures are chosen by size,
 * decoded and refused when they can't be had. A pack is opened from a path, and each load names a
 * picture and the pixel size wanted; failure shows as an empty bitmap instead of an exception. The
 * last test leaves the pack and looks up text assets by name. The tests read real baked assets, so
 * a changed asset can break an expectation.
 */
#include "engine/assets/picture_pack.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/assets.h"

namespace engine {
namespace {

PicturePack bakedPack() { return PicturePack::open((assetFolder() / "pictures.pack").string()); }

TEST(PicturePack, GivesTheSmallestLevelThatIsLargeEnough) {
    const PicturePack pack = bakedPack();
    const struct {
        const char* name;
        // The level given is the smallest whose longer side reaches the wanted size: 129 is more
        // than 128, so fox comes at 256. A wish beyond the largest level, such as 2000, gets that
        // largest one, 512.
        int wanted, longest;
    } cases[] = {{"fox", 100, 128}, {"fox", 128, 128},      {"fox", 129, 256},       {"fox", 2000, 512},
                 {"fox", 1, 32},    {"ui/pause", 512, 256}, {"fruit-melon", 64, 64}, {"chest", 512, 512}};
    for (const auto& c : cases) {
        const Bitmap bitmap = pack.load(c.name, c.wanted);
        EXPECT_EQ(std::max(bitmap.w, bitmap.h), c.longest) << c.name << ' ' << c.wanted;
        EXPECT_EQ(bitmap.rgba.size(), size_t(bitmap.w) * size_t(bitmap.h) * 4);
    }
}

TEST(PicturePack, EveryPictureDecodesToVisiblePremultipliedPixels) {
    const PicturePack pack = bakedPack();
    ASSERT_GT(pack.names().size(), 400u);
    for (const std::string& name : pack.names()) {
        const Bitmap bitmap = pack.load(name, 64);
        size_t visible = 0;
        bool premultiplied = true, white = true;
        for (size_t i = 0; i < bitmap.rgba.size(); i += 4) {
            const uint8_t* p = &bitmap.rgba[i];
            visible += p[3] > 128;
            premultiplied &= p[0] <= p[3] && p[1] <= p[3] && p[2] <= p[3];
            // With premultiplied alpha, white has its colour bytes equal to its alpha, so a half
            // clear white pixel reads 128, 128, 128, 128.
            white &= p[0] == p[3] && p[1] == p[3] && p[2] == p[3];
        }
        EXPECT_GT(visible, 100u) << name;
        EXPECT_TRUE(premultiplied) << name;
        EXPECT_TRUE(white || !name.starts_with("ui/")) << name;
    }
}

TEST(PicturePack, MissingAndDamagedFilesGiveNoPictures) {
    EXPECT_EQ(bakedPack().find("no such picture"), nullptr);
    EXPECT_FALSE(bakedPack().load("no such picture", 64));
    EXPECT_FALSE(PicturePack::open("/nowhere/pictures.pack").load("fox", 64));

    // The process id in the name keeps test runs at the same time from cutting each other's file.
    const auto cut = std::filesystem::temp_directory_path() / ("cut_" + std::to_string(getpid()) + ".pack");
    std::ifstream whole(assetFolder() / "pictures.pack", std::ios::binary);
    std::string start(100'000, '\0');
    whole.read(start.data(), std::streamsize(start.size()));
    // The unnamed stream is closed at the end of this statement, so the 100,000 bytes are on disk
    // before the pack is opened.
    std::ofstream(cut, std::ios::binary) << start;
    EXPECT_FALSE(PicturePack::open(cut.string()).load("fox", 64));
    std::filesystem::remove(cut);
}

TEST(TextAssets, AreFoundWithoutCaseAndExtension) {
    EXPECT_EQ(readTextAsset("ICONS"), readTextAsset("icons.txt"));
    EXPECT_TRUE(readTextAsset("Art/Chest").value().starts_with("<svg"));
    EXPECT_FALSE(readTextAsset("art"));
    EXPECT_FALSE(readTextAsset("../CMakeLists.txt"));
    // A folder is counted by its full name: the beginning "Ar" finds nothing, and "art" alone is
    // no text.
    EXPECT_GE(countTextAssets("Art"), 3);
    EXPECT_EQ(countTextAssets("Ar"), 0);
}

}  // namespace
}  // namespace engine

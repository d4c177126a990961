/*
 * Checks the formats in which data is kept: files written whole, XML that is edited in place, and
 * JSON with broken emoji. Each test writes or parses a small text and reads the result back. The
 * file test changes settings of the whole process, such as the size limit, the owner and the log
 * hook, and restores them before it ends.
 */
#include <gtest/gtest.h>

#include <csignal>
#include <fstream>
#include <utility>

#include <sys/resource.h>

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/data/xml.h"

using namespace engine;

TEST(Files, AreWrittenWholeOrNotAtAllAndStayInTheirFolder) {
    char name[] = "/tmp/files-XXXXXX";
    const std::filesystem::path outside = mkdtemp(name);
    const auto owner = std::exchange(files::owner, nullptr);  // of whom an earlier test has signed in
    setLogHook([](LogLevel, std::string_view) {});
    std::filesystem::create_directory(outside / "data");
    // Nothing in the test removes this leftover, so the folder can be empty at the end only if the
    // files code has cleared it away.
    std::ofstream(outside / "data/app.apk.5f.part") << "what had come when the app was killed";
    for (const std::filesystem::path& folder : {std::filesystem::path(), outside / "data"}) {
        files::useFolder(folder);
        EXPECT_FALSE(files::read("gun.data"));
        // The given length of 3 keeps the null byte in the middle. The leading slash names the
        // same file as without it, while ".." is refused.
        EXPECT_TRUE(files::write("/gun.data", std::string("a\0b", 3)));
        EXPECT_EQ(files::read("gun.data"), std::string("a\0b", 3));
        EXPECT_FALSE(files::write("../gun.data", "x"));
    }

    rlimit usual;
    getrlimit(RLIMIT_FSIZE, &usual);
    // With room for 100 bytes, a write of 200 fails partway. The old three bytes must still be
    // there afterwards.
    const rlimit nearlyFull{100, usual.rlim_max};
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &nearlyFull);
    const bool written = files::write("gun.data", std::string(200, 'x'));
    setrlimit(RLIMIT_FSIZE, &usual);
    EXPECT_FALSE(written);
    EXPECT_EQ(files::read("gun.data"), std::string("a\0b", 3));

    files::remove("gun.data");
    EXPECT_TRUE(std::filesystem::is_empty(outside / "data"));
    files::useFolder({});
    files::owner = owner;
    setLogHook({});
    std::filesystem::remove_all(outside);
}

TEST(Xml, IsEditedInPlaceAndKeepsItsFloats) {
    auto document = xml::parse("<Game><Cell r='0'/><Name>果 &amp; 园</Name></Game>");
    ASSERT_TRUE(document);
    // The cell is a handle into the document, so changes made through it show up in the text. A
    // whole number is written as 1.0 and stays recognisable as a float.
    auto cell = document->child("Game").child("Cell");
    cell.attribute("r") = xml::number(0.1f).c_str();
    cell.append_attribute("g") = xml::number(1).c_str();
    EXPECT_EQ(xml::toText(*document), "<Game>\n  <Cell r=\"0.1\" g=\"1.0\" />\n  <Name>果 &amp; 园</Name>\n</Game>");
    EXPECT_FALSE(xml::parse("<Game><Cell></Game>"));
    EXPECT_FALSE(xml::parse(""));
}

TEST(Json, HalfAnEmojiSpoilsOnlyItself) {
    // A lone half becomes U+FFFD. In the third case the first half has no partner, but the second
    // and third still make an emoji. In the last the backslash itself is escaped, so it is plain
    // text.
    for (auto [sent, read] : {std::pair(R"("a\ud83d")", "a\uFFFD"),
                              {R"("a\udc00")", "a\uFFFD"},
                              {R"("\ud83d\ud83d\ude00")", "\uFFFD\U0001F600"},
                              {R"("\\ud83d")", "\\ud83d"}}) {
        const auto json = Json::parse(sent);
        ASSERT_TRUE(json) << sent;
        // Goes through toText() and back, so that writing is checked as well as reading.
        EXPECT_EQ(Json::parse(json->toText()).value_or(Json()).text(), read);
    }
}

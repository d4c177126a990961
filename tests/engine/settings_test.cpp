/*
 * Checks that the settings store keeps its values through kills, damaged files, full disks and
 * read-only folders. A test writes through one store, harms the file or the process behind it,
 * then opens the same path again and reads. Values wait in the store until save() or close()
 * brings them to the disk, and a journal beside the file, ending in "-wal", may hold the newest
 * ones. Where a process must die or lose its rights, the test forks and leaves the child through
 * _exit, so that the child doesn't run the rest of the tests.
 */
#include <gtest/gtest.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/log.h"
#include "engine/data/settings.h"

using namespace engine;

namespace {

class SettingsTest : public testing::Test {
protected:
    SettingsTest() {
        // mkdtemp writes the final name over the X's, so this has to be an array that can be
        // changed.
        char name[] = "/tmp/settings-XXXXXX";
        folder = mkdtemp(name);
        // The folder "new" doesn't exist yet, so open() has to make it.
        file = folder / "new" / "settings.db";
    }
    ~SettingsTest() override { std::filesystem::remove_all(folder); }

    std::filesystem::path folder, file;
};

}  // namespace

TEST_F(SettingsTest, KeepsEachTypeUnderAKey) {
    Settings store;
    store.open(file);
    store.setInt("gem", 7);
    // The literal ends at its null character, so only the first sign is stored. The number under
    // the same key stays, and asking for a type that a key doesn't hold gives the default.
    store.setText("gem", "七\0!");
    store.setFloat("size", 0.1f);
    store.setInt("gone", 1);
    store.save();
    // Removed after the last save: close() has to write this down as well.
    store.remove("gone");
    store.close();
    EXPECT_EQ(store.getInt("gem", 3), 3);

    store.open(file);
    EXPECT_EQ(store.getInt("gem"), 7);
    EXPECT_EQ(store.getText("gem"), "七");
    EXPECT_EQ(store.getFloat("gem", 2.5f), 2.5f);
    EXPECT_EQ(store.getFloat("size"), 0.1f);
    EXPECT_EQ(store.getInt("size", 4), 4);
    EXPECT_FALSE(store.has("gone"));
}

// Two values that are always saved together are read together, whenever the writer dies.
TEST_F(SettingsTest, SurvivesBeingKilled) {
    int last = 0;
    for (int round = 0; round < 10; ++round) {
        int saved[2];
        ASSERT_EQ(pipe(saved), 0);
        const pid_t writer = fork();
        if (writer == 0) {
            Settings store;
            store.open(file);
            // Each round goes on from the number that the killed writer before it left.
            for (int value = store.getInt("a") + 1;; ++value) {
                store.setInt("a", value);
                // The spaces make each save long enough to be caught halfway. atoi stops at the
                // first of them, so the number still compares.
                store.setText("b", std::to_string(value) + std::string(5000, ' '));
                store.save();
                if (write(saved[1], "!", 1) != 1) _exit(1);
            }
        }
        char first = 0;
        // Waits until the child has finished at least one save. Without this an early kill could
        // leave the number at its old value, and the check against last would fail.
        EXPECT_EQ(read(saved[0], &first, 1), 1);
        // The rounds wait between 0 and 6.3 ms, so that the kill falls on different moments of a
        // save.
        usleep(round * 700);
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        close(saved[0]);
        close(saved[1]);

        Settings store;
        store.open(file);
        EXPECT_GT(store.getInt("a"), last);
        last = store.getInt("a");
        EXPECT_EQ(std::atoi(store.getText("b").c_str()), last);
    }
}

// Whichever page is broken, the rest is kept, and what is kept twice always.
TEST_F(SettingsTest, ADamagedFileIsSetAsideAndWhatItStillHoldsIsKept) {
    constexpr int values = 200, pageSize = 4096;
    const auto key = [](int number) { return "record" + std::to_string(number); };
    Settings store;
    store.keepTwice("name");
    int pages = 1, kept = 0;
    // One round for each page of the file. The count starts at 1 and becomes the real one in the
    // first round, once a filled file can be measured.
    for (int broken = 0; broken < pages; ++broken) {
        std::filesystem::remove_all(file.parent_path());
        store.open(file);
        for (int i = 0; i < values; ++i) store.setText(key(i), std::string(500, 'x'));
        store.setText("name", "小明");
        store.close();
        pages = static_cast<int>(std::filesystem::file_size(file)) / pageSize;
        std::fstream(file, std::ios::in | std::ios::out | std::ios::binary)
            .seekp(broken * pageSize)
            .write(std::string(pageSize, '?').data(), pageSize);

        int messages = 0;
        // Setting a damaged file aside is reported exactly once, however many records are lost.
        setLogHook([&](LogLevel, std::string_view) { ++messages; });
        store.open(file);
        store.close();
        setLogHook({});
        EXPECT_EQ(messages, 1) << broken;
        EXPECT_TRUE(std::filesystem::exists(file.string() + ".broken"));

        store.open(file);
        EXPECT_EQ(store.getText("name"), "小明") << broken;
        int found = 0;
        for (int i = 0; i < values; ++i) found += store.has(key(i));
        // Counts the rounds in which more than 100 of the 200 records came through.
        kept += found > values / 2;
    }
    EXPECT_GE(kept, pages - 2);  // all but the first page and the one that leads to the others

    const auto setAll = [&](const std::string& value) {
        for (int i = 0; i < values; ++i) store.setText(key(i), value + std::string(500, 'x'));
        store.save();
    };
    // The old values now lie in a journal under the name of the set-aside file. The rescue below
    // must not mix them in, which is why it counts the records that begin with "new".
    setAll("old");
    std::filesystem::rename(file.string() + "-wal", file.string() + ".broken-wal");  // as left by an earlier damage
    store.close();
    std::filesystem::remove(file);
    store.open(file);
    setAll("new");
    store.close();
    // The last tenth of the file is gone, as after a copy that was broken off.
    std::filesystem::resize_file(file, std::filesystem::file_size(file) * 9 / 10);
    store.open(file);
    int left = 0;
    for (int i = 0; i < values; ++i) left += store.getText(key(i)).starts_with("new");
    EXPECT_GT(left, values / 2) << "a file that was cut off";

    store.close();
    std::filesystem::resize_file(file, 0);
    store.open(file);
    EXPECT_EQ(store.getText("name"), "小明") << "an emptied file";

    store.setText("name", "sp?ilt");  // as a page may hold it that is broken without a trace
    // The damaged text reads as a valid value, so the store can't notice it by itself. The caller
    // asks for the second copy.
    store.takeSecond("name");
    EXPECT_EQ(store.getText("name"), "小明");

    // The second copy has to go too, or the next open() would bring the name back.
    store.removeAll();
    store.close();
    store.open(file);
    EXPECT_FALSE(store.has("name")) << "what the player deleted";
}

TEST_F(SettingsTest, TheJournalStaysShortAndNobodyElseReadsIt) {
    using std::filesystem::perms;
    Settings store;
    store.open(file);
    // 1500 saves of some 5000 bytes are about 7.5 MB. The journal stays under 1.2 MB only if it is
    // used again from its beginning while the store is open.
    for (int i = 0; i < 1500; ++i) store.setText("record", std::to_string(i) + std::string(5000, ' ')), store.save();
    EXPECT_LT(std::filesystem::file_size(file.string() + "-wal"), 1'200'000u);
    EXPECT_EQ(std::filesystem::status(file.parent_path()).permissions(), perms::owner_all);
    for (auto& each : std::filesystem::directory_iterator(file.parent_path()))
        EXPECT_EQ(each.status().permissions(), perms::owner_read | perms::owner_write) << each;
}

TEST_F(SettingsTest, OnAFullDiskItIsReadAndSavedOnceThereIsRoom) {
    for (bool killed : {false, true}) {  // which leaves the value in the journal
        const pid_t writer = fork();
        if (writer == 0) {
            Settings store;
            store.open(file);
            store.setInt("gem", 7 + killed);
            // Leaving after save() without close() is like being killed.
            killed ? store.save() : store.close();
            _exit(0);
        }
        waitpid(writer, nullptr, 0);

        rlimit usual;
        getrlimit(RLIMIT_FSIZE, &usual);
        // Only the soft limit falls to 0. The hard one stays, so that the process may raise the
        // limit again afterwards.
        const rlimit full{0, usual.rlim_max};
        // Writing past the limit sends this signal, which would end the process. When it is
        // ignored, the write fails with an error, as on a full disk.
        std::signal(SIGXFSZ, SIG_IGN);
        setLogHook([](LogLevel, std::string_view) {});
        setrlimit(RLIMIT_FSIZE, &full);
        Settings store;
        store.open(file);
        store.setInt("coin", 2 + killed);
        store.save();
        setrlimit(RLIMIT_FSIZE, &usual);
        setLogHook({});
        EXPECT_EQ(store.getInt("gem"), 7 + killed);
        EXPECT_FALSE(store.isSaved());

        // Now there is room, and close() must save the coin that the failed save kept in memory.
        store.close();
        store.open(file);
        EXPECT_EQ(store.getInt("gem"), 7 + killed);
        EXPECT_EQ(store.getInt("coin"), 2 + killed);
    }
}

TEST_F(SettingsTest, InAReadOnlyFolderItIsRead) {
    namespace fs = std::filesystem;
    Settings written;
    written.open(file);
    written.setInt("gem", 7);
    written.close();
    const pid_t reader = fork();
    if (reader == 0) {
        for (const fs::path& each : {file, file.parent_path(), folder}) fs::permissions(each, fs::perms(0555));
        if (geteuid() == 0 && setuid(65534) != 0) _exit(1);  // root may write anywhere
        Settings store;
        store.open(file);
        // The value travels back as the exit status, which is why it is a small number.
        _exit(store.getInt("gem"));
    }
    int status = 0;
    waitpid(reader, &status, 0);
    // Gives the rights back from the outside in, so that the destructor can delete the folder.
    for (const fs::path& each : {folder, file.parent_path()}) fs::permissions(each, fs::perms::owner_all);
    EXPECT_EQ(WEXITSTATUS(status), 7);
}

TEST_F(SettingsTest, AStoreThatLoadsButTakesNoSaveIsWrittenAnew) {
    Settings store;
    store.open(file);
    store.setInt("gem", 7);
    store.close();
    // The list of free pages, which only a writer looks at, begins beyond the file's end.
    std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(32).write("\0\0\7\7\0\0\7\7", 8);
    store.open(file);
    // Too long for the pages at hand, so that saving must turn to the broken list.
    store.setText("record", std::string(20000, 'x'));
    store.close();
    store.open(file);
    EXPECT_EQ(store.getInt("gem"), 7);
    EXPECT_EQ(store.getText("record").size(), 20000u);
}

#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>

struct sqlite3;

namespace engine {

// Small values by key that outlive the process. An integer, a float and a text may stand under one
// key side by side; what was not written as the type asked for gives the default.
// Reads and writes happen in memory; save() puts all changes on the disk at once, so that a process
// killed at any moment leaves either the old values or the new ones.
class Settings {
public:
    Settings();  // keeps everything in memory until a file is opened
    ~Settings();

    // Reads the store's file, made when missing, for this user's eyes only. A broken one is set aside with a message,
    // and the store goes on with what could be read. Where nothing can be written it is still read, and every save
    // tries again.
    void open(const std::filesystem::path& file);
    // From now on a second file holds this key's value too, and gives it back should the first one be broken.
    void keepTwice(std::string_view key) { precious.emplace(key); }
    // For who finds the first file's value spoilt.
    void takeSecond(std::string_view key);
    void close();  // saves, and forgets the file and all values

    int getInt(std::string_view key, int otherwise = 0) const;
    float getFloat(std::string_view key, float otherwise = 0) const;
    std::string getText(std::string_view key, std::string_view otherwise = "") const;
    void setInt(std::string_view key, int value);
    void add(std::string_view key, int amount);  // to the integer, which stays one
    void setFloat(std::string_view key, float value);
    void setText(std::string_view key, std::string_view value);

    bool has(std::string_view key) const;
    void remove(std::string_view key);
    void removeAll();
    // Sets aside whatever `stays` doesn't name, as `from`'s, and brings back what was set aside as `to`'s.
    void changeOwner(std::string_view from, std::string_view to, const std::function<bool(std::string_view)>& stays);
    void save();
    bool isSaved() const { return path.empty() || changed.empty(); }  // false after a save that failed

private:
    struct Entry {
        std::optional<int> integer;
        std::optional<float> real;
        std::optional<std::string> text;
    };
    using Keys = std::set<std::string, std::less<>>;
    struct Closer {
        void operator()(sqlite3* database) const;
    };

    void tidy(int journalPages);
    int connect();
    int load();
    void readWithoutWriting(const std::filesystem::path& file);
    int read(sqlite3* database);
    int read(sqlite3* database, const char* order);
    void readSecond();
    void rescue();
    void saveTwice();
    int write(sqlite3* database, const Keys& keys) const;
    int writeAnew();
    const Entry* find(std::string_view key) const;
    Entry& change(std::string_view key);

    std::map<std::string, Entry, std::less<>> entries;
    Keys changed, precious;
    std::filesystem::path path;
    std::unique_ptr<sqlite3, Closer> connection, second;
    struct Tidying;
    std::unique_ptr<Tidying> tidying;  // moves the journal into the main file, off the main thread
};

// The app's own store.
Settings& settings();

}  // namespace engine

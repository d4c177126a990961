/*
 * Keeps settings in memory and stores them in an SQLite file. open() reads the rows into entries;
 * getters answer from there, while setters change only memory and note the key in changed. save()
 * writes the changed keys in one transaction, and close() and the destructor call it. Keys in
 * precious also go to a second file, from which open() and takeSecond() restore. A file found
 * damaged is set aside by open() or replaced by save(). Values set before open() are dropped,
 * since open() begins with close().
 */
#include "engine/data/settings.h"

#include <algorithm>
#include <chrono>
#include <future>

#include <sqlite3.h>
#include <sys/stat.h>

#include "engine/core/capped_sum.h"
#include "engine/core/log.h"
#include "engine/data/encoding.h"

namespace engine {

namespace {

using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;

Statement prepare(sqlite3* database, const char* sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(database, sql, -1, &statement, nullptr);
    return {statement, sqlite3_finalize};
}

int run(sqlite3* database, const char* sql) { return sqlite3_exec(database, sql, nullptr, nullptr, nullptr); }

// SQLITE_STATIC makes SQLite keep the pointer and copy nothing, so the text must live until the
// step is done. An empty text is stored as empty and not as NULL, since data() is never null.
void bindText(const Statement& statement, int index, const std::string& text) {
    sqlite3_bind_text(statement.get(), index, text.data(), int(text.size()), SQLITE_STATIC);
}

std::string textColumn(const Statement& row, int index) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row.get(), index));
    return {text ? text : "", std::size_t(sqlite3_column_bytes(row.get(), index))};
}

// A file that is no store of ours, or one with broken pages.
bool isBroken(int result) { return result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR; }

// The file and those that SQLite keeps beside it.
constexpr const char* fileEndings[] = {"", "-wal", "-shm"};

std::filesystem::path secondOf(const std::filesystem::path& file) { return concat(file.string(), ".second"); }
std::filesystem::path brokenOf(const std::filesystem::path& file) { return concat(file.string(), ".broken"); }

// Moves the file together with its journal, as the latest commits may be in the journal alone;
// SQLite looks for it under the file's name plus -wal. Files that are not there are passed over.
void setAside(const std::filesystem::path& file) {
    std::error_code ignored;
    for (const char* ending : fileEndings) {
        const std::string kept = concat(brokenOf(file).string(), ending);
        std::filesystem::remove(kept, ignored);  // an earlier one's journal would be taken for this one's
        std::filesystem::rename(concat(file.string(), ending), kept, ignored);
    }
}

// The caller must close opened even on failure, as SQLite usually hands out a handle then too.
// With SQLITE_OPEN_NOMUTEX only one thread at a time may use it.
int openToWrite(const std::filesystem::path& file, sqlite3*& opened) {
    const int result = sqlite3_open_v2(file.c_str(), &opened,
                                       SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr);
    if (result != SQLITE_OK) return result;
    // Before anything is written; SQLite gives new files beside it the same rights.
    for (const char* ending : fileEndings) ::chmod(concat(file.string(), ending).c_str(), 0600);
    sqlite3_busy_timeout(opened, 1000);
    // Automatic checkpoints are off, because tidy() decides when the main store's journal is
    // folded in. With synchronous NORMAL a commit is not synced at once, so a power cut can cost
    // the latest saves.
    return run(opened,
               "PRAGMA journal_mode = WAL;"
               "PRAGMA synchronous = NORMAL;"
               "PRAGMA wal_autocheckpoint = 0;"
               "PRAGMA journal_size_limit = 1000000;"
               "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, integer INTEGER, real REAL, text TEXT) "
               "WITHOUT ROWID;");
}

void foldJournal(sqlite3* database) { run(database, "PRAGMA wal_checkpoint(PASSIVE)"); }

}  // namespace

void Settings::Closer::operator()(sqlite3* database) const { sqlite3_close(database); }

struct Settings::Tidying {
    std::future<void> done;
};

Settings::Settings() : tidying(std::make_unique<Tidying>()) {}
Settings::~Settings() { close(); }

void Settings::open(const std::filesystem::path& file) {
    close();
    path = file;
    std::error_code ignored;
    if (std::filesystem::create_directories(file.parent_path(), ignored)) ::chmod(file.parent_path().c_str(), 0700);
    int result = load();
    if (isBroken(result)) {
        rescue();
        result = connect();
    } else if (entries.empty() && std::filesystem::exists(secondOf(file), ignored)) {
        readSecond();  // a file may also be emptied, as by a battery that gave out
        // Marked as changed so that save() below carries them into the first file.
        for (const auto& [key, entry] : entries) changed.insert(key);
        if (!entries.empty())
            logError("the settings in ", file.string(), " are gone: ", entries.size(), " were kept twice");
    }
    if (result == SQLITE_OK) return save();
    logError("settings cannot be stored in ", file.string(), ": ", sqlite3_errstr(result));
    connection.reset();
    readWithoutWriting(path);
}

void Settings::readSecond() {
    sqlite3* opened = nullptr;
    if (openToWrite(secondOf(path), opened) == SQLITE_OK) read(opened);
    sqlite3_close(opened);
}

void Settings::takeSecond(std::string_view key) {
    // Only precious keys have a second copy. The key is marked at the end, so the next save()
    // writes it to the first file.
    if (path.empty() || !precious.contains(key)) return;
    logWarning("the setting ", key, " is spoilt: its second copy takes its place");
    readSecond();
    changed.emplace(key);
}

void Settings::rescue() {
    // The connection goes before its files are renamed. The second copies are read last and so win
    // over what the damaged file gave. The new file starts empty, so all keys that were read are
    // marked for writing.
    connection.reset();
    setAside(path);
    readWithoutWriting(brokenOf(path));
    readSecond();
    for (const auto& [key, entry] : entries) changed.insert(key);
    logError("the settings in ", path.string(), " are damaged: the app goes on with the ", entries.size(),
             " that could be read; the file is kept as ", brokenOf(path).filename().string());
}

int Settings::connect() {
    sqlite3* opened = nullptr;
    const int result = openToWrite(path, opened);
    // Owned before the check, so that a failed handle is closed too.
    connection.reset(opened);
    if (result != SQLITE_OK) return connection.reset(), result;
    const auto onCommit = [](void* store, sqlite3*, const char*, int pages) {
        static_cast<Settings*>(store)->tidy(pages);
        return SQLITE_OK;
    };
    // Must follow openToWrite(): a connection has room for one such hook, and setting
    // wal_autocheckpoint replaces it. SQLite calls it after a commit with the number of pages now
    // in the journal.
    sqlite3_wal_hook(opened, onCommit, this);
    return SQLITE_OK;
}

int Settings::load() {
    const int result = connect();
    return result == SQLITE_OK ? read(connection.get()) : result;
}

// Even a reader makes files beside the store, unless it takes no locks and has the store to itself.
void Settings::readWithoutWriting(const std::filesystem::path& file) {
    std::error_code ignored;
    const bool hasJournal = std::filesystem::exists(concat(file.string(), "-wal"), ignored);
    // immutable=1 makes SQLite ignore a journal, so it serves only where there is none. With one,
    // unix-none takes no locks, and the exclusive mode below keeps the journal's index in memory
    // and not in a -shm file. The name is escaped because ? and # have a meaning in a URI.
    const std::string address =
        concat("file:", percentEscaped(file.string()), hasJournal ? "?vfs=unix-none" : "?immutable=1");
    sqlite3* opened = nullptr;
    const int result = sqlite3_open_v2(address.c_str(), &opened, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
    const std::unique_ptr<sqlite3, Closer> reader(opened);
    if (result != SQLITE_OK) return;
    sqlite3_db_config(opened, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    run(opened,
        "PRAGMA locking_mode = EXCLUSIVE;"
        "PRAGMA writable_schema = ON");  // else a file that was cut off isn't read at all
    read(opened);
}

// A broken page hides what lies behind it, seen from either end: then the keys of each first letter are read apart.
int Settings::read(sqlite3* database) {
    const int result = read(database, "ORDER BY key");
    if (result == SQLITE_OK) return result;
    for (int letter = 1; letter < 128; ++letter) {
        // For 97 these are the keys from a up to but not including b. Each range is read forwards
        // to the damage, then backwards to it from the other end.
        const std::string keys =
            concat("WHERE key >= char(", letter, ") AND key < char(", letter + 1, ") ORDER BY key");
        if (read(database, keys.c_str()) != SQLITE_OK) read(database, (keys + " DESC").c_str());
    }
    // The first error is returned even when the parts gave more rows, so that open() still goes on
    // to rescue() after damage.
    return result;
}

int Settings::read(sqlite3* database, const char* order) {
    const Statement row = prepare(database, concat("SELECT key, integer, real, text FROM settings ", order).c_str());
    if (!row) return sqlite3_errcode(database);
    int result;
    while ((result = sqlite3_step(row.get())) == SQLITE_ROW) {
        // A key that is read again is merged: a NULL column leaves the value already there.
        Entry& entry = entries[textColumn(row, 0)];
        const auto given = [&](int column) { return sqlite3_column_type(row.get(), column) != SQLITE_NULL; };
        if (given(1)) entry.integer = sqlite3_column_int(row.get(), 1);
        if (given(2)) entry.real = float(sqlite3_column_double(row.get(), 2));
        if (given(3)) entry.text = textColumn(row, 3);
    }
    return result == SQLITE_DONE ? SQLITE_OK : result;
}

// The journal is kept short: whatever lies behind a damaged byte of it is lost.
void Settings::tidy(int journalPages) {
    constexpr int enough = 32, tooMany = 256;
    // With 40 pages a fold starts in the background. With 300 the saving thread waits for one
    // still running and then folds the journal in itself.
    if (journalPages < enough) return;
    if (journalPages >= tooMany) {  // it starts afresh only when no save came while it was folded in
        if (tidying->done.valid()) tidying->done.get();
        return foldJournal(connection.get());
    }
    if (tidying->done.valid() && tidying->done.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    // The thread gets a copy of path and opens its own connection, since the store's may not be
    // used by two threads at once.
    tidying->done = std::async(std::launch::async, [file = path] {
        sqlite3* own = nullptr;
        if (sqlite3_open_v2(file.c_str(), &own, SQLITE_OPEN_READWRITE, nullptr) == SQLITE_OK) foldJournal(own);
        sqlite3_close(own);
    });
}

void Settings::close() {
    // Comes first, since it needs the path and may itself start a fold, which is awaited before
    // the rest is dropped.
    save();
    if (tidying->done.valid()) tidying->done.get();
    connection.reset();
    second.reset();
    entries.clear();
    changed.clear();
    path.clear();
}

const Settings::Entry* Settings::find(std::string_view key) const {
    const auto entry = entries.find(key);
    return entry == entries.end() ? nullptr : &entry->second;
}

// An entry holds integer, real and text side by side: setting one leaves the others as they were.
Settings::Entry& Settings::change(std::string_view key) {
    changed.emplace(key);
    return entries.try_emplace(std::string(key)).first->second;
}

int Settings::getInt(std::string_view key, int otherwise) const {
    const Entry* entry = find(key);
    return entry ? entry->integer.value_or(otherwise) : otherwise;
}

float Settings::getFloat(std::string_view key, float otherwise) const {
    const Entry* entry = find(key);
    return entry ? entry->real.value_or(otherwise) : otherwise;
}

std::string Settings::getText(std::string_view key, std::string_view otherwise) const {
    const Entry* entry = find(key);
    return entry && entry->text ? *entry->text : std::string(otherwise);
}

void Settings::setInt(std::string_view key, int value) { change(key).integer = value; }
void Settings::add(std::string_view key, int amount) { setInt(key, cappedSum(getInt(key), amount)); }
void Settings::setFloat(std::string_view key, float value) { change(key).real = value; }
void Settings::setText(std::string_view key, std::string_view value) { change(key).text = value; }

bool Settings::has(std::string_view key) const { return find(key) != nullptr; }

void Settings::remove(std::string_view key) {
    const auto entry = entries.find(key);
    if (entry == entries.end()) return;
    // A marked key without an entry tells write() to delete the row.
    changed.emplace(key);
    entries.erase(entry);
}

void Settings::removeAll() {
    for (const auto& [key, entry] : entries) changed.insert(key);
    entries.clear();
}

// Keys without @ belong to the present owner. Going from ann to bob, level becomes @ann/level and
// @bob/level becomes level; other folders and the keys that stays() names are left alone. Only
// memory changes until save() writes it all in one transaction.
void Settings::changeOwner(std::string_view from, std::string_view to,
                           const std::function<bool(std::string_view)>& stays) {
    if (from == to) return;
    constexpr char mark = '@';
    const auto folder = [=](std::string_view owner) { return concat(mark, percentEscaped(owner), "/"); };
    const std::string theirs = folder(from), back = folder(to);
    // Kept apart until the loop ends, so that a renamed entry is not met again and an arriving
    // level does not clash with a departing one.
    std::map<std::string, Entry, std::less<>> moved;
    for (auto next = entries.begin(); next != entries.end();) {
        const auto entry = next++;
        const std::string& key = entry->first;
        const bool returns = key.starts_with(back);
        if (!returns && (key.starts_with(mark) || stays(key))) continue;
        std::string newKey = returns ? key.substr(back.size()) : theirs + key;
        // Both names are marked: the old row is to be deleted, the new one written.
        changed.insert(key);
        changed.insert(newKey);
        moved.emplace(std::move(newKey), std::move(entry->second));
        entries.erase(entry);
    }
    entries.merge(moved);
}

void Settings::save() {
    if (path.empty() || changed.empty()) return;
    if (std::ranges::any_of(changed, [&](const std::string& key) { return precious.contains(key); })) saveTwice();
    int result = connection ? SQLITE_OK : connect();
    if (result == SQLITE_OK) result = write(connection.get(), changed);
    if (isBroken(result)) result = writeAnew();
    // After a failure the keys stay marked, and the next save() tries them again.
    if (result == SQLITE_OK) changed.clear();
    else logError("settings could not be saved: ", sqlite3_errstr(result));
}

// It needs no care for a lost battery: then the first file is the one that holds.
void Settings::saveTwice() {
    const std::filesystem::path file = secondOf(path);
    if (!second) {
        sqlite3* opened = nullptr;
        openToWrite(file, opened);
        second.reset(opened);
        // No hook is set on this connection, so SQLite folds in the journal itself once it has 30
        // pages.
        run(opened, "PRAGMA synchronous = OFF; PRAGMA wal_autocheckpoint = 30");
    }
    // All precious keys are written each time, so after a failure the files can be deleted: the
    // next such save fills new ones.
    if (write(second.get(), precious) == SQLITE_OK) return;
    second.reset();
    std::error_code ignored;
    for (const char* ending : fileEndings) std::filesystem::remove(concat(file.string(), ending), ignored);
}

int Settings::write(sqlite3* database, const Keys& keys) const {
    // Takes the write lock at once, so a busy store refuses before anything has changed.
    if (const int refused = run(database, "BEGIN IMMEDIATE")) return refused;
    const Statement erase = prepare(database, "DELETE FROM settings WHERE key = ?");
    const Statement replace = prepare(database, "REPLACE INTO settings VALUES (?, ?, ?, ?)");
    bool good = erase && replace;
    for (auto key = keys.begin(); good && key != keys.end(); ++key) {
        const Entry* entry = find(*key);
        const Statement& step = entry ? replace : erase;
        // Otherwise a column without a value would keep the one bound for the key before.
        sqlite3_clear_bindings(step.get());
        bindText(step, 1, *key);
        if (entry) {
            if (entry->integer) sqlite3_bind_int(step.get(), 2, *entry->integer);
            if (entry->real) sqlite3_bind_double(step.get(), 3, *entry->real);
            if (entry->text) bindText(step, 4, *entry->text);
        }
        good = sqlite3_step(step.get()) == SQLITE_DONE;
        sqlite3_reset(step.get());
    }
    if (good && run(database, "COMMIT") == SQLITE_OK) return SQLITE_OK;
    // Read before ROLLBACK, which sets a code of its own.
    const int failure = sqlite3_errcode(database);
    run(database, "ROLLBACK");
    return failure == SQLITE_OK ? SQLITE_ERROR : failure;
}

// All values are in memory: a new file takes the place of the broken one once it holds them.
int Settings::writeAnew() {
    std::error_code error;
    const std::string fresh = path.string() + ".new";
    for (const char* ending : fileEndings) std::filesystem::remove(fresh + ending, error);
    Keys all;
    for (const auto& [key, entry] : entries) all.insert(key);
    sqlite3* opened = nullptr;
    int result = openToWrite(fresh, opened);
    if (result == SQLITE_OK) result = write(opened, all);
    if (result == SQLITE_OK) result = run(opened, "PRAGMA journal_mode = DELETE");  // everything into the one file
    sqlite3_close(opened);
    if (result != SQLITE_OK) return result;

    // The background fold and the connection must let go of the old file first. Its journal is
    // removed too, or SQLite would take it for the new file's. The next save() connects again.
    if (tidying->done.valid()) tidying->done.get();
    connection.reset();
    for (const char* ending : {"-wal", "-shm"}) std::filesystem::remove(path.string() + ending, error);
    std::filesystem::rename(fresh, path, error);
    logWarning("the settings in ", path.string(), " were damaged and are written anew");
    // Each of these calls sets error anew, so this tells of the rename alone.
    return error ? SQLITE_IOERR : SQLITE_OK;
}

// Made at the first call; its destructor saves when the program exits normally.
Settings& settings() {
    static Settings store;
    return store;
}

}  // namespace engine

#include "engine/data/settings.h"

#include <chrono>

#include <sqlite3.h>

#include "engine/core/log.h"

namespace engine {

namespace {

using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;

Statement prepare(sqlite3* database, const char* sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(database, sql, -1, &statement, nullptr);
    return {statement, sqlite3_finalize};
}

int run(sqlite3* database, const char* sql) { return sqlite3_exec(database, sql, nullptr, nullptr, nullptr); }

void bindText(const Statement& statement, int index, const std::string& text) {
    sqlite3_bind_text(statement.get(), index, text.data(), int(text.size()), SQLITE_STATIC);
}

std::string textColumn(const Statement& row, int index) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row.get(), index));
    return {text ? text : "", std::size_t(sqlite3_column_bytes(row.get(), index))};
}

// A file that is no store of ours, or one with broken pages.
bool isBroken(int result) { return result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR; }

void setAside(const std::filesystem::path& file) {
    std::error_code ignored;
    for (const char* part : {"", "-wal", "-shm"}) {
        std::filesystem::path from = file, to = file;
        std::filesystem::rename(from += part, to += concat(".broken", part), ignored);
    }
}

}  // namespace

void Settings::Closer::operator()(sqlite3* database) const { sqlite3_close(database); }

Settings::~Settings() { close(); }

void Settings::open(const std::filesystem::path& file) {
    close();
    std::error_code ignored;
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), ignored);
    int result = load(file);
    if (isBroken(result)) {
        logError("the settings in ", file.string(), " cannot be read; they are kept as ", file.filename().string(),
                 ".broken and the app starts with empty ones");
        setAside(file);
        result = load(file);
    }
    if (result != SQLITE_OK) {
        logError("settings cannot be stored in ", file.string(), ": ", sqlite3_errstr(result));
        connection.reset();
    }
}

int Settings::load(const std::filesystem::path& file) {
    entries.clear();
    connection.reset();
    sqlite3* opened = nullptr;
    int result = sqlite3_open_v2(file.c_str(), &opened,
                                 SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr);
    connection.reset(opened);
    if (result != SQLITE_OK) return result;
    sqlite3_busy_timeout(opened, 1000);
    result = run(opened,
                 "PRAGMA journal_mode = WAL;"
                 "PRAGMA synchronous = NORMAL;"
                 "PRAGMA wal_autocheckpoint = 0;"
                 "CREATE TABLE IF NOT EXISTS settings (key TEXT PRIMARY KEY, integer INTEGER, real REAL, text TEXT) "
                 "WITHOUT ROWID;");
    if (result != SQLITE_OK) return result;

    const Statement row = prepare(opened, "SELECT key, integer, real, text FROM settings");
    if (!row) return sqlite3_errcode(opened);
    while ((result = sqlite3_step(row.get())) == SQLITE_ROW) {
        Entry& entry = entries[textColumn(row, 0)];
        const auto given = [&](int column) { return sqlite3_column_type(row.get(), column) != SQLITE_NULL; };
        if (given(1)) entry.integer = sqlite3_column_int(row.get(), 1);
        if (given(2)) entry.real = float(sqlite3_column_double(row.get(), 2));
        if (given(3)) entry.text = textColumn(row, 3);
    }
    if (result != SQLITE_DONE) {
        entries.clear();
        return result;
    }
    const auto onCommit = [](void* store, sqlite3*, const char*, int pages) {
        static_cast<Settings*>(store)->tidy(pages);
        return SQLITE_OK;
    };
    sqlite3_wal_hook(opened, onCommit, this);
    return SQLITE_OK;
}

void Settings::tidy(int journalPages) {
    if (journalPages < 1000) return;
    if (tidying.valid() && tidying.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    tidying = std::async(std::launch::async, [file = std::string(sqlite3_db_filename(connection.get(), "main"))] {
        sqlite3* own = nullptr;
        sqlite3_open_v2(file.c_str(), &own, SQLITE_OPEN_READWRITE, nullptr);
        sqlite3_wal_checkpoint_v2(own, nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
        sqlite3_close(own);
    });
}

void Settings::close() {
    save();
    if (tidying.valid()) tidying.get();
    connection.reset();
    entries.clear();
    changed.clear();
}

const Settings::Entry* Settings::find(std::string_view key) const {
    const auto entry = entries.find(key);
    return entry == entries.end() ? nullptr : &entry->second;
}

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
void Settings::setFloat(std::string_view key, float value) { change(key).real = value; }
void Settings::setText(std::string_view key, std::string_view value) { change(key).text = value; }

bool Settings::has(std::string_view key) const { return find(key) != nullptr; }

void Settings::remove(std::string_view key) {
    const auto entry = entries.find(key);
    if (entry == entries.end()) return;
    changed.emplace(key);
    entries.erase(entry);
}

void Settings::removeAll() {
    for (const auto& [key, entry] : entries) changed.insert(key);
    entries.clear();
}

void Settings::save() {
    if (!connection || changed.empty()) return;
    sqlite3* database = connection.get();
    bool good = run(database, "BEGIN IMMEDIATE") == SQLITE_OK;
    if (good) {
        const Statement erase = prepare(database, "DELETE FROM settings WHERE key = ?");
        const Statement write = prepare(database, "REPLACE INTO settings VALUES (?, ?, ?, ?)");
        for (auto key = changed.begin(); good && key != changed.end(); ++key) {
            const Entry* entry = find(*key);
            const Statement& step = entry ? write : erase;
            sqlite3_clear_bindings(step.get());
            bindText(step, 1, *key);
            if (entry) {
                if (entry->integer) sqlite3_bind_int(write.get(), 2, *entry->integer);
                if (entry->real) sqlite3_bind_double(write.get(), 3, *entry->real);
                if (entry->text) bindText(write, 4, *entry->text);
            }
            good = sqlite3_step(step.get()) == SQLITE_DONE;
            sqlite3_reset(step.get());
        }
        good = good && run(database, "COMMIT") == SQLITE_OK;
    }
    if (good) {
        changed.clear();
    } else {
        logError("settings could not be saved: ", sqlite3_errmsg(database));
        run(database, "ROLLBACK");
    }
}

Settings& settings() {
    static Settings store;
    return store;
}

}  // namespace engine

/*
 * Keeps JSON records in one SQLite table through four statements that are prepared once and used
 * again. Each operation makes a short-lived Query, which binds the values, steps through the
 * result and resets the statement at its end. SQLite errors while running become exceptions. A
 * Transaction spans several operations and rolls back unless commit() succeeded.
 */
#include "server/core/store.h"

#include <sqlite3.h>

#include <stdexcept>

namespace server {

void Store::Finalize::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
void Store::Close::operator()(sqlite3* database) const { sqlite3_close(database); }

// One use of a prepared statement.
class Store::Query {
public:
    // Values fill ?1, ?2 and so on in order. A view without data would bind NULL, which equals
    // nothing in SQL, so an empty owner is bound as an empty text. SQLITE_TRANSIENT has SQLite
    // copy the values, so they needn't outlive this call.
    Query(Store& store, const Statement& statement, std::initializer_list<std::string_view> values)
        : store(store), prepared(statement.get()) {
        int index = 0;
        for (auto value : values)
            sqlite3_bind_text(prepared, ++index, value.data() ? value.data() : "", static_cast<int>(value.size()),
                              SQLITE_TRANSIENT);
    }
    // The statement is shared, so it must be reset before its next use; only one Query may use it
    // at a time.
    ~Query() { sqlite3_reset(prepared); }
    Query(const Query&) = delete;
    Query& operator=(const Query&) = delete;

    bool next() {
        int result = sqlite3_step(prepared);
        if (result != SQLITE_ROW && result != SQLITE_DONE) store.fail();
        return result == SQLITE_ROW;
    }
    // The view holds only until the next step or reset, so callers parse or copy it before that.
    std::string_view column(int index) const {
        auto text = reinterpret_cast<const char*>(sqlite3_column_text(prepared, index));
        return {text, static_cast<size_t>(sqlite3_column_bytes(prepared, index))};
    }

private:
    Store& store;
    sqlite3_stmt* prepared;
};

Store::Store(const std::filesystem::path& file) {
    sqlite3* database = nullptr;
    int result = sqlite3_open(file.c_str(), &database);
    // Taken over before the check, because SQLite can give a handle that needs closing even when
    // opening fails.
    connection.reset(database);
    if (result != SQLITE_OK) throw std::runtime_error("can't open " + file.string());
    sqlite3_busy_timeout(database, 2000);
    // In this mode a killed process loses nothing that was committed.
    run("PRAGMA journal_mode = WAL");
    run("PRAGMA synchronous = NORMAL");
    // Name comes first in the key, so all() finds the records of one name side by side.
    run("CREATE TABLE IF NOT EXISTS records (name TEXT, owner TEXT, record TEXT NOT NULL, "
        "PRIMARY KEY (name, owner)) WITHOUT ROWID");
    reading = prepare("SELECT record FROM records WHERE name = ?1 AND owner = ?2");
    writing = prepare("INSERT OR REPLACE INTO records VALUES (?1, ?2, ?3)");
    removing = prepare("DELETE FROM records WHERE name = ?1 AND owner = ?2");
    listing = prepare("SELECT owner, record FROM records WHERE name = ?1");
}

// Members go in reverse order: the statements are finalized before the connection closes, as
// SQLite requires.
Store::~Store() = default;

void Store::fail() const {
    sqlite3* database = connection.get();
    throw std::runtime_error(std::string(sqlite3_db_filename(database, "main")) + ": " + sqlite3_errmsg(database));
}

void Store::run(const char* sql) {
    if (sqlite3_exec(connection.get(), sql, nullptr, nullptr, nullptr) != SQLITE_OK) fail();
}

Store::Statement Store::prepare(const char* sql) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(connection.get(), sql, -1, &statement, nullptr) != SQLITE_OK) fail();
    return Statement(statement);
}

Json Store::read(std::string_view owner, std::string_view name) {
    Query query(*this, reading, {name, owner});
    // A missing record and one that can't be parsed both come back as null.
    return query.next() ? Json::parse(query.column(0)).value_or(Json()) : Json();
}

void Store::write(std::string_view owner, std::string_view name, const Json& record) {
    Query(*this, writing, {name, owner, record.toText()}).next();
}

void Store::remove(std::string_view owner, std::string_view name) { Query(*this, removing, {name, owner}).next(); }

std::vector<Store::Row> Store::all(std::string_view name) {
    Query query(*this, listing, {name});
    std::vector<Row> rows;
    while (query.next()) rows.push_back({std::string(query.column(0)), Json::parse(query.column(1)).value_or(Json())});
    return rows;
}

// IMMEDIATE takes the write lock at the start, not at the first write. SQLite doesn't nest BEGIN,
// so a second Transaction on the same store throws.
Store::Transaction::Transaction(Store& store) : store(store) { store.run("BEGIN IMMEDIATE"); }

Store::Transaction::~Transaction() {
    if (unfinished) sqlite3_exec(store.connection.get(), "ROLLBACK", nullptr, nullptr, nullptr);
}

void Store::Transaction::commit() {
    store.run("COMMIT");
    // Reached only when COMMIT worked; otherwise the destructor still rolls back.
    unfinished = false;
}

}  // namespace server

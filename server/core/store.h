#pragma once

#include <filesystem>
#include <memory>
#include <vector>

#include "engine/data/json.h"

struct sqlite3;
struct sqlite3_stmt;

namespace server {

using engine::Json;

// All state: JSON records by owner and name, in one SQLite file. An owner is an account's
// user code, or empty for what belongs to nobody.
class Store {
public:
    struct Row {
        std::string owner;
        Json record;
    };

    explicit Store(const std::filesystem::path& file);
    ~Store();
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    // Null when there is none.
    Json read(std::string_view owner, std::string_view name);
    void write(std::string_view owner, std::string_view name, const Json& record);
    void remove(std::string_view owner, std::string_view name);
    // Every owner's record of this name.
    std::vector<Row> all(std::string_view name);

    // Everything written while it lives is kept together by commit(), or not at all.
    class Transaction {
    public:
        explicit Transaction(Store& store);
        ~Transaction();
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;
        void commit();

    private:
        Store& store;
        bool unfinished = true;
    };

private:
    struct Finalize {
        void operator()(sqlite3_stmt* statement) const;
    };
    struct Close {
        void operator()(sqlite3* database) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Finalize>;

    class Query;
    void run(const char* sql);
    [[noreturn]] void fail() const;
    Statement prepare(const char* sql);

    std::unique_ptr<sqlite3, Close> connection;
    Statement reading, writing, removing, listing;
};

}  // namespace server

#pragma once
#include <filesystem>

#include "engine/data/json.h"
#include "server/local_server.h"

namespace app {

/// A local server with a folder of its own, and an account on it that this process is signed in with.
class LocalAccount {
public:
    /// The values are those of the server's `/control/account`.
    explicit LocalAccount(const engine::Json& values = {});
    /// On a server that another process runs with its log in this file. The player signs in through the app.
    LocalAccount(const std::string& address, const std::filesystem::path& logFile);
    ~LocalAccount();

    /// What the server, which refuses wrong signatures, has logged since the last call.
    engine::Json::List newRequests();

    /// Of the phone and of the running account's server.
    static void setClocks(engine::DateTime time);
    static void sleepOverIt();  ///< puts them on by more than a day

private:
    std::filesystem::path folder;
    std::unique_ptr<server::LocalServer> running;
    std::optional<server::RequestLog> log;
    std::int64_t seen = 0;
};

}  // namespace app

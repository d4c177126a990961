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
    ~LocalAccount();

    /// What the server, which refuses wrong signatures, has logged since the last call.
    engine::Json::List newRequests();

    /// Puts the clocks of the phone and of the running account's server on by more than a day.
    static void sleepOverIt();

private:
    std::filesystem::path folder;
    std::unique_ptr<server::LocalServer> running;
    std::int64_t seen = 0;
};

}  // namespace app

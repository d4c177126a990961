/*
 * Gives a play session its server and account, and reads back what that server logged. One
 * constructor starts a server in a fresh folder, points `Tovani` at it and then requests an
 * account there; the other attaches to a running server and its log. The static clock calls reach
 * the server set up last, through `newestAddress`, so they need a `LocalAccount` made beforehand.
 */
#include "app/play/local_account.h"

#include <unistd.h>

#include "engine/core/log.h"
#include "engine/data/wall_clock.h"
#include "engine/net/http.h"
#include "platform/account/base_user.h"
#include "platform/account/endpoints.h"

namespace app {

static std::string newestAddress;
static constexpr float patience = 60;  // with a machine that has much else to do

LocalAccount::LocalAccount(const engine::Json& values) {
    auto name = (std::filesystem::temp_directory_path() / "orchard-XXXXXX").string();
    if (!mkdtemp(name.data()))
        throw std::filesystem::filesystem_error("no temporary folder", name,
                                                std::error_code(errno, std::generic_category()));
    folder = name;
    running = std::make_unique<server::LocalServer>(server::Options{.state = folder, .strict = true});
    log.emplace(running->logFile());
    newestAddress = running->address();
    Tovani::useLocalServer(newestAddress);
    // The caller's values are set after these defaults: a "gem" of 0 gives an account with no gems
    // and still 200 water.
    auto wish = engine::Json().set("gem", 500).set("water", 200);
    for (auto& [name, value] : values.members()) wish.set(name, value);
    engine::http().send({.url = running->address() + "/control/account", .method = "POST", .body = wish.toText()},
                        [](const engine::HttpAnswer& answer) {
                            auto account = engine::fromJson<Tovani::BaseUser>(answer.body);
                            if (!account) return;
                            if (account->error != 0) return engine::logError(account->reason);
                            Tovani::BaseUser::createUser(std::move(*account));
                        });
    // Signing in happens in the answer, so the constructor waits for it. A refused account is just
    // logged, not thrown.
    engine::http().waitIdle(patience);
}

LocalAccount::LocalAccount(const std::string& address, const std::filesystem::path& logFile) {
    log.emplace(logFile);
    newestAddress = address;
    Tovani::useLocalServer(address);
}

LocalAccount::~LocalAccount() {
    engine::http().waitIdle(1);
    Tovani::useLocalServer({});
    if (!running) return;
    // The server keeps its state in `folder`, so it stops before the folder goes.
    running.reset();
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}

void LocalAccount::sleepOverIt() { setClocks(engine::wallClock().utcNow().addHours(25)); }

void LocalAccount::setClocks(engine::DateTime time) {
    engine::wallClock().set(time);
    const auto wish = engine::Json().set("now", engine::DateTime::now().toIso());
    engine::http().send({.url = newestAddress + "/control/clock", .method = "POST", .body = wish.toText()},
                        [](const engine::HttpAnswer&) {});
    engine::http().waitIdle(patience);
}

engine::Json::List LocalAccount::newRequests() {
    // `seen` is a cursor into the log: "next" of one call is where the following one starts, so no
    // entry is returned twice.
    const engine::Json news = log->since(seen);
    seen = news["next"].toInt64();
    return news["entries"].items();
}

}  // namespace app

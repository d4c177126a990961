#pragma once

#include "engine/data/wall_clock.h"
#include "engine/net/http.h"
#include "platform/account/base_user.h"
#include "platform/account/endpoints.h"
#include "platform/account/notices.h"
#include "tests/server/client.h"

namespace Tovani::test {

/// The app's side of the calls, against a server in this process that refuses wrong signatures.
/// A player is signed in.
class AppTest : public server::test::LocalServerTest {
protected:
    AppTest();
    ~AppTest() override;

    /// The app's and the server's, in local time. Every test begins on a morning in June, far from midnight and from
    /// the nights when clocks are changed.
    void setClocks(const char* time);

    void signIn(const server::Json& player);
    void answers();

    /// The next request, or that of an endpoint, is answered like that: "error", "status", "garbage", "empty" or
    /// "lost".
    void fault(const std::string& kind, const std::string& endpoint = {});
    void answerWith(const std::string& text);  ///< to the next request

    /// What the server logged since the last call.
    server::Json::List newRequests();

    /// Some time later, with the app restarted or not.
    void wait(double hours) { engine::wallClock().set(engine::wallClock().utcNow().addHours(hours)); }

    struct Toasts : std::vector<std::string> {
        std::string back() const { return empty() ? "no toast" : vector::back(); }
    } toasts;

private:
    std::int64_t seen = 0;
};

}  // namespace Tovani::test

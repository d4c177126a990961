#pragma once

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
    AppTest() {
        restart(true);
        useLocalServer(server->address());
        onToast = [this](std::string_view message) { toasts.emplace_back(message); };
        AccountOwned::forgetAll();
        signIn(account);
    }
    ~AppTest() override {
        onToast = nullptr;
        useLocalServer({});
        engine::wallClock().followSystem();
    }

    void signIn(const server::Json& player) {
        const auto record = engine::fromJson<BaseUser>(player.toText());
        if (BaseUser* held = BaseUser::User()) *held = *record;  // nothing is left of the last test's
        BaseUser::createUser(*record);
    }

    void answers() { ASSERT_TRUE(engine::http().waitIdle(10)); }

    /// The next request is answered like that: "error", "status", "garbage" or "empty".
    void fault(const std::string& kind) { control("fault", server::Json().set("kind", kind).set("reason", "不行")); }

    /// What the server logged since the last call.
    server::Json::List newRequests() {
        const server::Json log = control("log", server::Json().set("since", seen));
        seen = log["next"].toInt64();
        return log["entries"].items();
    }

    /// Some time later, with the app restarted or not.
    void wait(double hours) { engine::wallClock().set(engine::wallClock().utcNow().addHours(hours)); }

    std::vector<std::string> toasts;

private:
    std::int64_t seen = 0;
};

}  // namespace Tovani::test

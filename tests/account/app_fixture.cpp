/*
 * Brings the app, the phone and the local server to a known state before a test, and takes back
 * the hooks that would outlast it. The clocks are set before the player signs in, so that his
 * records carry the test's time. The helpers steer the server through control(), and answers()
 * lets the app's requests finish.
 */
#include "engine/data/wall_clock.h"
#include "tests/account/app_test.h"
#include "tests/new_phone.h"

namespace Tovani::test {

AppTest::AppTest() {
    restart(true);
    setClocks("2026-06-15T10:00:00");
    useLocalServer(server->address());
    onToast = [this](std::string_view message) { toasts.emplace_back(message); };
    newPhone();
    signIn(account);
}

AppTest::~AppTest() {
    answers();  // else they come in the next test, whose player they surprise with a chest
    onToast = nullptr;
    useLocalServer({});
    engine::wallClock().followSystem();
}

void AppTest::setClocks(const char* time) {
    control("clock", server::Json().set("now", time));
    // The app's clock holds UTC, while the server gets the same local time as text.
    engine::wallClock().set(engine::DateTime::parse(time)->toUtc());
}

void AppTest::signIn(const server::Json& player) {
    const auto record = engine::fromJson<BaseUser>(player.toText());
    // createUser() can keep something of the account held, such as its token.
    if (BaseUser* held = BaseUser::User()) *held = *record;  // nothing is left of the last test's
    BaseUser::createUser(*record);
}

void AppTest::answers() { ASSERT_TRUE(engine::http().waitIdle(60)); }

void AppTest::fault(const std::string& kind, const std::string& endpoint) {
    control("fault", server::Json().set("kind", kind).set("endpoint", endpoint).set("reason", "不行"));
}

void AppTest::answerWith(const std::string& text) {
    control("fault", server::Json().set("kind", "answer").set("reason", text));
}

server::Json::List AppTest::newRequests() {
    const server::Json log = control("log", server::Json().set("since", seen));
    // `next` is where the following call starts, so an entry isn't returned twice.
    seen = log["next"].toInt64();
    return log["entries"].items();
}

}  // namespace Tovani::test

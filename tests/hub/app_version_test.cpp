/*
 * Compares version numbers, then has the local server publish versions and checks when the hub
 * offers them and what reaches the installer. publish() sets the offer, announce() also opens the
 * hub and lets the offer appear, and reachesTheInstaller() accepts it. The stored answer and the
 * downloaded package outlive a scene, so the fixture removes both at the end.
 */
#include "platform/hub/update/app_version.h"

#include "engine/data/files.h"
#include "engine/data/settings.h"
#include "engine/data/wall_clock.h"
#include "tests/games/play_test.h"

namespace Tovani::test {

// Parts compare as numbers, so 1.10 is above 1.2, and a part left out counts as 0, so 1.0.0 isn't
// above 1.0. A text with a part that is no plain number isn't newer, even if it starts with 2.
TEST(AppVersion, ComparesNumberByNumber) {
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"1.10", "1.2", true}, {"1.10", "2.0", false}, {"1.0.0", "1.0", false}, {"1.0.1", "1", true},
        {"2.x", "1.0", false}, {"", "1.0", false},     {"2.", "1.0", false},    {"-2", "1.0", false}};
    for (auto [offered, own, newer] : cases)
        EXPECT_EQ(AppVersion::isNewer(offered, own), newer) << offered << " " << own;
}

struct AppUpdate : PlayTest {
    ~AppUpdate() override {
        engine::settings().remove("AppVersion");
        std::filesystem::remove(engine::files::folder() / "data/tovani.apk");
    }

    /// A day later the hub asks again.
    void publish(server::Json version) {
        // Before the first answer nothing is known and the clock stays as it is.
        if (const AppVersion* known = AppVersion::Data()) engine::wallClock().set(known->update_time.addHours(48));
        control("version", version.set("last_ver", "1.1"));
    }
    void announce(server::Json version) {
        publish(std::move(version));
        open("Shop");
        answers();
        player.wait(0.5);
        // Leaves only the toasts that the download brings.
        toasts.clear();
    }
    bool reachesTheInstaller() {
        EXPECT_TRUE(player.tap("立即更新"));
        player.wait(0.1);
        answers();
        return player.waitFor([&] { return player.sees("安装新版本"); }, 2);
    }
};

TEST_F(AppUpdate, IsOfferedOnceADayAndInstalled) {
    announce(server::Json().set("update", 1));
    // What is stored about the version must not contain the player's number.
    EXPECT_EQ(engine::settings().getText("AppVersion").find(BaseUser::GetMobile()), std::string::npos);
    EXPECT_FALSE(player.sees("以后再说"));
    EXPECT_TRUE(reachesTheInstaller());
    // Just short of a day after the last answer, so opening the hub again must ask nothing.
    wait(23.9);
    newRequests();
    open("Shop");
    answers();
    EXPECT_TRUE(sent("AppVersion").isNull());
}

TEST_F(AppUpdate, WaitsForTheHubWhenItsAnswerComesInAGame) {
    publish(server::Json());
    // Held until the game is open, so that the answer arrives away from the hub.
    engine::http().holdAnswers = true;
    open("Shop");
    player.wait(0.5);
    open("2048Main");
    engine::http().holdAnswers = false;
    answers();
    player.wait(0.5);
    EXPECT_FALSE(player.sees("立即更新"));
    const engine::TimeSpan age = engine::DateTime::now() - AppVersion::Data()->update_time;
    EXPECT_GT(age, engine::TimeSpan::fromHours(24)) << "an app that ends now asks again";
    // The first return to the hub shows the waiting offer, the second no longer does.
    for (const bool offered : {true, false}) {
        open("Shop");
        player.wait(0.5);
        EXPECT_EQ(player.sees("立即更新"), offered);
    }
}

TEST_F(AppUpdate, InstallsNothingButTheAppItself) {
    // Another host, a file that isn't there, and a picture that does exist but is no package. Each
    // must end in its one toast and leave no file behind.
    const std::pair<std::string, const char*> sources[] = {
        {"http://example.com/a.apk", "数据错误"},
        {server->address() + "/missing.apk", "下载错误！"},
        {server->address() + "/pictures/goods/teapot.png", "下载错误！"}};
    for (const auto& [url, told] : sources) {
        announce(server::Json().set("android_url", url));
        EXPECT_FALSE(reachesTheInstaller()) << url;
        EXPECT_EQ(toasts, std::vector<std::string>{told}) << url;
        EXPECT_FALSE(std::filesystem::exists(engine::files::folder() / "data/tovani.apk"));
    }
}

}  // namespace Tovani::test

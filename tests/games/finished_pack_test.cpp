#include "platform/catalogue/catalogue.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::test {

using FinishedPack = Tovani::test::PlayTest;

TEST_F(FinishedPack, TheStartButtonGoesOnWithTheNextOne) {
    const struct {
        const char* home;
        int last;  // what the record holds once the first pack is done
    } games[] = {{"VidirIzozHome", 100}, {"RizererIderozoMain", 200}, {"C_P_Home", 41},
                 {"ZoverEvur", 40},      {"DuzadazAzeHome", 64},      {"DuriZezovuHome", 60}};
    for (const auto& [home, last] : games) {
        if (!engine::scenes::find(home)) continue;  // the build has only some of the games
        open(home);
        player.wait(0.5);  // the server's answer brings an empty record
        const GameSpec& spec = the<Shell>().spec;
        user().set(spec.bests()[0].best, last);
        open(home);
        ASSERT_TRUE(player.tap("开始")) << home;
        EXPECT_TRUE(player.waitFor([&] { return scene() == spec.playScene(); })) << home;
        EXPECT_TRUE(user().meets(spec.bests()[1].when)) << home;
    }
}

TEST_F(FinishedPack, AListOfLevelsOpensWhatTheServerTellsLate) {
    constexpr const char* list = "VidirIzozSelectLevel";
    if (!engine::scenes::find(list)) return;  // the build has only some of the games
    open(list);
    player.wait(0.5);
    ASSERT_FALSE(player.sees("12"));
    user().set("best_easy_level", 12);
    user().total_completed = 12;
    player.wait(0.5);
    EXPECT_TRUE(player.sees("12"));
}

}  // namespace Tovani::Game::test

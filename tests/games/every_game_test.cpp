#include <gtest/gtest.h>
#include <strings.h>

#include "app/play/display.h"
#include "app/play/monkey.h"
#include "app/play/playthrough.h"
#include "engine/core/random.h"
#include "engine/data/date_time.h"
#include "engine/data/settings.h"
#include "engine/data/wall_clock.h"
#include "engine/scene/scenes.h"
#include "platform/catalogue/catalogue.h"
#include "tests/new_phone.h"

namespace {

struct BuiltGame {
    const Tovani::Game::GameSpec* spec;
    std::string folder;  // "agile/zo", which names its test
};

void PrintTo(const BuiltGame& game, std::ostream* out) { *out << game.folder; }

std::vector<BuiltGame> builtGames() {
    std::vector<BuiltGame> games;
    for (const auto& spec : Tovani::Game::catalogue()) {
        if (!engine::scenes::find(spec.dappid)) continue;
        std::string folder(spec.code);
        std::error_code elsewhere;
        for (const auto& category : std::filesystem::directory_iterator("games", elsewhere))
            for (const auto& game : std::filesystem::directory_iterator(category, elsewhere))
                if (strcasecmp(game.path().filename().c_str(), folder.c_str()) == 0)
                    folder = game.path().lexically_relative("games");
        games.push_back({&spec, folder});
    }
    return games;
}

class Game : public testing::TestWithParam<BuiltGame> {
protected:
    Game() {
        newPhone();
        engine::dice().seed(1);
    }
    ~Game() override {
        engine::stage().clear();
        engine::wallClock().followSystem();
    }
};

TEST_P(Game, WinsItsFruitAndStandsAMonkey) {
    const auto& game = *GetParam().spec;
    app::Display display(108, 192);
    app::VirtualPlayer player;
    // Drawing is nearly all that the test costs: long play is drawn less often.
    double drawnOftenUntil = 120;
    player.runFrame = [&] {
        display.drawsEvery = player.now() < drawnOftenUntil ? 17 : 173;
        display.runFrame();
    };
    app::LocalAccount account(app::withFruit(game));
    app::enterFromTree(game);
    SCOPED_TRACE("to see it: ./shot " + GetParam().folder + " --seed 1 --play --monkey 80 --out a.png@end");

    const app::Verdict played = app::playThrough(player, account, game);
    ASSERT_TRUE(played.good) << played.line;
    drawnOftenUntil = player.now() + 120;
    const app::Verdict shaken = app::monkey(player, &game, 80, 1);
    EXPECT_TRUE(shaken.good) << shaken.line;
}

INSTANTIATE_TEST_SUITE_P(Every, Game, testing::ValuesIn(builtGames()));

}  // namespace

/*
 * Runs four tests on each game of the catalogue that has a scene in this build: one wins it and
 * then lets the monkey loose on it, one leaves a run and checks that the record rests, one looks
 * through its panels for layout faults, and one only looks on. builtGames() makes the list of
 * parameters, and the fixture gives each test a new phone, a fixed seed and covered screen edges.
 * Stage, dice, sounds and wall clock are shared by the whole process. So the account must be made
 * before the game is entered from the tree.
 */
#include <gtest/gtest.h>
#include <strings.h>

#include "app/play/game_player.h"
#include "app/play/layout.h"
#include "app/play/monkey.h"
#include "app/play/playthrough.h"
#include "engine/core/random.h"
#include "engine/data/date_time.h"
#include "engine/data/settings.h"
#include "engine/data/wall_clock.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/shell.h"
#include "platform/look/hand.h"
#include "tests/new_phone.h"

namespace {

// spec points at the catalogue's own entry, not at a copy.
struct BuiltGame {
    const Tovani::Game::GameSpec* spec;
    std::string folder;  // "agile/zo", which names its test
};

// GoogleTest finds this by argument-dependent lookup, so it must stay in the namespace of
// BuiltGame. Without it a failure would show the parameter as raw bytes.
void PrintTo(const BuiltGame& game, std::ostream* out) { *out << game.folder; }

// Looks for the folder below the working directory, without regard to case. A code "Zo" becomes
// "agile/zo"; after that no bare file name can equal it, so the first match stays. Without a match
// the plain code remains, and the test still runs.
std::vector<BuiltGame> builtGames() {
    std::vector<BuiltGame> games;
    for (const auto& spec : Tovani::Game::catalogue()) {
        if (!engine::scenes::find(spec.dappid)) continue;
        std::string folder(spec.code);
        std::error_code elsewhere;
        // With the error code a folder that can't be opened, or a plain file among the categories,
        // gives an empty loop instead of an exception.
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
    // Seed and insets are the ones that the ./shot line in the first test passes, so that a
    // failure can be seen again there. Change them together.
    Game() {
        newPhone();
        engine::dice().seed(1);
        engine::stage().topInset = 90, engine::stage().bottomInset = 144;  // as much as any phone covers
    }
    // Runs after the locals of the test body are gone. Insets and clock are global and would
    // otherwise reach into the next test.
    ~Game() override {
        engine::stage().clear();
        engine::stage().topInset = engine::stage().bottomInset = 0;
        engine::wallClock().followSystem();
    }

    // The hands are switched off first, so that they don't count in the layout, and they stay off
    // afterwards. Faults are added without ending the test, so one run tells them all.
    static void inspect(app::Display& display, app::VirtualPlayer& player, const std::string& where) {
        for (auto* hand : engine::stage().all<look::Hand>()) hand->object().setActive(false);
        for (const std::string& fault : app::layoutFaults(display, player)) ADD_FAILURE() << where << ": " << fault;
    }
};

TEST_P(Game, WinsItsFruitAndStandsAMonkey) {
    const auto& game = *GetParam().spec;
    app::Display display(108, 192);
    app::VirtualPlayer player;
    // Drawing is nearly all that the test costs: long play is drawn less often.
    double drawnOftenUntil = 120;
    // The level count as of the frame before. From 3 to 4 passes, from 3 to 5 fails; since it then
    // follows the new number, one jump is told once.
    int levels = 0;
    // Holds references to the locals around it, so the player may run frames only while they live.
    player.runFrame = [&] {
        display.drawsEvery = player.now() < drawnOftenUntil ? 17 : 173;
        display.runFrame();
        if (!game.farm.levelTask) return;
        const int now = Tovani::Game::GameRecord::of(game).user().number(game.shownValue());
        EXPECT_LE(now, levels + 1) << "the fruit promises to ripen with a level, and counts one for two";
        levels = now;
    };
    app::LocalAccount account(app::withFruit(game));
    app::enterFromTree(game);
    SCOPED_TRACE("to see it: ./shot " + GetParam().folder +
                 " --insets 90,144 --seed 1 --play --monkey 80 --out a.png@end");

    const app::Verdict played = app::playThrough(player, account, game);
    ASSERT_TRUE(played.good) << played.line;
    player.wait(4);  // the chest opens
    inspect(display, player, "its own result");
    // Winning may have taken longer than the first 120 seconds, so the monkey gets a new span of
    // frequent drawing.
    drawnOftenUntil = player.now() + 120;
    const app::Verdict shaken = app::monkey(player, &game, 80, 1);
    EXPECT_TRUE(shaken.good) << shaken.line;
}

TEST_P(Game, GivesItsFruitAlsoToWhoLeavesTheRun) {
    const auto& game = *GetParam().spec;
    if (game.form == Tovani::Game::Form::level || game.gameOver.lowerIsBetter) return;  // won by an end alone
    app::VirtualPlayer player;
    app::LocalAccount account(app::withFruit(game));
    app::enterFromTree(game);
    const app::Verdict left = app::playAndLeave(player, account, game);
    EXPECT_TRUE(left.good) << left.line;
    // Compares the record as one text in the form in which it is sent, so a change in any field
    // sent shows.
    const auto record = [&] { return asSent(Tovani::Game::GameRecord::of(game).user()).toText(); };
    const std::string kept = record();
    engine::sounds().forgetPlayed();  // those of the result and its chest
    player.wait(10);
    EXPECT_EQ(record(), kept) << "it goes on behind its result";
    for (const auto& sound : engine::sounds().lastPlayed()) ADD_FAILURE() << "behind the result sounds " << sound.name;
}

// Seven digits, so that scores and purses are laid out at a great width.
constexpr int fortune = 1'234'567;

/// As after years of play.
void makeLate(const Tovani::Game::GameSpec& game, int level) {
    using Tovani::Game::Unit;
    // Only those that the game's record declares are filled; the other names are passed over.
    static constexpr Tovani::Game::Name purses[]{"gold_coins", "money", "stars", "ruby", "diamond"};
    auto& record = Tovani::Game::GameRecord::of(game);
    // A best counted in levels or grades gets the level, since a fortune would be no level. With
    // level 120 such a field holds 120, and a score holds 1,234,567. Value and best are set alike.
    for (const auto& best : game.bests()) {
        const Unit unit = game.unitOf(best.best);
        const bool levels = unit == Unit::level || unit == Unit::grade;
        for (const auto field : {best.value, best.best}) record.user().set(field, levels ? level : fortune);
    }
    for (const auto& field : game.record.fields)
        if (std::ranges::find(purses, field.name) != std::end(purses)) record.user().set(field.name, fortune);
    record.save();
}

// One above the stored best, so 1,234,567 becomes 1,234,568. Where less is better, 999 undercuts a
// best of that size.
void beatTheBest(const Tovani::Game::GameSpec& game, Tovani::Game::GameUser& user) {
    for (const auto& best : game.bests())
        user.set(best.value, game.gameOver.lowerIsBetter ? 999 : user.number(best.best) + 1);
}

TEST_P(Game, KeepsTextsAndButtonsInSight) {
    const auto& game = *GetParam().spec;
    app::Display display(540, 960);
    app::VirtualPlayer player;
    // Optional, because enter() replaces it: emplace ends the old account before it builds the
    // next.
    std::optional<app::LocalAccount> account;
    const auto enter = [&](int level) {
        newPhone();
        account.emplace(app::withFruit(game, engine::Json().set("gem", fortune)));
        makeLate(game, level);
        app::enterFromTree(game);
    };
    // The class must be named here: a bare inspect would mean this lambda itself.
    const auto inspect = [&](const std::string& where) { Game::inspect(display, player, where); };
    const auto play = [&] {
        // Eight steps with the late record, then, if there is still no run, a new start at level 1
        // and eight more.
        for (int step = 0; step < 16 && !app::inPlay(); ++step) {
            if (step == 8) enter(1);  // it has fewer levels
            app::stepTowardsPlay(player, game);
        }
        return app::inPlay();
    };

    enter(120);
    player.wait(1);
    inspect("the first panel");
    if (player.sees("接旨")) player.tap("接旨"), player.wait(1), inspect("the start panel");
    // The entry scene has just been inspected and the play scene comes below; the others are
    // entered directly.
    for (const auto scene : game.scenes) {
        if (scene == game.entryScene() || scene == game.playScene()) continue;
        app::enterFromTree(game, scene);
        player.wait(1);
        inspect(std::string(scene));
    }

    app::enterFromTree(game);
    player.wait(0.2);
    ASSERT_TRUE(play()) << player.texts();
    player.wait(1);
    inspect("play");
    player.key("escape");
    player.wait(0.6);
    inspect("pause");

    for (const auto outcome : {Tovani::Game::Outcome::over, Tovani::Game::Outcome::lost}) {
        player.the<Tovani::Game::Shell>().replay();
        player.frame();
        ASSERT_TRUE(play()) << player.texts();
        const bool lost = outcome == Tovani::Game::Outcome::lost;
        // Looked up only after play(), which may have entered the game anew and so replaced the
        // shell.
        auto& shell = player.the<Tovani::Game::Shell>();
        // Written before the run ends, so that the result finds a new best. The lost run leaves
        // the numbers alone and brings a reason to show instead.
        if (!lost) beatTheBest(game, shell.user());
        shell.endRun({.outcome = outcome, .reason = lost ? "撞到刺球了" : "", .delay = 0});
        player.wait(3.5);
        inspect(lost ? "a lost run" : "the result");
    }
}

TEST_P(Game, OutlastsANewcomerWhoOnlyLooksOn) {
    const auto& game = *GetParam().spec;
    if (game.code == "Maths") return;  // a game against the clock
    app::VirtualPlayer player;
    app::LocalAccount account(app::withFruit(game));
    app::enterFromTree(game);
    player.frame();
    // Steps only as far as the run; from there on nothing is touched for 20 seconds.
    for (int step = 0; step < 8 && !app::inPlay(); ++step) app::stepTowardsPlay(player, game);
    ASSERT_TRUE(app::inPlay()) << "no way into a run: " << player.texts();
    player.wait(20);
    EXPECT_TRUE(app::inPlay()) << "the first run is over, though nobody has touched it: it must wait for its player\n"
                               << player.texts();
}

// The tests are numbered by their place in the list, as in
// Every/Game.KeepsTextsAndButtonsInSight/0, so a number can mean another game in another build.
INSTANTIATE_TEST_SUITE_P(Every, Game, testing::ValuesIn(builtGames()));

}  // namespace

#include "platform/gameframework/reward/earnings.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"
#include "tests/account/bad_weather.h"
#include "tests/games/play_test.h"
#include "tests/new_phone.h"

namespace Tovani::Game::test {

using namespace engine;

/// A player who rides through dead spots, and plays. Each new best earns the same; the day's water tells what the
/// chests have shown him.
class EarningsTest : public Tovani::test::InBadWeather<Tovani::test::PlayTest> {
protected:
    void live(std::uint64_t seed);

    void newBest() {
        the<Shell>().user().score = ++score;
        earned += 2.5_dec;
    }
    /// Of another game, as its own shell would tell of it.
    void playSnake() {
        badWeather("SnakeGameOver", "Snake");
        GameRecord& snake = GameRecord::of(*findByDappid("Snake"));
        snake.startRun();
        snake.user().score = ++score;
        snake.GameOverUpdate();
        earned += 2.5_dec;
        earnings::collect(snake, Chest::opens);
    }
    void play() {
        open("2048Main");
        ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
        if (dice.chance(0.3f)) {
            newBest();
            the<Shell>().tellProgress();
            if (dice.chance(0.5f)) look();
        }
        if (dice.chance(0.8f)) newBest();
        the<Shell>().endRun({.delay = 0});
    }
    /// The answers to what is under way come after all that he does when he wakes it.
    void sleep() {
        control("no-faults");
        const char* kinds[] = {"cut", "status", "lost", "delay"};
        control("fault",
                server::Json().set("kind", dice.pick(kinds)).set("endpoint", "g2048ClassicGameOver").set("ms", 60));
        play();
        player.frame();
        sitOut(600);
        open(dice.chance(0.5f) ? "Shop" : "FarmTree");
        for (int frames = 0; frames < 10; ++frames) {
            http().waitIdle(0.002f);
            player.frame();
        }
    }
    void killApp() {
        AccountOwned::forgetAll();
        open("Shop");
    }
    void look() {
        answers();
        player.wait(dice.range(0, 3));  // he may go on before the chest's lid opens
        answers();
        player.frame();
    }
    /// At midnight the day's water begins anew: he is never at it then.
    void sitOut(int seconds) {
        told += BaseUser::GetDayWater() - seen;
        pass(seconds);
        while (DateTime::now().hour() == 23) pass(3600);
        seen = BaseUser::GetDayWater();
    }

    Decimal earned, told, seen, paid;
    int score = 0;
};

void EarningsTest::live(std::uint64_t seed) {
    dice = Random(seed);
    fairWeather();
    newPhone();
    earned = told = 0;
    seen = BaseUser::GetDayWater();
    const bool blind = dice.chance(0.3f);  // the game's record can't be had
    for (int step = 0; step < 25; ++step) {
        badWeather("g2048ClassicGameOver", "g2048Classic");
        if (blind)
            control("fault", server::Json().set("kind", "status").set("endpoint", "g2048Classic").set("times", 9));
        switch (dice.range(0, 9)) {
            case 0: killApp(); break;
            case 1: open("Shop"); break;
            case 2: open("FarmTree"); break;
            case 3: sleep(); break;
            case 4: playSnake(); break;
            default: play(); break;
        }
        look();
        sitOut(dice.range(0, dice.chance(0.2f) ? 7200 : 90));
    }

    for (int visits = 0; visits < 4; ++visits) {
        control("no-faults");
        http().offline = false;
        sitOut(20 * 3600);
        open("Shop");
        look();
        player.wait(2);
    }
    sitOut(0);
    EXPECT_EQ(told.toText(), earned.toText());
    Decimal all;
    for (const char* game : {"2048Classic", "Snake"})
        GameRecord::of(*findByDappid(game)).Register([&](const GameUser* now) { all += now ? now->gain_water : 0; });
    answers();
    EXPECT_EQ((all - std::exchange(paid, all)).toText(), earned.toText());
}

TEST_F(EarningsTest, WhatWasEarnedIsWhatWasPaid) {
    Tovani::test::eachSeed(3, [this](std::uint64_t seed) { live(seed); });
}

}  // namespace Tovani::Game::test

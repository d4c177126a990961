/*
 * Drives game records through runs, registrations and game-over reports, and checks that bests,
 * gains and purchases are neither lost nor counted twice when answers fail, come late or repeat.
 * ToyGame writes a result into a game's record and closes the run; the fixture then registers,
 * reports or tells kept reports and looks at the requests that went out. GameRecord::of gives the
 * same record to whoever asks for a game, so toy, helpers and test body work on one state. Faults
 * and prepared answers are set before the call that should meet them, and answers() has to run
 * before a callback's result is read.
 */
#include "platform/gameframework/record/game_record.h"

#include "platform/catalogue/catalogue.h"
#include "tests/account/app_test.h"
#include "tests/new_phone.h"

namespace Tovani::Game::test {

using engine::Json;

/// Plays any game of the catalogue to a given result.
class ToyGame {
public:
    // The first best that has marks is chosen, and the game's first best where none has; a game
    // without a best would break the initialiser.
    explicit ToyGame(const GameSpec& game) : record(GameRecord::of(game)), best(game.bests()[0]) {
        for (const Best& candidate : game.bests())
            if (candidate.marks) {
                best = candidate;
                break;
            }
    }

    // One whole run: start, result, close. startRun has to come first, because GameOverUpdate
    // returns true once for a started run and false when it is called again.
    void run(int result) {
        record.startRun();
        // A best may hold only while another field has a certain value, so that field is set
        // before the run is judged.
        if (!best.when.field.empty()) record.user().set(best.when.field, best.when.is);
        // For a best that is read from total_completed the result goes in as the level; the total
        // itself is written below only where the game does its own counting.
        record.user().set(best.value == "total_completed" ? "level" : best.value, result);
        if (record.user().game->gameOver.completion.total == Total::countedByGame)
            record.user().total_completed = result;
        EXPECT_TRUE(record.GameOverUpdate());
    }

    GameRecord& record;
    Best best;
};

class GameRecordTest : public Tovani::test::AppTest {
protected:
    // True if the registration was answered with a user; a null user is a failure. Success or not,
    // the callback has to come exactly once. It writes to locals of this method, so answers() must
    // bring it before the return.
    bool registers(const GameSpec& game) {
        int answered = 0, calls = 0;
        GameRecord::of(game).Register([&](const GameUser* user) {
            answered += user != nullptr;
            calls++;
        });
        answers();
        EXPECT_EQ(calls, 1);
        return answered == 1;
    }
    // Works like registers(), for a report. A null answer can also mean that no request was sent,
    // as for a result that is no new best, so tests that need the difference count the requests
    // too.
    bool reports(const GameSpec& game, RunKind kind = RunKind::normal) {
        int answered = 0, calls = 0;
        GameRecord::of(game).SendGameOver(
            [&](const GameOver* over) {
                answered += over != nullptr;
                calls++;
            },
            kind);
        answers();
        EXPECT_EQ(calls, 1);
        return answered == 1;
    }
    /// The water that a chest would show.
    engine::Decimal tellKept() {
        engine::Decimal shown;
        // Gains are added up however many reports are told. A result of 0 therefore covers both
        // nothing kept and nothing gained.
        tellKeptReports([&](const GameOver& gains) { shown += gains.gain_water; }, [] {});
        answers();
        return shown;
    }
    // Needs the request to be the only one since the last newRequests(), which empties the list. A
    // test that made others has to call newRequests() first.
    void expectSent(const GameSpec& game, const std::string& path) {
        const Json::List sent = newRequests();
        ASSERT_EQ(sent.size(), 1);
        EXPECT_EQ(sent[0]["path"].text(), (game.api == Api::games ? "/games/api/" : "/platform/api/") + path);
        // The server's own judgement of the signature; on failure the text that it was computed
        // over is printed.
        EXPECT_EQ(sent[0]["sign"].text(), "right") << sent[0]["signed_over"].toText();
    }
};

TEST_F(GameRecordTest, EveryGameRegistersAndReportsItsNewBests) {
    for (const GameSpec& game : catalogue()) {
        SCOPED_TRACE(game.code);
        ToyGame toy(game);
        // Nothing has been registered yet, so a registration is due whatever the game's interval.
        EXPECT_TRUE(toy.record.isDue(game.registration.checkHours));
        EXPECT_TRUE(registers(game));
        expectSent(game, game.registerPath());

        toy.run(7);
        EXPECT_GE(toy.record.user().action, 1);
        EXPECT_TRUE(reports(game));
        expectSent(game, game.gameOverPath());

        // A second 7 is no new best. It is reported only by games that report each end or that
        // never reset their action, and otherwise no request may leave.
        toy.run(7);
        const bool again = game.gameOver.reportsAlways || game.gameOver.actionReset == ActionReset::never;
        EXPECT_EQ(reports(game), again);
        EXPECT_EQ(newRequests().size(), again);

        // The whole record is compared as text, so a refused registration can't change even one
        // field unnoticed.
        const std::string record = engine::toJson(toy.record.user());
        fault("error");
        EXPECT_FALSE(registers(game));
        EXPECT_EQ(engine::toJson(toy.record.user()), record);
        // Drops the refused request, or the next game's expectSent() would find two.
        newRequests();
    }
}

TEST_F(GameRecordTest, WhatAnyGamesReportEarnsComesOnceWhateverBecomesOfIt) {
    const char* kinds[] = {"error", "status", "lost", "cut", "late"};
    int games = 0;
    for (const GameSpec& game : catalogue()) {
        // The faults go round the catalogue in turn: the first game meets error, the fifth late,
        // the sixth error again.
        const char* kind = kinds[games++ % std::size(kinds)];
        SCOPED_TRACE(concat(game.code, ": ", kind));
        ToyGame toy(game);
        EXPECT_TRUE(registers(game));
        toy.run(7);
        fault(kind);
        // The report is kept before it is told. The first telling meets the fault and shows
        // nothing, so the gain now depends on what was stored.
        keepReport(toy.record, Chest::none);
        EXPECT_EQ(tellKept(), 0);
        AccountOwned::forgetAll();  // as when the app is killed
        for (int tries = 0; tries < 2; ++tries) {
            wait(0.1);
            tellKept();
        }
        // The amount is read from the record rather than from the tellings, since a gain may also
        // arrive with the registration. 2.5 means once, 5 would mean twice.
        EXPECT_TRUE(registers(game));
        EXPECT_EQ(toy.record.user().gain_water, 2.5_dec);
    }
}

TEST_F(GameRecordTest, GainsCountBesideAnErrorUnlessTheyOnlyRepeatWhatWasSent) {
    ToyGame gems(*findByDappid("VidirIzoz"));
    registers(gems.record.game());
    // These amounts go out with the report, and the answers below are compared with them.
    gems.record.user().gain_cash_voucher = 3;
    gems.record.user().gain_dot = 4;
    gems.run(7);
    keepReport(gems.record, Chest::opens);
    // Both amounts equal what was sent, 3 and 4, so beside an error they count as a mere echo and
    // not as gains.
    answerWith(R"({"error":1,"gain_cash_voucher":3.00,"gain_dot":4})");
    EXPECT_EQ(tellKept(), 0);
    // Here gain_dot is 0.5 and not the 4 that was sent, so the answer is no echo and counts as a
    // whole: vouchers go from 3 to 6, and 2.5 water is shown.
    answerWith(R"({"error":1,"gain_cash_voucher":3.00,"gain_dot":0.5,"gain_water":2.5})");
    EXPECT_EQ(tellKept(), 2.5_dec);
    EXPECT_EQ(gems.record.user().gain_cash_voucher, 6) << "as much as all before";
    newRequests();
    tellKept();
    EXPECT_EQ(newRequests().size(), 0u) << "it's told";
}

TEST_F(GameRecordTest, AGameWhoseRecordIsAlwaysRefusedPaysFromTheTenthRefusalOn) {
    const auto refuse = [this](int times) {
        control("fault", Json().set("kind", "error").set("endpoint", "Snake").set("times", times));
    };
    ToyGame snake(*findByDappid("Snake"));
    snake.run(40);
    keepReport(snake.record, Chest::opens);
    refuse(1000);
    // Stops one short of finalRefusals, so the deciding attempt comes after the loop. The count
    // has to survive forgetAll(), and an offline attempt must not raise it, or the limit would be
    // reached about halfway.
    for (int refusals = 1; refusals < finalRefusals; ++refusals) {
        EXPECT_EQ(tellKept(), 0) << refusals;
        AccountOwned::forgetAll();  // as when the app is killed
        engine::http().offline = true;
        EXPECT_EQ(tellKept(), 0) << "silence is no refusal";
        engine::http().offline = false;
    }
    // A bad status in place of the deciding refusal pays nothing yet; the attempt after the wait
    // does.
    fault("status", "SnakeGameOver");
    EXPECT_EQ(tellKept(), 0);
    wait(0.1);
    EXPECT_EQ(tellKept(), 2.5_dec);

    // The server comes to its senses, with what was earned on another phone: its record counts, and it has its ten
    // refusals again.
    snake.run(50);
    keepReport(snake.record, Chest::opens);
    fault("status", "SnakeGameOver");
    EXPECT_EQ(tellKept(), 0);
    control("no-faults");
    control("account", Json().set("records", Json().set("Snake", Json().set("gain_water", 9))));
    wait(0.1);
    EXPECT_EQ(tellKept(), 2.5_dec);
    EXPECT_TRUE(registers(snake.record.game()));
    // The account's 9 and the 2.5 of the run it has now accepted. The 2.5 paid for the refused run
    // is not added on top.
    EXPECT_EQ(snake.record.user().gain_water, 11.5_dec);
    AccountOwned::forgetAll();
    snake.run(60);
    keepReport(snake.record, Chest::opens);
    // A single refusal now merely delays the gain. Had the old count been kept, this refusal would
    // have paid at once.
    refuse(1);
    EXPECT_EQ(tellKept(), 0);
    EXPECT_EQ(tellKept(), 2.5_dec);
}

TEST_F(GameRecordTest, ARunsRewardIsToldFromWhatTheSamePlayerHasEarnedOnAnotherPhone) {
    ToyGame snake(*findByDappid("Snake"));
    engine::Decimal earned;
    int score = 0;
    for (const auto begin : {newPhone, AccountOwned::forgetAll}) {  // the second as when the app is started again
        for (const char* kind : {"", "status", "cut"}) {
            SCOPED_TRACE(concat(begin == newPhone ? "new phone, " : "", kind));
            begin();
            // Seven more are earned elsewhere before each run. In the first pass the account holds
            // 7 and the run makes it 9.5; in the second it holds 16.5 and ends at 19.
            earned += 7;
            control("account", Json().set("records", Json().set("Snake", Json().set("gain_water", earned))));
            snake.run(score += 10);
            fault(kind, "SnakeGameOver");
            keepReport(snake.record, Chest::opens);
            // The gain may come with the first telling or with the one after the wait, so the two
            // are summed and must make 2.5 together.
            engine::Decimal shown = tellKept();
            wait(0.1);
            shown += tellKept();
            EXPECT_EQ(shown, 2.5_dec);
            EXPECT_TRUE(registers(*findByDappid("Snake")));
            EXPECT_EQ(snake.record.user().gain_water, earned += 2.5_dec);
        }
    }
}

TEST_F(GameRecordTest, ARewardCountsOnceThoughARegistrationIsAnsweredMeanwhile) {
    ToyGame snake(*findByDappid("Snake"));
    const auto answerOfRegistration = [this](const char* text) {
        control("fault", Json().set("kind", "answer").set("endpoint", "Snake").set("reason", text));
    };
    registers(*findByDappid("Snake"));
    snake.run(40);
    // The report is held back for 200 ms so that the registration overtakes it with an answer that
    // already contains the gain. The report's own answer must then not add 2.5 again.
    control("fault", Json().set("kind", "delay").set("endpoint", "SnakeGameOver").set("ms", 200));
    answerOfRegistration(R"({"error":0,"gain_water":2.5})");
    snake.record.SendGameOver([](const GameOver*) {});
    registers(*findByDappid("Snake"));
    EXPECT_EQ(snake.record.user().gain_water, 2.5_dec);

    answerOfRegistration(R"({"error":0,"gain_water":2.5})");
    snake.record.Register([](const GameUser*) {});
    // The reverse case: this gain is newer than the answer under way. Replacing the amount with
    // the answer's 2.5 would lose it; the right sum is 5.
    snake.record.user().gain_water += 2.5_dec;  // another report's, of which this answer doesn't know
    answers();
    EXPECT_EQ(snake.record.user().gain_water, 5_dec);
}

TEST_F(GameRecordTest, ARegistrationNeverTakesBackWhatThePlayerReached) {
    const GameSpec& game = *findByDappid("Snake");
    ToyGame snake(game);
    snake.run(40);
    registers(game);
    const int played = snake.record.user().play;

    snake.record.user().music = 0;
    // The request leaves with a best of 40. The 55, the muted music and the score of 12 come
    // afterwards, so the answer can't know of them and must not overwrite them.
    snake.record.Register([](const GameUser*) {});
    snake.run(55);  // before the answer comes
    snake.record.startRun();
    snake.record.user().score = 12;
    answers();
    const GameUser& user = snake.record.user();
    EXPECT_EQ(user.best_score, 55);
    EXPECT_EQ(user.score, 12);
    EXPECT_EQ(user.music, 0);
    // One more play for the run that reached 55; the run that has merely started doesn't count
    // yet.
    EXPECT_EQ(user.play, played + 1);
}

TEST_F(GameRecordTest, ARegistrationSettlesWhatWasReachedAlsoWhereItsAnswerLeavesZerosOut) {
    ToyGame gems(*findByDappid("Zaz"));
    gems.run(7);
    EXPECT_EQ(gems.record.user().action, 1);
    // The answer has no action field. The action must still fall from 1 to 0, or the equal result
    // below would look like a new best.
    answerWith(R"({"error":0,"level":7,"best_level":7})");
    EXPECT_TRUE(registers(*findByDappid("Zaz")));
    gems.run(7);
    EXPECT_EQ(gems.record.user().action, 0) << "no new best";
}

TEST_F(GameRecordTest, SomeGamesRegisterWithTheUidThatTheirRecordHolds) {
    for (auto [dappid, kept] : {std::pair{"DuvuD", true}, {"zidaVido", false}}) {
        GameRecord& record = GameRecord::of(*findByDappid(dappid));
        record.user().set("uid", "7");
        record.Register([](const GameUser*) {});
        // Read before answers(), so it shows what sending the registration does to the uid and not
        // what the answer does.
        EXPECT_EQ(record.user()["uid"].text() == "7", kept) << dappid;
        answers();
    }
}

TEST_F(GameRecordTest, ANewPhoneGetsItsHintsBackWithThoseBoughtMeanwhile) {
    const GameSpec& game = *findByDappid("VidirIzoz");
    GameRecord& record = GameRecord::of(game);
    ToyGame(game).run(1);
    record.user().set("hints", 50);
    registers(game);

    // The account holds 50 hints and the new phone none. 20 are added while the registration is
    // under way, and the answer has to join the two: neither 50 nor 20 would be right.
    newPhone();
    record.Register([](const GameUser*) {});
    record.startRun();
    record.user().add("hints", 20);
    answers();
    EXPECT_EQ(record.user().number("hints"), 70);
}

TEST_F(GameRecordTest, HintsThatWereSpentBeforeTheFirstPassedLevelStaySpent) {
    const GameSpec& game = *findByDappid("Veriz");
    ASSERT_TRUE(registers(game));
    // Zero is the critical value: taken for a missing field, it would let the server's 5 come
    // back.
    for (const int hints : {5, 0}) {
        GameRecord::of(game).user().set("hint", hints);
        ASSERT_TRUE(registers(game));
        EXPECT_EQ(GameRecord::of(game).user().number("hint"), hints);
    }
}

/// The account has 500 from another phone; 7 more are earned here before the first registration, 2 until its answer.
TEST_F(GameRecordTest, WhatAnAccountOwnsOutlastsAFirstRegistrationThatFailsOrComesLate) {
    // asked is the number of registrations sent without waiting; before and meanwhile are amounts
    // earned. With two under way and 2 earned meanwhile the sum is 502: the second answer may add
    // neither the 500 nor the 2 again.
    const struct {
        const char *how, *fault;
        int asked, before, meanwhile;
    } cases[] = {{"in time", "", 1, 0, 0},       {"late", "", 1, 0, 2},         {"after a run", "", 1, 7, 0},
                 {"two under way", "", 2, 0, 2}, {"refused", "error", 1, 7, 2}, {"answered unseen", "lost", 1, 7, 2}};
    for (const auto& [dappid, field] : {std::pair{"vezodAzazeveZive", "gold_coins"},
                                        {"ZozAdeduVavo", "hint"},
                                        {"ZorureDid", "gold_coins"},
                                        {"miner", "gain_gold"}}) {
        const GameSpec& game = *findByDappid(dappid);
        GameRecord& record = GameRecord::of(game);
        const auto earn = [&](int amount) {
            // Returns before startRun, so that a case without earnings has no run either.
            if (amount == 0) return;
            record.startRun();
            record.user().add(field, amount);
        };
        for (const auto& [how, kind, asked, before, meanwhile] : cases) {
            SCOPED_TRACE(concat(dappid, ": ", how));
            newPhone();
            control("account", Json().set("records", Json().set(dappid, Json().set(field, 500).set("play", 20))));
            earn(before);
            record.GameOverUpdate();
            if (*kind) fault(kind);
            for (int i = 0; i < asked; ++i) record.Register([](const GameUser*) {});
            earn(meanwhile);
            answers();
            // Makes up for a first registration that was refused or whose answer was lost. The run
            // earned meanwhile is then closed and registered too, which puts its amount on the
            // server.
            registers(game);
            record.GameOverUpdate();
            registers(game);
            EXPECT_EQ(record.user().number(field), 500 + before + meanwhile);
            newPhone();
            registers(game);
            EXPECT_EQ(record.user().number(field), 500 + before + meanwhile) << "on the server";
            // For the refused case: 500, 7 and 2 make 509, and after spending 400 the registration
            // must leave 109 and not restore the larger amount.
            record.user().add(field, -400);
            registers(game);
            EXPECT_EQ(record.user().number(field), 100 + before + meanwhile) << "what is spent stays so";
        }
    }
}

TEST_F(GameRecordTest, AShorterTimeIsBetterWhereTheCatalogueSaysSo) {
    const GameSpec& game = *findByDappid("fifteenPuzzle");
    ToyGame puzzle(game);
    const Name best = puzzle.best.best;
    // Each pair is a time and the best expected after it. 40 is slower than 30, and 0 is no time
    // at all, so both leave 30 standing; 25 beats it. The action is 1 just where the run set the
    // best.
    const std::pair<int, int> runs[] = {{30, 30}, {40, 30}, {0, 30}, {25, 25}};
    for (const auto& [time, expected] : runs) {
        puzzle.run(time);
        EXPECT_EQ(puzzle.record.user().number(best), expected);
        EXPECT_EQ(puzzle.record.user().action, time == expected);
    }
}

TEST_F(GameRecordTest, OneEndCountsOnceAndAChallengeIsAlwaysReported) {
    const GameSpec& game = *findByDappid("Snake");
    ToyGame snake(game);
    snake.run(9);
    EXPECT_FALSE(snake.record.GameOverUpdate());
    EXPECT_EQ(snake.record.user().play, 1);
    // 3 is below the best of 9, so a normal run would not be reported. As a challenge it goes out
    // all the same, marked with type 1.
    snake.run(3);
    EXPECT_TRUE(reports(game, RunKind::challenge));
    EXPECT_EQ(newRequests().back()["body"]["type"].toInt(), 1);

    const GameSpec& plane = *findByDappid("rovozOderi");  // its reports know no challenge
    ToyGame(plane).run(9);
    ToyGame(plane).run(3);
    EXPECT_FALSE(reports(plane, RunKind::challenge));
}

TEST_F(GameRecordTest, ASavedRecordIsReadBackWithItsOwnFieldsAndAForgottenOneStartsAnew) {
    const GameSpec& game = *findByDappid("Veriz");
    GameRecord& record = GameRecord::of(game);
    record.user().set("hint", 4);
    record.user().set("current_pack_name", "Master");
    record.save();
    // A second record built straight from the settings, as a restarted app would have it;
    // GameRecord::of would give back the one in memory.
    GameRecord restarted(game);
    EXPECT_EQ(restarted.user().number("hint"), 4);
    EXPECT_EQ(engine::toJson(restarted.user()), engine::toJson(record.user()));

    newPhone();
    EXPECT_EQ(record.user().number("hint"), 0);
    EXPECT_EQ(record.user().sound, 1);
    // Text that can't be parsed leaves a record with its starting values, here music switched on.
    engine::settings().setText(game.settingsKey(), "{broken");
    EXPECT_EQ(GameRecord(game).user().music, 1);
}

TEST_F(GameRecordTest, ALongScoreComesWithItsLevels) {
    const GameSpec& game = *findByDappid("DiamondClassic");
    // Five thousand million doesn't fit a 32-bit int, so below it is read by field name as 64
    // bits.
    answerWith(R"({"best_score":5000000000,"best_level":12})");
    EXPECT_TRUE(registers(game));
    const GameUser& user = GameRecord::of(game).user();
    EXPECT_EQ(user["best_score"].toInt64(), 5'000'000'000);
    EXPECT_EQ(user.best_level, 12);
}

TEST_F(GameRecordTest, ABestBeyondReasonIsNotTakenAndNotRead) {
    const GameSpec& game = *findByDappid("Snake");
    ToyGame snake(game);
    snake.run(40);
    // The largest 32-bit int as a best could never be beaten. It is refused from the server, where
    // the own 40 stays, and also from the settings, where the best falls back to 0.
    control("account", *Json::parse(R"({"records": {"Snake": {"best_score": 2147483647}}})"));
    EXPECT_TRUE(registers(game));
    EXPECT_EQ(snake.record.user().best_score, 40);

    snake.record.user().best_score = INT_MAX;
    snake.record.save();
    EXPECT_EQ(GameRecord(game).user().best_score, 0);
}

TEST_F(GameRecordTest, TheCountOfPlaysStopsAtItsLargest) {
    ToyGame game(*findByDappid("Snake"));
    // One more would overflow a signed int, which is undefined in C++, so the count has to stay
    // where it is.
    game.record.user().play = INT_MAX;
    game.run(1);
    EXPECT_EQ(game.record.user().play, INT_MAX);
}

}  // namespace Tovani::Game::test

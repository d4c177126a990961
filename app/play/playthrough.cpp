/*
 * Lets a game's own player play until the server has accepted a result and the fruit is open, and
 * holds the helpers that compare fruit values and enter a game. `Playthrough::run` alternates
 * between finding a way into a run and playing it. Its hook `look` runs after each frame, also in
 * the middle of a move: it reads the server's log, enforces the time limit and breaks off a move
 * that is over. The three public entries differ just in how long they play, whether they leave by
 * the pause panel and whether the hands err.
 */
#include "app/play/playthrough.h"

#include "app/play/game_player.h"
#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/first_touch.h"

namespace app {

using namespace engine;
using Tovani::FarmTreeUser;
using Tovani::Game::GameSpec;

namespace {

// Finds the value that counts up during a run and raises the record the fruit is judged by. Where
// no such pair is listed, the record's own value serves.
Tovani::Game::Name valueOfRun(const GameSpec& game) {
    const auto raised = std::ranges::find(game.bests(), game.farmValue(), &Tovani::Game::Best::best);
    return raised == game.bests().end() ? game.farmValue() : raised->value;
}

class Playthrough {
public:
    Playthrough(VirtualPlayer& player, LocalAccount& account, const GameSpec& game, double atLeast)
        : player(player), account(account), game(game), timeUp(player.now() + atLeast) {
        // Only a new best is reported.
        wanted = std::max(game.farm.target, user().number(game.farmValue()) + 1);
        watch.afterFrame = [this] { look(); };
    }

    std::optional<Random> person;  ///< the source of its errors, when the player is to be like one
    bool leaves = false;           ///< a run that is good enough

    Verdict run() {
        return watch.over([this] {
            // Must precede the first frame, because `look` reads `moves->patience`.
            if (!moves) throw std::runtime_error("the game has no player: write its tests/player.cpp");
            // Drops what was logged earlier, so that old reports don't count as accepted here.
            account.newRequests();
            player.frame();
            while (inPlay() || !won() || player.now() < timeUp) inPlay() ? playRun() : findRun();
            return concat(game.code, ": result accepted, ", hasFruit() ? "fruit opened" : "no fruit", ". ", figures());
        });
    }

private:
    // Thrown out of `look` to unwind a move from whatever wait it is in; `repeat` catches it.
    struct MoveOver {};
    // Seconds.
    static constexpr double panelLeaves = 0.3, panelComes = 0.6, resultComes = 3, longestWayToRun = 30;

    VirtualPlayer& player;
    LocalAccount& account;
    const GameSpec& game;
    const GamePlayer::Moves* moves = GamePlayer::of(game);
    const double began = player.now(), timeUp;
    Watch watch{player};
    int wanted = 0, runs = 0, accepted = 0;
    double lastRun = began;
    std::function<bool()> moveIsOver;

    Tovani::Game::GameUser& user() const { return Tovani::Game::GameRecord::of(game).user(); }
    bool hasFruit() const { return game.farm.order > 0; }
    bool fruitOpen() const {
        const auto* fruit = FarmTreeUser::GetFruitData(game.dappid);
        return fruit && !fruit->locked;
    }
    bool won() const { return accepted > 0 && (!hasFruit() || fruitOpen()); }

    std::string figures() const {
        return concat(game.farmValue(), " ", user()[game.farmValue()].text(), ", target ", game.farm.target, "; runs ",
                      runs, ", reports ", accepted, ", ", static_cast<int>(player.now() - began), " s");
    }

    void look() {
        // Reading the log on every frame would be costly; a refusal is thus noticed up to 30
        // frames late.
        if (Time::frame % 30 == 0) countReports();
        if (player.now() > timeUp + moves->patience)
            throw std::runtime_error(concat(accepted == 0 ? "no result was accepted"
                                            : won()       ? "the run doesn't end"
                                                          : "the fruit didn't open",
                                            " (", figures(), ")"));
        if (moveIsOver && moveIsOver()) throw MoveOver();
    }

    void countReports() {
        for (const Json& request : account.newRequests()) {
            const Json& answer = request["answer"];
            if (answer.isObject() && answer["error"].toInt() != 0)
                throw std::runtime_error("the server refused " + request["path"].text() + ": " +
                                         answer["reason"].text());
            // Counts just reports of a finished run that were answered with 200; other requests
            // are checked for errors alone.
            accepted += request["status"].toInt() == 200 && request["path"].text().ends_with(game.gameOverPath());
        }
    }

    bool goodEnough() const {
        // Levels, and games where less is better, come to their own end, so they are broken off
        // only if the player knows how to give up.
        const bool endsByItself = game.form == Tovani::Game::Form::level || game.gameOver.lowerIsBetter;
        if (player.now() < timeUp || (endsByItself && !moves->giveUp)) return false;
        // Once won, a run needn't reach anything more; before that the player's own test decides,
        // or else the value of the run against `wanted`.
        if (won()) return true;
        if (moves->reached) return moves->reached(player);
        return !game.gameOver.lowerIsBetter && user().number(valueOfRun(game)) >= wanted;
    }

    // Repeats the move frame by frame until the condition holds. An empty move just lets frames
    // pass.
    void repeat(const GamePlayer::Move& move, std::function<bool()> until) {
        moveIsOver = std::move(until);
        try {
            for (; !moveIsOver(); player.frame())
                if (move) move(player);
        } catch (const MoveOver&) {
        }
        // Cleared once the move is done, or a later frame would throw `MoveOver` with nobody to
        // catch it. Letting go then lifts a finger that was stopped in mid-drag.
        moveIsOver = nullptr;
        player.letGo();
    }

    void playRun() {
        ++runs;
        const auto over = [shell = Ref(player.the<Tovani::Game::Shell>())] { return !shell || !shell->playing(); };
        player.wait(panelLeaves);
        if (auto* first = stage().find<Tovani::Game::FirstTouch>(); first && first->awaited())
            player.tapAt(player.middle());
        // Pauses and errors apply to the play alone, so a person's unsteady hands can't miss the
        // buttons on the way out.
        if (person) player.thinks = moves->thinks, player.hands.errors = &*person;
        repeat(moves->play, [&] { return over() || goodEnough(); });
        player.thinks = 0, player.hands.errors = nullptr;
        const GamePlayer::Move pause = [](VirtualPlayer& finger) { finger.key("escape"); };
        // Does nothing if the run is already over. Without `giveUp` it waits for the run to end by
        // itself.
        repeat(leaves ? pause : moves->giveUp, over);
        if (player.waitFor([&] { return player.sees("暂停"); }, panelComes)) player.tap("离开");
        // Leaves the result up to three seconds to come, less if a new run starts.
        player.waitFor(inPlay, resultComes);
        lastRun = player.now();
    }

    void findRun() {
        // A player without a menu move gets 30 seconds for the first run too; with one, just the
        // overall limit in `look` applies until a run has been played.
        if (player.now() > lastRun + longestWayToRun && (runs > 0 || !moves->menu))
            throw std::runtime_error("the player finds no way into a run");
        if (scenes::current().game != game.dappid) enterFromTree(game);
        stepTowardsPlay(player, game);
    }
};

}  // namespace

Json withFruit(const GameSpec& game, Json values) {
    // Fruits named by the caller stand.
    if (!values.has("fruits")) values.set("fruits", game.farm.order);
    return values;
}

void enterFromTree(const GameSpec& game, std::string_view scene) {
    // The tree's data must be there before the challenge below, so they are fetched and awaited,
    // up to ten seconds.
    if (!FarmTreeUser::Data()) {
        FarmTreeUser::Register([](const FarmTreeUser*) {});
        http().waitIdle(10);
    }
    if (game.farm.order > 0) FarmTreeUser::Challenge(game);
    scenes::load(concat(game.dappid, "/", scene.empty() ? game.entryScene() : scene));
}

int fruitValue(const GameSpec& game) {
    const auto& user = Tovani::Game::GameRecord::of(game).user();
    const int best = user.number(game.farmValue());
    // A value under way counts just where it can rise to the target: with a record of 80 and 95 in
    // the present run this gives 95. For other games half a run says nothing yet, and the record
    // stands.
    const bool rises = game.form == Tovani::Game::Form::score && game.farm.target > 0;
    return rises && inPlay() ? std::max(best, user.number(valueOfRun(game))) : best;
}

int betterOf(const GameSpec& game, int one, int other) {
    // A negative target means that less is better: 75 and 70 give 70. With 0 for none, 0 and 75
    // fall through to `max` and give 75.
    return game.farm.target < 0 && one > 0 && other > 0 ? std::min(one, other) : std::max(one, other);
}

bool meetsTarget(const GameSpec& game, int value) {
    // 0 stands for no value, so it is ruled out before the target is asked.
    return value > 0 && Tovani::FarmTreeFruit{.target = game.farm.target}.isPassedBy(value);
}

Verdict playThrough(VirtualPlayer& player, LocalAccount& account, const GameSpec& game, double atLeast) {
    return Playthrough(player, account, game, atLeast).run();
}

Verdict playAndLeave(VirtualPlayer& player, LocalAccount& account, const GameSpec& game) {
    // With no minimum time a run may be left from its first frame on, once it is good enough.
    Playthrough playthrough(player, account, game, 0);
    playthrough.leaves = true;
    return playthrough.run();
}

Verdict playLikeAPerson(VirtualPlayer& player, LocalAccount& account, const GameSpec& game, double atLeast,
                        uint64_t seed) {
    Playthrough playthrough(player, account, game, atLeast);
    playthrough.person.emplace(seed);
    return playthrough.run();
}

}  // namespace app

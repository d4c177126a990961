/*
 * Keeps the player's fruit tree and sees to it that the server hears of passed tasks. Challenge()
 * marks the launched game, and UnlockUpdate() checks a result against its fruit, stores it in
 * `unheard` and sends it. The answer leads to one of three ends: the record is forgotten, compared
 * with a fresh tree, or sent again after a pause. `isTelling` and `pause` are shared by these
 * steps, so a new path has to keep them in step with `unheard`.
 */
#include "platform/gameframework/fruit/farm_tree_user.h"

#include <algorithm>
#include <climits>
#include <set>

#include "engine/core/log.h"
#include "engine/data/lower_case.h"
#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/account/cached_record.h"
#include "platform/account/notices.h"
#include "platform/account/renewed.h"
#include "platform/account/unheard.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/fruit/assignment_controller.h"
#include "platform/gameframework/reward/pass_banner.h"

namespace Tovani {
namespace {

constexpr const char* id = "FarmFruit";
constexpr const char* dataError = "用户数据错误！";
// The pause doubles with each new attempt up to the limit: 5, 10, 20, 40, 60, 60 seconds.
constexpr float firstPause = 5, longestPause = 60;  // seconds before the server is told again
float pause = firstPause;

// INT_MIN has no positive counterpart in an int, so it is raised by one. The task's panel takes
// std::abs of the target.
AccountRecord<FarmTreeUser> trees("FarmFruitData", {.prepare = [](FarmTreeUser& tree, const FarmTreeUser*) {
                                      // Every target can be read without its sign.
                                      for (auto& [game, fruit] : tree.lists)
                                          fruit.target = std::max(fruit.target, -INT_MAX);
                                      const auto now = engine::DateTime::now();
                                      if (TimeHelper::GetDateDiffSpan(now, tree.update_time) >=
                                          engine::TimeSpan::fromMinutes(1))
                                          tree.update_time = now;
                                  }});

// Games whose task has been shown. The transparent comparison lets a string_view be looked up
// without making a string.
std::set<std::string, std::less<>> assigned;
const Game::GameSpec* launched = nullptr;  // the last one from the tree
const Refusals refusedTrees("FarmFruitDataRefusals");
// These go together: a `launched` left behind would be marked again by the next answer to
// Register().
const AccountOwned ownedTasks([] {
    assigned.clear();
    launched = nullptr;
    FarmTreeUser::CurrentDappid.clear();
});

/// A passed task, until the server has accepted it: it's told again when there was no network, no time or no sign-in.
PhoneRecord<FarmTreeUser> unheard("FarmFruitPassed");
const Refusals refusals("FarmFruitRefusals");
// True from sending a passed task until its answer, so that TellUnheard() and a late tree don't
// send it a second time.
bool isTelling = false;

using engine::lowerCase;

void tellLater(FarmTreeUser::Callback callback);

/// Whether the tree, as far as it's known, still has to hear of the passed task.
bool isOpen(const FarmTreeUser& passed) {
    // An unknown fruit counts as open, so doubt leads to another telling. The score is tested
    // again because the target may have changed since the task was passed.
    const std::optional<FarmTreeFruit> fruit = FarmTreeUser::GetFruitUser(passed.dappid);
    return !fruit || (fruit->locked && fruit->isPassedBy(passed.fruit->best));
}

// Resetting the pause also makes IsUnheard() false for the next record until that one has needed a
// retry.
void forgetPassed() {
    refusals.forget();
    unheard.remove();
    pause = firstPause;
}

/// Where the tree shows the fruit open, or another target, there is nothing left to tell.
void tellAsTheTreeHasIt(const FarmTreeUser::Callback& callback) {
    // The record is read again after the tree has come, as it may have been heard or removed
    // meanwhile. The callback gets the tree only if the fruit is unlocked; a mere change of target
    // ends the telling silently.
    FarmTreeUser::Register([callback](const FarmTreeUser* tree) {
        const FarmTreeUser* passed = unheard.get();
        if (!passed || isTelling) return;
        if (isOpen(*passed)) return tellLater(callback);
        const FarmTreeFruit* fruit = FarmTreeUser::GetFruitData(passed->dappid);
        const bool isUnlocked = fruit && !fruit->locked;
        forgetPassed();
        if (callback && isUnlocked) callback(tree);
    });
}

// The flag is cleared before the account is compared, or a change of player would block later
// tellings. A refusal to a signed-in player is checked against the tree, because the unlock may
// have been done already. Other failures are simply tried again.
void hearOfPassed(const FarmTreeUser& record, const Answer& answer, const FarmTreeUser::Callback& callback) {
    isTelling = false;
    if (record.ucode != BaseUser::GetUCode()) return;  // it waits for its player
    refusals.hear(answer);
    if (answer.accepted() || refusals.areFinal()) forgetPassed();
    else if (answer.refused() && BaseUser::IsSignedIn()) tellAsTheTreeHasIt(callback);
    else tellLater(callback);
}

/// Only an accepted tree replaces the kept one.
void request(const ServerCall& call, const FarmTreeUser& record, FarmTreeUser::Callback callback,
             std::function<void(FarmTreeUser&)> accepted = {}) {
    // The order counts: `accepted` edits the tree before it is stored, and onChanged runs after,
    // so listeners see the edited one. The callback may get a tree that carries an error, which is
    // why callers test `error`; it gets null only when the answer holds no tree.
    ask(call, engine::toTree(record), [=](const Answer& answer) {
        if (record.action == FarmTreeUser::byResult) hearOfPassed(record, answer, callback);
        if (record.action == FarmTreeUser::refresh) refusedTrees.hear(answer);
        std::optional<FarmTreeUser> tree = answer.as<FarmTreeUser>();
        if (tree && answer.accepted()) {
            if (accepted) accepted(*tree);
            trees.put(*tree);
            if (FarmTreeUser::onChanged) FarmTreeUser::onChanged();
        }
        if (callback) callback(tree ? &*tree : nullptr);
    });
}

void sendPassed(const FarmTreeUser& record, FarmTreeUser::Callback callback) {
    // Only results are guarded, since a glove's record isn't kept for another try.
    isTelling = record.action == FarmTreeUser::byResult;
    request({.endpoint = Constant::FarmTree, .signs = {{"ucode"}, {"dappid"}, {"type"}}, .once = true}, record,
            std::move(callback), [fruit = *record.fruit](FarmTreeUser& tree) {
                // The unlock is written into the server's tree here, so the kept one shows it
                // whatever the answer says of that fruit.
                if (const auto kept = tree.lists.find(fruit.dappid); kept != tree.lists.end()) {
                    kept->second.locked = false;
                    kept->second.best = fruit.best;
                }
                if (auto* banner = Game::GameOverPassController::Get()) banner->Show();
            });
}

/// Goes along from scene to scene until the server has heard.
void tellLater(FarmTreeUser::Callback callback) {
    // Just one messenger waits at a time; a new one replaces the old together with its callback.
    static engine::Ref<engine::Object> messenger;
    if (messenger) messenger->destroy();
    messenger = engine::stage().create("PassedFruit").keep();
    // The pause and callback are parameters, not captures: a coroutine keeps its parameters in its
    // own frame, while the lambda object is gone after this statement.
    messenger->add<engine::Behaviour>().run([](float pause, FarmTreeUser::Callback callback) -> engine::Routine {
        co_await engine::seconds(pause);
        while (!BaseUser::IsSignedIn()) co_await engine::frame();
        messenger->destroy();
        // Read only after the wait, as the record may have been forgotten or another player may
        // have signed in.
        const FarmTreeUser* record = unheard.get();
        if (record && record->fruit && record->ucode == BaseUser::GetUCode()) sendPassed(*record, std::move(callback));
    }(std::exchange(pause, std::min(2 * pause, longestPause)), std::move(callback)));
}

/// An unlock that was done, though nobody heard of it, shows in the tree.
FarmTreeUser::Callback orAsTheTreeHasIt(const std::string& game, FarmTreeUser::Callback callback) {
    // Answers with the fresh tree only if it came without an error and shows this game's fruit
    // unlocked; otherwise with null.
    const auto renew = [game](const FarmTreeUser::Callback& then) {
        FarmTreeUser::Register([=](const FarmTreeUser* tree) {
            const FarmTreeFruit* fruit = FarmTreeUser::GetFruitData(game);
            then(tree && tree->error == 0 && fruit && !fruit->locked ? tree : nullptr);
        });
    };
    return renewed<FarmTreeUser>(renew, std::move(callback));
}

}  // namespace

FarmTreeUser::FarmTreeUser() : update_time(engine::DateTime::now().addDays(-100)) {}

const FarmTreeUser* FarmTreeUser::Data() { return trees.get(); }
// Refusals that have become final count as known, so nobody has to wait for a tree that won't
// come.
bool FarmTreeUser::IsKnown() { return Data() || refusedTrees.areFinal(); }

// The callback is called without a test, so it mustn't be empty. It gets null at once when there
// is no account code.
void FarmTreeUser::Register(Callback callback) {
    FarmTreeUser record = Data() ? *Data() : FarmTreeUser();
    record.takeAccount();
    record.dappid = id;
    record.action = refresh;
    if (record.ucode.empty()) {
        toast(dataError);
        return callback(nullptr);
    }
    const auto answered = [callback = std::move(callback)](const FarmTreeUser* tree) {
        // The server doesn't know of a game that was launched while it answered.
        if (tree && tree->error == 0 && launched) Challenge(*launched);
        callback(tree);
    };
    if (Data())
        request(
            {.endpoint = Constant::FarmTree, .signs = {{"ucode"}, {"dappid"}}, .method = "GET", .tail = record.ucode},
            record, answered);
    else request({.endpoint = Constant::FarmTree, .signs = {{"ucode"}, {"dappid"}, {"type"}}}, record, answered);
}

// The tree's index counts from 1 and the result from 0. With 60 games, index 24 gives 23, 0 gives
// 0 and 75 gives 59; without a tree the first place is taken.
int FarmTreeUser::CurrentPlace() {
    return std::clamp(Data() ? Data()->index : 1, 1, static_cast<int>(Game::farmOrder().size())) - 1;
}

// The game is remembered even when no tree is there yet, and Register() applies it when one
// arrives. For a game out of turn, `latest` becomes false, while CurrentDappid keeps its earlier
// value.
void FarmTreeUser::Challenge(const Game::GameSpec& game) {
    launched = &game;
    if (!Data()) return;
    FarmTreeUser tree = *Data();
    tree.latest = game.farm.order == CurrentPlace() + 1;
    tree.dappid = std::string(tree.latest ? game.dappid : "");
    if (tree.latest) CurrentDappid = game.dappid;
    trees.put(tree);
}

bool FarmTreeUser::CountsFor(std::string_view dappid) {
    return Data() && Data()->latest && !dappid.empty() && lowerCase(dappid) == lowerCase(CurrentDappid);
}

bool FarmTreeUser::awaits(std::string_view dappid) {
    const FarmTreeFruit* fruit = GetFruitData(dappid);
    return fruit && fruit->locked && CountsFor(dappid);
}

// The pointer leads into the kept tree, so use it before a new tree is put in its place.
const FarmTreeFruit* FarmTreeUser::GetFruitData(std::string_view dappid) {
    if (!Data()) return nullptr;
    const auto found = Data()->lists.find(lowerCase(dappid));
    return found == Data()->lists.end() ? nullptr : &found->second;
}

// Returns a copy that may differ from the stored fruit: a fixed game takes its target from the
// catalogue, and gets a default fruit if the tree has none. An empty list gives nothing, even for
// a fixed game.
std::optional<FarmTreeFruit> FarmTreeUser::GetFruitUser(std::string_view dappid) {
    if (!Data() || Data()->lists.empty()) return {};
    const Game::GameSpec* game = Game::findByDappid(dappid);
    const FarmTreeFruit* known = GetFruitData(dappid);
    const bool fixed = game && game->farm.fixed;
    if (!known && !fixed) return {};
    FarmTreeFruit fruit = known ? *known : FarmTreeFruit();
    if (fixed) fruit.target = game->farm.target;
    // The tree knows which tasks count levels, also where the server doesn't say so.
    if (game && game->farm.levelTask) fruit.type = std::max(fruit.type, 2);
    return fruit;
}

void FarmTreeUser::GetAssignment(std::string_view dappid, std::function<void()> then) {
    // The order matters: a game that doesn't count now isn't entered, so it still gets its one
    // showing later. An unlocked fruit is entered too, but shows nothing.
    const bool asked = CountsFor(dappid) && assigned.emplace(dappid).second;
    const FarmTreeFruit* fruit = asked ? GetFruitData(dappid) : nullptr;
    if (fruit && fruit->locked) AssignmentController::Show(dappid, std::move(then));
    else if (then) then();
}

void FarmTreeUser::RemoveAssignment(std::string_view dappid) {
    if (const auto found = assigned.find(dappid); found != assigned.end()) assigned.erase(found);
}

// A result has to belong to the launched task and reach its target, while a glove skips those two
// tests. Whatever stops the call, the callback hears null at once.
void FarmTreeUser::UnlockUpdate(std::string_view dappid, int score, Callback callback, Action action) {
    const auto stop = [&](const char* message) {
        if (message) toast(message);
        if (callback) callback(nullptr);
    };
    if (BaseUser::GetUCode().empty() || dappid.empty() || !Data()) return stop(dataError);
    const std::string game = lowerCase(dappid), current = lowerCase(CurrentDappid);
    std::optional<FarmTreeFruit> fruit = GetFruitUser(game);
    if (!fruit) return stop("数据错误！01");
    // A fruit that is already open goes on only if it is the current game's.
    if (current.empty() || (!fruit->locked && current != game)) return stop(nullptr);
    if (action != byGlove && (!Data()->latest || !fruit->isPassedBy(score))) return stop(nullptr);

    // What was passed without a network takes no glove. Who asks for it hears once, however often it has to be told.
    const FarmTreeUser* passed = action == byGlove ? unheard.get() : nullptr;
    if (passed && passed->dappid == game && passed->ucode == BaseUser::GetUCode()) {
        // Retries copy the callback, so the one to be called lies behind a shared pointer: the
        // first answer empties it for each copy.
        const auto asked = std::make_shared<Callback>(std::move(callback));
        return sendPassed(*passed, [asked](const FarmTreeUser* tree) {
            if (const Callback then = std::exchange(*asked, {})) then(tree);
        });
    }

    fruit->dappid = game;
    fruit->locked = false;
    fruit->best = score;
    FarmTreeUser record;
    record.fruit = fruit;
    record.action = action;
    record.dappid = game;
    // Counted from 1, the place after the current one: at index 24 CurrentPlace() is 23, and 25 is
    // sent. For the last fruit that is one more than there are games.
    record.index = CurrentPlace() + 2;
    // Integer division, capped: a target of 55 gives 5, and 450 gives 30 instead of 45.
    if (fruit->type > 1) record.gem_lv = std::min(fruit->target / 10, 30);
    // Stored before sending, so the result is kept even if no answer ever comes.
    if (action == byResult) unheard.put(record);
    sendPassed(record, action == byGlove ? orAsTheTreeHasIt(game, std::move(callback)) : std::move(callback));
}

// The pause exceeds its first value only after a retry has been scheduled, so a first telling
// still on its way isn't reported as unheard.
bool FarmTreeUser::IsUnheard(std::string_view dappid) {
    const FarmTreeUser* record = unheard.get();
    const bool wasTold = pause > firstPause;
    return wasTold && record && record->dappid == lowerCase(dappid);
}

// Looks at a fresh tree before sending, since the server may have done the unlock without its
// answer arriving. Nothing starts while another telling is under way.
void FarmTreeUser::TellUnheard() {
    const auto heard = [](const FarmTreeUser* tree) {
        if (tree && tree->error == 0) BaseUser::Refresh([](const BaseUser*) {});  // the fruit's water
    };
    if (!unheard.get() || isTelling) return;
    pause = firstPause;
    tellAsTheTreeHasIt(heard);
}

// Both are needed: the last fruit may be unlocked while the tree's index still stands at an
// earlier place.
bool FarmTreeUser::IsComplete() {
    const FarmTreeFruit* last = GetFruitData(Game::farmOrder().back().dappid);
    return last && !last->locked && CurrentPlace() + 1 == static_cast<int>(Game::farmOrder().size());
}

}  // namespace Tovani

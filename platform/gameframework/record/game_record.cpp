/*
 * Keeps one record for each game, counts runs into it and exchanges it with the server. A run goes
 * from `startRun` to `GameOverUpdate` or `loseRun`; bests that rise add their marks to `action`,
 * which makes a report worth sending. `Register` sends the record and merges the answer, so that
 * what was played meanwhile survives, while `lookUp` takes only amounts from it. `post` sends a
 * report and books its gains. Two flags link these ways: `known` says that the earnings agree with
 * the server's, `due` that a registration is needed.
 */
#include "platform/gameframework/record/game_record.h"

#include <map>

#include "engine/core/capped_sum.h"
#include "engine/core/log.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/renewed.h"
#include "platform/catalogue/catalogue.h"

namespace Tovani::Game {
namespace {

using engine::DateTime;
using engine::Decimal;
using engine::Json;

const AccountOwned records([] {
    // Reaches each game of the catalogue, since `of` makes the records that don't exist yet.
    for (const GameSpec& game : catalogue()) GameRecord::of(game).setAside();
});

bool isYoung(const GameUser& user) {
    return TimeHelper::GetDateDiffSpan(DateTime::now(), user.create_time) < engine::TimeSpan::fromMinutes(1);
}

/// A record's first minute doesn't count as a save, so that the next start registers it.
void prepare(GameUser& user, const GameUser* held) {
    if (!isYoung(user)) user.update_time = DateTime::now();
    if (!held) return;
    // The switches come from the record held now, so storing one built from an answer can't change
    // them.
    user.sound = held->sound;
    user.music = held->music;
}

bool isBetter(const Decimal& value, const Decimal& best, bool lowerIsBetter) {
    if (!lowerIsBetter) return value > best;
    // Where lower is better, 0 stands for no result yet: 40 beats 0 but not 35, and 0 beats
    // nothing. An equal value is never better.
    return value > 0 && (best <= 0 || value < best);
}

/// What belongs to the phone and its player rather than to the game's progress.
bool isLocal(Name field) {
    constexpr Name names[] = {"ucode", "uid",    "mobile", "acode", "dappid",   "sign",        "sound",
                              "music", "device", "ver",    "ch",    "ver_code", "create_time", "update_time"};
    return std::ranges::find(names, field) != std::end(names);
}

/// What only the server changes. Gold is the game's own.
bool isBalance(Name field) {
    return (field.starts_with("bal_") || field.starts_with("gain_")) && !field.ends_with("_gold");
}

/// What an answer leaves out of its amounts is 0.
template <class Record>
Record withoutAmounts(Record record) {
    for (const auto& [name, value] : engine::toTree(record).members())
        if (isBalance(name)) record.set(name, 0);
    return record;
}

void takeAmounts(GameUser& record, const GameUser& from) {
    for (const auto& [name, value] : engine::toTree(from).members())
        if (isBalance(name)) record.set(name, value);
}

void countPlays(GameUser& record, int more) { record.play = engine::cappedSum(record.play, more); }

/// No run reaches that: such numbers come from a broken answer or file, and a best would stay for ever.
bool isBeyondReason(const Json& value) { return std::abs(value.toDouble()) > 1e9; }

/// Gives the record's whole numbers the other's values where they are beyond reason.
void mend(GameUser& record, const GameUser& otherwise) {
    const auto check = [&](Name name, auto& value) {
        using Value = std::remove_cvref_t<decltype(value)>;
        // Whole numbers only; decimal amounts stay as they are. A best of 2000000000 still fits an
        // int but is above the limit, and so gives way to the other record's.
        if constexpr (std::is_same_v<Value, int>) {
            if (isBeyondReason(value)) value = otherwise[name].toInt();
        } else if constexpr (std::is_same_v<Value, OwnField>) {
            if (value.type == FieldType::integer && isBeyondReason(value.value)) value.value = otherwise[name];
        }
    };
    GameUser::eachField(record, check);
}

/// Whether an answer beside an error tells of gains. Those that only repeat what was sent are none.
bool bringsGains(const GameOver& answer, const GameOver& sent) {
    // Gems and gold don't count here. With 5 dots sent, an answer of 5 is a repetition and one of
    // 8 a gain.
    constexpr Decimal GameOver::* gains[] = {&GameOver::gain_cash_voucher, &GameOver::gain_dot, &GameOver::gain_water};
    return std::ranges::any_of(gains, [&](auto gain) { return answer.*gain > 0 && answer.*gain != sent.*gain; });
}

Endpoint endpoint(const GameSpec& game, Name path) {
    return (game.api == Api::games ? Constant::BaseApi3 : Constant::BaseApi2) + path;
}

}  // namespace

Json asSent(const GameUser& user) {
    Json body;
    // Names that start with an underscore stay on the phone.
    for (const auto& [name, value] : engine::toTree(user).members())
        if (!name.starts_with('_')) body.set(name, value);
    return body;
}

GameRecord& GameRecord::of(const GameSpec& game) {
    // A map never moves its entries, so the references handed out and the `this` held by waiting
    // answers stay valid. The key is the spec's address: a copy of a spec would get a record of
    // its own.
    static std::map<const GameSpec*, GameRecord> all;
    return all.try_emplace(&game, game).first->second;
}

GameRecord::GameRecord(const GameSpec& game)
    : row(game),
      cache(game.settingsKey(), {.prepare = prepare,
                                 .blank = [&game] { return GameUser(game); },
                                 .mend = [&game](GameUser& stored) { mend(stored, GameUser(game)); }}),
      refusals(engine::concat(game.dappid, "Refusals")) {}

GameUser& GameRecord::user() {
    GameUser* held = cache.get();
    if (held) return *held;
    if (!engine::settings().getText(row.settingsKey()).empty())
        engine::logWarning("the record under ", row.settingsKey(), " can't be read");
    GameUser fresh(row);
    // Makes the first registration send initial values instead of this record.
    fresh.registered = false;
    return cache.put(fresh);
}

void GameRecord::save() { cache.put(user()); }

void GameRecord::setAside() {
    cache.setAside();
    // What was known and registered no longer holds for whoever plays next, so both start over.
    known = false;
    due = true;
}

void GameRecord::askRecord(float timeout, std::function<void(const GameUser* answer, const GameUser& sent)> answered) {
    // The live record, changed here in its account fields. The lambda below captures a copy of it,
    // and the answer is later compared with that copy to see what happened in between.
    GameUser& sent = user();
    const auto uid = sent.uid;
    sent.takeAccount();
    if (!row.registration.refreshesUid) sent.uid = uid;
    // A new phone first asks what the account has: its own few coins would take the place of that.
    const GameUser told = sent.registered ? sent : GameUser(row);
    const std::string path = row.registerPath();
    const RegistrationSpec& registration = row.registration;
    ask({.endpoint = endpoint(row, path),
         .signs = registration.signature,
         .authorized = registration.authorized,
         .timeout = timeout},
        asSent(told), [this, answered, sent, told](const Answer& answer) {
            GameUser record = withoutAmounts(told);  // other members that are missing keep their values
            record.action = 0;                       // some servers leave zeros out, and what was reached is known now
            const bool good = answer.accepted() && engine::fromTree(answer.json(), record);
            // The answer settles the earnings only if none were booked while it was under way.
            // Once known, they stay so until `setAside`.
            known = known || (good && earnedIn(user()) == earnedIn(sent));
            refusals.hear(answer);
            answered(good ? &record : nullptr, sent);
        });
}

void GameRecord::Register(Callback<GameUser> callback) {
    if (BaseUser::GetUCode().empty()) {
        toast("用户数据错误！");
        return callback(nullptr);
    }
    // Cleared before sending, not after: when something asks for another registration during the
    // wait, the flag survives the answer.
    due = false;
    askRecord(ServerCall().timeout, [this, callback](const GameUser* answer, const GameUser& sent) {
        due = due || !answer;
        if (!answer) return callback(nullptr);
        // The answer to initial values would be merged a second time, so it is dropped; the caller
        // still gets the record.
        if (sent.registered != user().registered) return callback(&user());  // another first answer was quicker
        GameUser record = *answer;
        mend(record, user());
        GameUser& kept = cache.put(merged(record, sent));
        // Needed for a record in its first minute, which `prepare` doesn't stamp.
        if (row.registration.alwaysStamps) {
            kept.update_time = DateTime::now();
            save();
        }
        // The first request told only initial values. This one sends the real record and can't
        // repeat itself, as `registered` is set by now.
        if (!sent.registered && sent.play > 0) Register([](const GameUser*) {});  // tells what was reached before
        callback(&kept);
    });
}

void GameRecord::lookUp(std::function<void(std::optional<Earned>)> found) {
    askRecord(renewalTimeout, [this, found](const GameUser* answer, const GameUser& sent) {
        const bool tells = answer && earnedIn(user()) == earnedIn(sent);
        // After a final refusal the phone's own earnings have to do; any other failure finds
        // nothing, so that the caller can tell it from earnings of 0.
        if (!tells && !refusals.areFinal()) return found({});
        if (tells) takeAmounts(user(), *answer), save();
        found(earnedIn(user()));
    });
}

std::optional<Earned> GameRecord::earned() { return known ? std::optional(earnedIn(user())) : std::nullopt; }

// Decides field by field between the answer and the phone. `sent` is the record as it was when the
// request went out, `current` as it is now, and `told` what the server really got: initial values
// at a first registration, else `sent`.
GameUser GameRecord::merged(const GameUser& answer, const GameUser& sent) {
    const GameUser& current = user();
    GameUser result = answer;
    const Json initial = engine::toTree(GameUser(row)), before = engine::toTree(sent);
    const Json local = engine::toTree(current), answered = engine::toTree(answer);
    const Json& told = sent.registered ? before : initial;
    if (earnedIn(current) != earnedIn(sent)) takeAmounts(result, current);  // the server may not have known
    for (const auto& [name, value] : answered.members()) {
        if (isBalance(name)) continue;
        const Json& own = local[name];
        // What the player did since the request went out isn't undone.
        const bool changed = own.toText() != before[name].toText();
        Keep keep = isLocal(name) ? Keep::local : row.keepOf(name);
        // At a first registration an answer that equals the initial value says nothing, so the
        // phone's value stays.
        const bool isNews = sent.registered || value.toText() != initial[name].toText();
        const bool judged = keep == Keep::larger || keep == Keep::smaller || keep == Keep::counted;
        // During a run, and for fields that changed or bring no news, the phone wins. Bests and
        // counts are exempt, since their own rules below take both sides into account.
        if (!judged && (running || changed || !isNews)) keep = Keep::local;
        switch (keep) {
            case Keep::answered: break;
            case Keep::answeredFromInitial:
                // An answer may not fall below the start: with an initial 1, a 0 becomes 1.
                if (value.toDecimal() < initial[name].toDecimal()) result.set(name, initial[name]);
                break;
            case Keep::local: result.set(name, own); break;
            case Keep::counted:
                // Adds what the server hasn't been told. With 10 plays sent, 12 answered and 11 on
                // the phone now, it is 12 + 11 - 10 = 13. At a first registration with 4 plays on
                // the phone and an initial 0, an answer of 20 gives 24.
                result.set(name, std::max(Decimal(), value.toDecimal() + own.toDecimal() - told[name].toDecimal()));
                break;
            case Keep::zero: result.set(name, 0); break;
            case Keep::larger:
            case Keep::smaller:
                // The better of both stays: where larger is better, a best of 120 on the phone
                // outlives an answered 90.
                if (isBetter(own.toDecimal(), value.toDecimal(), keep == Keep::smaller)) result.set(name, own);
                break;
        }
    }
    result.registered = true;
    // The game's own rule comes last and can overrule all of the above.
    if (rules.mergeAnswer) rules.mergeAnswer(result, answer, current);
    return result;
}

void GameRecord::startRun(bool replay) {
    GameUser& record = user();
    const GameOverSpec& over = row.gameOver;
    countPlays(record, replay ? over.plays.atReplay : over.plays.atStart);
    if (over.actionReset == ActionReset::runStart) record.action = 0;
    record.score = 0;
    // The value that `keepSum` follows begins anew with the run; an old mark would be taken off
    // the sum.
    summed = 0;
    continueRun();
    save();
}

// Opens a run without counting a start or clearing the score, so a run that has ended can go on.
// Its next end counts again.
void GameRecord::continueRun() {
    running = true;
    counted = false;
}

// Ends the run and says whether there was one, so a second call changes nothing. A challenge that
// doesn't update the record also returns true, but leaves plays and bests alone. Bests are judged
// before the levels are counted, since the count may rest on them.
bool GameRecord::GameOverUpdate(RunKind kind) {
    if (!running) return false;
    running = false;
    if (kind == RunKind::challenge && !row.challenge.updatesRecord) return true;
    GameUser& record = user();
    countEnd(record);
    judge(record);
    keepSum();
    countCompleted(record);
    save();
    return true;
}

void GameRecord::keepSum() {
    const Sum& sum = row.gameOver.sum;
    if (sum.in.empty()) return;
    const engine::Decimal brought = user()[sum.of].toDecimal();
    // Adds only what came since the last call, so it may be called often in a run: values of 30
    // and then 50 add 30 and then 20.
    user().set(sum.in, user()[sum.in].toDecimal() + brought - std::exchange(summed, brought));
    save();
}

// Ends the run without judging it: bests stay, but the end still counts as a play where the rules
// say so.
bool GameRecord::loseRun() {
    if (!std::exchange(running, false)) return false;
    if (row.gameOver.actionReset == ActionReset::eachEnd) user().action = 0;
    countEnd(user());
    save();
    return true;
}

void GameRecord::countEnd(GameUser& user) {
    if (!std::exchange(counted, true)) countPlays(user, row.gameOver.plays.atEnd);
}

// Judges the bests while the run goes on; neither `running` nor the plays change.
void GameRecord::updateInRun() {
    judge(user());
    countCompleted(user());
    save();
}

void GameRecord::judge(GameUser& record) const {
    // With `eachEnd` the marks tell of the latest judging only; otherwise they add up until
    // something else clears them.
    if (row.gameOver.actionReset == ActionReset::eachEnd) record.action = 0;
    record.action += raiseBests(record);
}

int GameRecord::raiseBests(GameUser& record) const {
    int raised = 0;
    for (const Best& best : row.bests()) {
        if (!record.meets(best.when)) continue;
        // The count must be fresh before it is compared with its best.
        if (best.value == "total_completed") countCompleted(record);
        const Json value = record[best.value], old = record[best.best];
        if (!isBetter(value.toDecimal(), old.toDecimal(), row.gameOver.lowerIsBetter)) continue;
        // The old best is kept before it is overwritten. With a best of 7 and a value of 8, the
        // previous becomes 7 and the best 8.
        if (!best.previous.empty()) record.set(best.previous, old);
        record.set(best.best, value);
        raised += best.marks;
    }
    return raised;
}

// Works out how many levels are done in the way that the spec names, then whether that is all of
// them. Does nothing for score games or where no total is asked for.
void GameRecord::countCompleted(GameUser& record) const {
    const Completion& completion = row.gameOver.completion;
    if (row.form != Form::level || completion.total == Total::none) return;
    int total = completion.offset;
    if (completion.total == Total::bestLevel) total += record.best_level;
    if (completion.total == Total::countedByGame) total += record.total_completed;
    if (completion.total == Total::sumOfBests) {
        for (const Best& best : row.bests()) {
            const int reached = record.number(best.best);
            // A best outside its range adds nothing. With bests of 12 out of 20 and 5 out of 10
            // and no offset the total is 17; a 25 in place of the 12 would leave 5.
            if (reached >= 1 && reached <= best.levels) total += reached;
        }
    }
    // The cap comes before the comparison with the stored count, so a higher count already in the
    // record isn't lowered by it.
    if (completion.cap > 0) total = std::min(total, completion.cap);
    record.total_completed = total = std::max(total, record.total_completed);  // a new phone may know of fewer
    if (completion.isBestLevel) record.best_level = total;
    const int all = completion.completedAt == Completion::recordsTotal ? record.total : completion.completedAt;
    // A goal of 0 is never completed.
    record.completed = all > 0 && total >= all;
}

void GameRecord::registerSoon() {
    due = true;
    if (row.gameOver.actionReset == ActionReset::never) user().action = 0;  // or the next run would be paid for them
    save();
}

bool GameRecord::hasReport(RunKind kind) {
    // Marks are reason enough for either kind of run; without them the spec decides.
    if (user().action > 0) return true;
    // What is always told is the game's whole state: not in the place of one that this phone hasn't seen.
    return kind == RunKind::normal ? row.gameOver.reportsAlways && user().registered : row.gameOver.reportsChallenges;
}

// Calls back with null at once when there is nothing to report, the same as after a report that
// wasn't accepted.
void GameRecord::SendGameOver(Callback<GameOver> callback, RunKind kind) {
    if (hasReport(kind))
        return post(makeReport(kind), [callback](const Answer&, const GameOver* gains) { callback(gains); });
    engine::logInfo("没有达到最高分，不能提交分数");
    callback(nullptr);
}

GameOver GameRecord::makeReport(RunKind kind) {
    GameOver report(user(), kind);
    // Last, so that the game can change what the constructor filled in.
    if (rules.fillGameOver) rules.fillGameOver(report);
    return report;
}

GameOver GameRecord::reportOf(const Json& kept) {
    GameOver report(user(), RunKind::normal);
    // The kept values replace those taken from today's record; a field missing from them keeps
    // today's. Phone number and activation are then renewed, as the kept ones may be out of date.
    engine::fromTree(kept, report);
    report.mobile = BaseUser::GetMobile();
    report.acode = BaseUser::GetActivation();
    return report;
}

void GameRecord::post(const GameOver& report, std::function<void(const Answer&, const GameOver*)> answered) {
    const std::string path = row.gameOverPath();
    const ServerCall call{.endpoint = endpoint(row, path),
                          .signs = row.gameOverSignature(),
                          .authorized = row.gameOver.authorized,
                          .once = true};
    // `before` is the state at sending. If a registration raises the total from 5 to 7 during the
    // wait, the gains are in it already and aren't added again.
    ask(call, engine::toTree(report), [=, this, before = earnedIn(user())](const Answer& answer) {
        GameOver gains = withoutAmounts(report);
        const bool isRead = engine::fromTree(answer.json(), gains);
        // An error beside real gains still counts as accepted, or what the run earned would be
        // lost.
        const bool accepted = isRead && (answer.accepted() || bringsGains(gains, report));
        // After a failure the next registration has to bring the record up to date.
        due = due || !accepted;
        // A registration may have told of them already.
        if (accepted && earnedIn(user()).total() <= before.total()) addGains(gains);
        answered(answer, accepted ? &gains : nullptr);
    });
}

void GameRecord::handOver(const GameOver& booked, ToldBy toldBy) {
    if (!rules.handOver) return;
    rules.handOver(user(), booked, toldBy);
    // The rule gets the live record and may change it.
    save();
}

// Each gain goes into both the sum earned and the balance. Gems and gold in the answer aren't
// booked here.
void GameRecord::addGains(const GameOver& gains) {
    GameUser& record = user();
    record.gain_cash_voucher += gains.gain_cash_voucher, record.bal_cash_voucher += gains.gain_cash_voucher;
    record.gain_water += gains.gain_water, record.bal_water += gains.gain_water;
    record.gain_dot += gains.gain_dot, record.bal_dot += gains.gain_dot;
    save();
}

}  // namespace Tovani::Game

/*
 * Takes a challenge from the servers' offer to its reported outcome. An accepted offer is stored
 * as valid, starting the game trades that mark for playing, and ending it clears the store and
 * hands back a result, which also goes into a list if it's won. Reporting strikes a win off that
 * list once it has been accepted, or refused often enough, and registering for a new offer first
 * reports the wins still listed. Offers and products are fresh by the time stamped at each save.
 */
#include "platform/account/challenge.h"

#include <algorithm>
#include <map>
#include <memory>

#include "engine/core/random.h"
#include "engine/data/trimmed.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge_titles.h"
#include "platform/account/notices.h"
#include "platform/account/unheard.h"
#include "platform/catalogue/catalogue.h"

namespace Tovani {
namespace {

constexpr engine::TimeSpan freshness = engine::TimeSpan::fromMinutes(3);
constexpr const char* id = "ChallengeUser";
constexpr const char* challengeKey = "ChallengeUserUser";

// Runs at each put of a challenge or product, so starting one restarts its time as well. A win is
// later recognised by the last time its challenge got here.
template <class Record>
void stamp(Record& record, const Record*) {
    record.update_time = engine::DateTime::now();
}
PhoneRecord<ChallengeUser> challenges(challengeKey, {.prepare = stamp<ChallengeUser>});
AccountRecord<ProductChallengeInfo> products("ProductChallengeInfoUser", {.prepare = stamp<ProductChallengeInfo>});

/// Kept until a server has accepted it.
struct Win {
    ChallengeUser result;
    int refusals = 0;  ///< at most one an hour counts: a server that is only busy refuses as well
    engine::DateTime refused;
    RECORD(result, refusals, refused)
};
struct Wins {
    std::vector<Win> list;
    RECORD(list)
};
PhoneRecord<Wins> wins("ChallengeWins");
std::map<std::string, std::vector<Callback<ChallengeUser>>> reports;  // those under way, and who listens
std::vector<std::function<void()>> afterTelling;

template <class Record>
void start(CachedRecord<Record>& records) {
    const Record* held = records.get();
    if (!held) return;
    Record record = *held;
    record.validity = false;
    record.playing = true;
    records.put(record);
}

/// A game that only shows the offer never judges it.
bool takesChallenges(const Game::GameSpec& game) { return game.challengeMode() == Game::ChallengeMode::judged; }

bool isFor(const ChallengeUser* challenge, const Game::GameSpec& game) {
    return challenge && challenge->game() == &game && takesChallenges(game);
}

/// False when nobody is signed in.
bool prepareRequest(ChallengeUser& challenge) {
    challenge.takeAccount();
    challenge.dappid = id;
    challenge.gem = BaseUser::GetLuckyGems();
    if (challenge.ucode.empty()) toast("用户数据错误！");
    return !challenge.ucode.empty();
}

ServerCall callTo(const Endpoint& endpoint) {
    return {.endpoint = endpoint, .signs = {{"ucode"}, {"dappid"}, {"play_day"}}};
}

void askForGame(Callback<ChallengeUser> callback) {
    ChallengeUser request = ChallengeUser::Data() ? *ChallengeUser::Data() : ChallengeUser();
    if (const ProductChallengeInfo* product = ProductChallengeInfo::Data()) {
        request.subject = product->product_name;
        request.body = product->product_subname;
        request.product_id = product->product_id;
    }
    if (!prepareRequest(request)) return callback(nullptr);
    ask(callTo(Constant::Challenge), engine::toTree(request), [callback, request](const Answer& answer) {
        std::optional<ChallengeUser> challenge = answer.as<ChallengeUser>();
        // A refusal that can be read reaches the callback with its content but isn't stored, so
        // the challenge held before stays.
        if (!challenge || !answer.accepted()) return callback(challenge ? &*challenge : nullptr);
        // An offer whose scene fits no game passes and is stored; `Open` then gives null for it.
        if (challenge->game() && !takesChallenges(*challenge->game())) return callback(nullptr);
        if (challenge->product_id == 0) {  // a server needn't repeat what it was told
            challenge->subject = request.subject;
            challenge->body = request.body;
            challenge->product_id = request.product_id;
        }
        challenge->validity = true;
        challenge->playing = false;
        const ChallengeUser& kept = challenges.put(*challenge);
        if (!engine::settings().isSaved()) toast(" Challenge set ex=保存失败，请检查存储空间");
        callback(&kept);
    });
}

void noteAnswer(const ChallengeUser& result, bool refused) {
    Wins kept = wins.get() ? *wins.get() : Wins();
    const auto win =
        std::ranges::find(kept.list, result.update_time, [](const Win& w) { return w.result.update_time; });
    // Lost results are never listed, so there's nothing to strike off for them.
    if (win == kept.list.end()) return;
    const auto now = engine::DateTime::now();
    // Returns before `refused` is moved on, so the hour runs from the last refusal that counted:
    // after one at 10:00, 10:40 is ignored and 11:05 counts.
    if (refused && TimeHelper::GetDateDiffSpan(win->refused, now) < engine::TimeSpan::fromHours(1)) return;
    win->refused = now;
    // An acceptance strikes the win off at once. `kept` is a copy, so the change lasts only
    // through the put below.
    if (!refused || ++win->refusals >= finalRefusals) kept.list.erase(win);
    wins.put(std::move(kept));
}

}  // namespace

const ProductChallengeInfo* ProductChallengeInfo::Data() { return products.get(); }
void ProductChallengeInfo::Update(ProductChallengeInfo product) { products.put(std::move(product)); }
// `savedWithin` is false without a record, so `Data()` is dereferenced only when there is one.
bool ProductChallengeInfo::Validity() { return products.savedWithin(freshness) && Data()->validity; }
void ProductChallengeInfo::SetValidity() { start(products); }

const Game::GameSpec* ChallengeUser::game() const { return Game::findByScene(engine::trimmed(sence)); }

bool ChallengeUser::isWonBy(const engine::Decimal& value) const {
    if (asc) return value > pass;
    // Here less is better, and the sign of `pass` doesn't matter: with -30, a value of 25 wins,
    // while 30 and 0 don't.
    return value > 0 && value < (pass < 0 ? -pass : pass);
}

const ChallengeUser* ChallengeUser::Data() {
    // A stored text that can't be read is removed, so that the player is told of it once and not
    // at each call.
    if (!challenges.get() && !engine::settings().getText(challengeKey).empty()) {
        toast(" Challenge get ex=挑战数据错误！");
        challenges.remove();
    }
    return challenges.get();
}
bool ChallengeUser::Validity(const Game::GameSpec& game) {
    return challenges.savedWithin(freshness) && Data()->validity && isFor(Data(), game);
}
// Has no time limit, unlike `Validity`: a game may last longer than an offer stays fresh.
bool ChallengeUser::Playing(const Game::GameSpec& game) { return isFor(Data(), game) && Data()->playing; }
void ChallengeUser::SetValidity() { start(challenges); }
void ChallengeUser::Remove() { challenges.remove(); }
const ChallengeUser* ChallengeUser::Open() {
    const ChallengeUser* held = Data();
    const bool open = held && held->game() && (Playing(*held->game()) || Validity(*held->game()));
    return open ? held : nullptr;
}
bool ChallengeUser::IsOpenIn(const Game::GameSpec& game) { return isFor(Open(), game); }
bool ChallengeUser::Renew() {
    const bool fresh = challenges.savedWithin(freshness);
    // Saving stamps a new time, so the three minutes begin again; a record that's already too old
    // isn't revived.
    if (fresh) challenges.put(*Data());
    return fresh;
}

std::string_view ChallengeUser::GetGame() { return engine::dice().pick(challengeTitles); }

void ChallengeUser::Register(Callback<ChallengeUser> callback) {
    TellUnheard();
    askForGame(std::move(callback));
}

// Needs a held challenge. A win is saved before the challenge is removed, so an app killed in
// between doesn't lose it.
ChallengeUser ChallengeUser::End(const engine::Decimal& value) {
    ChallengeUser result = *Data();
    result.score = value;
    result.action = 2;
    result.dropContacts();
    if (result.isWonBy(value)) {
        Wins kept = wins.get() ? *wins.get() : Wins();
        kept.list.push_back({result});
        wins.put(std::move(kept));
    }
    Remove();
    return result;
}

void ChallengeUser::TellResult(const ChallengeUser& result, Callback<ChallengeUser> callback) {
    const std::string key = result.update_time.toIso();
    reports[key].push_back(std::move(callback));
    // Whoever asks about a result that is already being reported waits for that request's answer.
    if (reports[key].size() > 1) return;
    GameOver(result, [result, key](const ChallengeUser* answer) {
        const bool refused = answer && answer->error != 0;
        // As null it skips `noteAnswer`, so the win stays listed and this refusal isn't counted.
        if (refused && !BaseUser::IsSignedIn()) answer = nullptr;  // he may sign in again
        if (answer) noteAnswer(result, refused);
        // Taken out before the calls, so a listener that reports the same result again starts a
        // new request.
        const auto heard = std::move(reports.extract(key).mapped());
        for (const auto& listener : heard) listener(answer);
    });
}

void ChallengeUser::TellUnheard(std::function<void()> then) {
    afterTelling.push_back(std::move(then));
    // A list that isn't empty marks a round under way, which is why even an empty `then` is
    // entered.
    if (afterTelling.size() > 1) return;
    const std::vector<Win> untold = wins.get() ? wins.get()->list : std::vector<Win>();
    // The extra one belongs to the `end()` after the loop. With two wins the count starts at 3, so
    // two reports answered at once leave 1, and the round can't end before all have been started.
    // Without wins that last call ends it.
    const auto underWay = std::make_shared<size_t>(untold.size() + 1);
    const auto end = [underWay] {
        if (--*underWay > 0) return;
        for (const auto& next : std::exchange(afterTelling, {}))
            if (next) next();
    };
    for (const Win& win : untold)
        TellResult(win.result, [end](const ChallengeUser* answer) {
            if (answer && !answer->card_no.empty())
                toast(engine::fill("挑战成功！【{0}】在“我的”里等你", answer->subject));
            end();
        });
    end();
}

void ChallengeUser::GameOver(ChallengeUser challenge, Callback<ChallengeUser> callback, const char* reporter) {
    if (!prepareRequest(challenge)) return callback(nullptr);
    // Comes after `prepareRequest`, which would overwrite it with `id`.
    if (reporter) challenge.dappid = reporter;
    exchange<ChallengeUser>(callTo(Constant::ChallengeGameOver), challenge, std::move(callback));
}

}  // namespace Tovani

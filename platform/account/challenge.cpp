#include "platform/account/challenge.h"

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

template <class Record>
void stamp(Record& record, const Record*) {
    record.update_time = engine::DateTime::now();
}
AccountRecord<ChallengeUser> challenges(challengeKey, {.prepare = stamp<ChallengeUser>});
AccountRecord<ProductChallengeInfo> products("ProductChallengeInfoUser", {.prepare = stamp<ProductChallengeInfo>});
PhoneRecord<ChallengeUser> results("ChallengeResult");  // at most one: no other game is asked for before it's told
constexpr Refusals refusals("ChallengeRefusals");
std::vector<Callback<ChallengeUser>> resultListeners;  // while it is under way

template <class Record>
void start(AccountRecord<Record>& records) {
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
        if (!challenge || !answer.accepted()) return callback(challenge ? &*challenge : nullptr);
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

void tell(const ChallengeUser& result) {
    ChallengeUser::GameOver(result, [result](const ChallengeUser* answer) {
        if (const ChallengeUser* newer = results.get(); newer && newer->update_time != result.update_time)
            return tell(*newer);
        const bool refused = answer && answer->error != 0;
        if (refused && !BaseUser::IsSignedIn()) answer = nullptr;  // he may sign in again
        // A server that is only busy refuses as well: what was won is told again.
        if (answer && !(refused && result.isWonBy(result.score) && !refusals.isFinal())) {
            refusals.forget();
            results.remove();
        }
        for (const auto& listener : std::exchange(resultListeners, {})) listener(answer);
    });
}

}  // namespace

const ProductChallengeInfo* ProductChallengeInfo::Data() { return products.get(); }
void ProductChallengeInfo::Update(ProductChallengeInfo product) { products.put(std::move(product)); }
bool ProductChallengeInfo::Validity() { return products.savedWithin(freshness) && Data()->validity; }
void ProductChallengeInfo::SetValidity() { start(products); }

const Game::GameSpec* ChallengeUser::game() const { return Game::findByScene(engine::trimmed(sence)); }

bool ChallengeUser::isWonBy(const engine::Decimal& value) const {
    if (asc) return value > pass;
    return value > 0 && value < (pass < 0 ? -pass : pass);
}

const ChallengeUser* ChallengeUser::Data() {
    if (!challenges.get() && !engine::settings().getText(challengeKey).empty()) {
        toast(" Challenge get ex=挑战数据错误！");
        challenges.remove();
    }
    return challenges.get();
}
bool ChallengeUser::Validity(const Game::GameSpec& game) {
    return challenges.savedWithin(freshness) && Data()->validity && isFor(Data(), game);
}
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
    if (fresh) challenges.put(*Data());
    return fresh;
}

std::string_view ChallengeUser::GetGame() { return engine::dice().pick(challengeTitles); }

void ChallengeUser::Register(Callback<ChallengeUser> callback) {
    if (!results.get()) return askForGame(std::move(callback));
    // A server that refuses the result and then gives another game isn't busy: that game's result may take the place.
    TellResult([callback](const ChallengeUser* answer) { answer ? askForGame(callback) : callback(nullptr); });
}

ChallengeUser ChallengeUser::End(const engine::Decimal& value) {
    ChallengeUser result = *Data();
    result.score = value;
    result.action = 2;
    result.dropContacts();
    refusals.forget();
    results.put(result);
    Remove();
    return result;
}

void ChallengeUser::TellResult(Callback<ChallengeUser> callback) {
    const ChallengeUser* result = results.get();
    if (!result) return callback(nullptr);
    resultListeners.push_back(std::move(callback));
    if (resultListeners.size() == 1) tell(*result);
}

void ChallengeUser::TellUnheard() {
    if (!results.get()) return;
    TellResult([](const ChallengeUser* answer) {
        if (answer && !answer->card_no.empty()) toast(engine::fill("挑战成功！【{0}】在“我的”里等你", answer->subject));
    });
}

void ChallengeUser::GameOver(ChallengeUser challenge, Callback<ChallengeUser> callback, const char* reporter) {
    if (!prepareRequest(challenge)) return callback(nullptr);
    if (reporter) challenge.dappid = reporter;
    exchange<ChallengeUser>(callTo(Constant::ChallengeGameOver), challenge, std::move(callback));
}

}  // namespace Tovani

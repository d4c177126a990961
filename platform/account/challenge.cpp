#include "platform/account/challenge.h"

#include "engine/core/random.h"
#include "engine/data/trimmed.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge_titles.h"
#include "platform/account/notices.h"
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

template <class Record>
void start(AccountRecord<Record>& records) {
    const Record* held = records.get();
    if (!held) return;
    Record record = *held;
    record.validity = false;
    record.playing = true;
    records.put(record);
}

bool isFor(const ChallengeUser* challenge, const Game::GameSpec& game) {
    return challenge && challenge->game() == &game;
}

/// False when nobody is signed in.
bool prepareRequest(ChallengeUser& challenge) {
    if (const ProductChallengeInfo* product = ProductChallengeInfo::Data()) {
        challenge.subject = product->product_name;
        challenge.body = product->product_subname;
        challenge.product_id = product->product_id;
    }
    challenge.takeAccount();
    challenge.dappid = id;
    challenge.gem = BaseUser::GetLuckyGems();
    if (challenge.ucode.empty()) toast("用户数据错误！");
    return !challenge.ucode.empty();
}

ServerCall callTo(const Endpoint& endpoint) {
    return {.endpoint = endpoint, .signs = {{"ucode"}, {"dappid"}, {"play_day"}}};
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
    const bool open = held && held->game() && (held->playing || (held->validity && challenges.savedWithin(freshness)));
    return open ? held : nullptr;
}

std::string_view ChallengeUser::GetGame() { return engine::dice().pick(challengeTitles); }

void ChallengeUser::Register(Callback<ChallengeUser> callback) {
    ChallengeUser request = Data() ? *Data() : ChallengeUser();
    if (!prepareRequest(request)) return callback(nullptr);
    ask(callTo(Constant::Challenge), engine::toTree(request), [callback](const Answer& answer) {
        std::optional<ChallengeUser> challenge = answer.as<ChallengeUser>();
        if (!challenge || !answer.accepted()) return callback(challenge ? &*challenge : nullptr);
        challenge->validity = true;
        challenge->playing = false;
        const ChallengeUser& kept = challenges.put(*challenge);
        if (!engine::settings().isSaved()) toast(" Challenge set ex=保存失败，请检查存储空间");
        callback(&kept);
    });
}

void ChallengeUser::GameOver(ChallengeUser challenge, Callback<ChallengeUser> callback, const char* reporter) {
    if (!prepareRequest(challenge)) return callback(nullptr);
    if (reporter) challenge.dappid = reporter;
    exchange<ChallengeUser>(callTo(Constant::ChallengeGameOver), challenge, std::move(callback));
}

}  // namespace Tovani

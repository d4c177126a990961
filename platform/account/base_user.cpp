/*
 * Keeps the account of the current player in one cached record and gives the rest of the app its
 * values. Getters go through read(), which has a default for when there is no account; most
 * setters go through change(), which edits the record in place and saves it. createUser takes in
 * an account, and hands the settings over first if it belongs to another player. A refused token
 * ends the sign-in but leaves the record.
 */
#include "platform/account/base_user.h"

#include "engine/data/files.h"
#include "platform/account/books.h"
#include "platform/account/notices.h"
#include "platform/account/number_texts.h"
#include "platform/account/player_name.h"
#include "platform/account/request.h"

namespace Tovani {
namespace {

using engine::DateTime;
using engine::Decimal;

// Held in memory alone, and cleared when createUser accepts an account.
std::string refusedToken;

// Hooked into the cached record: it stamps the time, lifts negative glove values to zero and drops
// the password.
void prepare(BaseUser& account, const BaseUser*) {
    account.update_time = DateTime::now();
    account.gloves = std::max(account.gloves, 0.0f);
    account.glove = std::max(account.glove, 0);
    account.pwd = nullptr;
}

CachedRecord<BaseUser>& cache() {
    static CachedRecord<BaseUser> account("baseuserUser", {.prepare = prepare});
    engine::settings().keepTwice("baseuserUser");
    return account;
}

/// What can't be written stays in memory and goes with the next save.
void keepAccount(BaseUser account) {
    cache().put(std::move(account));
    if (!engine::settings().isSaved()) toast("baseuser ex=保存失败，请检查存储空间");
}

template <class Value>
Value read(Value BaseUser::* field, Value otherwise = {}) {
    const BaseUser* account = BaseUser::User();
    return account ? account->*field : otherwise;
}

// Does nothing without an account. The edit is made on the cached record itself, so it holds in
// memory even if saving fails.
template <class Change>
void change(Change apply) {
    BaseUser* account = BaseUser::User();
    if (!account) return;
    apply(*account);
    BaseUser::UpdateUser();
}

void sendDayWater(const BaseUser& account) {
    ask({.endpoint = Constant::DayWater, .signs = {{"ucode"}, {"dappid"}}}, engine::toTree(account),
        [](const Answer&) {});
}

}  // namespace

// The variable exists for its initialiser, which at startup tells the file store how to ask for
// the current player's code.
static const bool filesHaveOwners = (engine::files::owner = BaseUser::GetUCode, true);

BaseUser* BaseUser::User() { return cache().get(); }

bool BaseUser::IsSignedIn() { return User() && GetAccessToken() != refusedToken; }

void BaseUser::RefuseToken(const std::string& token) {
    // A late refusal of an earlier token is ignored, and further refusals of the same one show no
    // second message.
    if (!IsSignedIn() || token != GetAccessToken()) return;
    refusedToken = token;
    toast(signInExpired);
}

void BaseUser::createUser(BaseUser account, const AskedAt& asked) {
    // Without a player code nothing is changed, not even the refused token.
    if (account.ucode.empty()) return;
    refusedToken.clear();
    const BaseUser* held = User();
    if (held) {
        if (held->ucode == account.ucode) {
            // The day's water is counted on the phone, so the count held here replaces what the
            // new record brings.
            account.day_water = held->day_water;
            account.day = held->day;
            if (account.token.empty()) account.token = held->token;
        } else {
            // This has to come before the new record is stored, while the settings still belong to
            // the old player. Clearing held keeps the books from comparing two different players.
            changePlayer(std::string_view(held->ucode), std::string_view(account.ucode));
            held = nullptr;
        }
    }
    // Compared before storing, because held points into the cache that keepAccount overwrites.
    Books::compare(account, held, asked);
    keepAccount(std::move(account));
}

void BaseUser::UpdateUser() {
    // Passes a copy, so the cached record isn't moved into itself.
    if (const BaseUser* account = User()) keepAccount(*account);
}

std::string BaseUser::GetActivation() { return read(&BaseUser::acode); }
std::string BaseUser::GetMobile() { return read(&BaseUser::mobile); }
std::string BaseUser::GetUCode() { return read(&BaseUser::ucode); }
std::string BaseUser::GetNickName() { return withoutServerMark(read(&BaseUser::nick_name)); }
std::string BaseUser::GetAvatar() { return read(&BaseUser::avatar); }

std::string BaseUser::GetAccessToken() {
    // An empty token is given out as the word null. It differs from an empty refusedToken, so an
    // account without a token still counts as signed in.
    std::string token = read(&BaseUser::token);
    return token.empty() ? "null" : token;
}

std::int64_t BaseUser::GetUID() { return read(&BaseUser::uid); }
int BaseUser::GetVip() { return read(&BaseUser::vip); }
// Any VIP level gives full HP, whatever the record holds.
float BaseUser::GetHP() { return GetVip() >= 1 ? 1 : read(&BaseUser::hp); }
float BaseUser::GetLuckyValue() { return read(&BaseUser::luk); }
float BaseUser::GetVersion() { return Util::StringToFloat(read(&BaseUser::ver)); }
Decimal BaseUser::GetLuckyGems() { return read(&BaseUser::gem); }
Decimal BaseUser::GetGoldCoins() { return read(&BaseUser::gold); }
Decimal BaseUser::GetCashVoucher() { return read(&BaseUser::cash_voucher); }
Decimal BaseUser::GetWater() { return read(&BaseUser::water); }
Decimal BaseUser::GetDots() { return read(&BaseUser::dot); }
float BaseUser::GetGloves() { return read(&BaseUser::gloves); }
// Gives -1 without an account, to tell that from none bought.
int BaseUser::GetGlovesUsed() { return read(&BaseUser::glove, -1); }

// A positive glove_pri takes precedence. Otherwise the price starts at 10 and grows by half with
// each glove bought: 10, 15, 22.5. After 14 it would be about 2919 and is held at 2560; the loop
// stops there, so a large count costs no more time.
float BaseUser::GetGlovePrice() {
    constexpr float first = 10, highest = 2560;
    const BaseUser* account = User();
    if (!account) return 0;
    if (account->glove_pri > 0) return account->glove_pri;
    float price = first;
    for (int bought = 0; bought < GetGlovesUsed() && price <= highest; bought++) price += price / 2;
    return std::min(price, highest);
}

// Each limit belongs to the higher class: 8 gems already leave the lowest, 7 do not.
std::string_view BaseUser::GetClasses() {
    const BaseUser* account = User();
    if (!account) return "游客";
    const std::int64_t gems = account->gem.toInt();
    if (gems >= 32768) return "一方诸侯";
    if (gems >= 8192) return "卿大夫";
    if (gems >= 2048) return "士大夫";
    return gems >= 8 ? "平民" : "奴隶";
}

// With init the amount replaces the gems, otherwise it is added. The result doesn't go below zero:
// 5 gems less 8 give 0.
void BaseUser::UpdateGems(Decimal amount, bool init) {
    change([&](BaseUser& account) { account.gem = std::max(init ? amount : account.gem + amount, Decimal(0)); });
}
// Replaces or adds as UpdateGems does, but may go below zero.
void BaseUser::UpdateCashVoucher(Decimal amount, bool init) {
    change([&](BaseUser& account) { account.cash_voucher = init ? amount : account.cash_voucher + amount; });
}
void BaseUser::UpdateGoldCoins(Decimal amount) {
    change([&](BaseUser& account) { account.gold += amount; });
}
void BaseUser::UpdateDots(Decimal amount) {
    change([&](BaseUser& account) { account.dot += amount; });
}

// Adds to the water, whereas UpdateWater replaces it.
void BaseUser::SetWater(Decimal amount) {
    change([&](BaseUser& account) { account.water += amount; });
}
void BaseUser::UpdateWater(Decimal amount) {
    change([&](BaseUser& account) { account.water = amount; });
}
void BaseUser::SetPromo(std::string code) {
    change([&](BaseUser& account) { account.parent = std::move(code); });
}
void BaseUser::SetGloves(float energy) {
    change([&](BaseUser& account) { account.gloves = energy; });
}
void BaseUser::SetGlovesUsed(int bought) {
    change([&](BaseUser& account) { account.glove = bought; });
}

// A count from another day reads as zero, though the record keeps it until SetDayWater next runs.
Decimal BaseUser::GetDayWater() {
    const BaseUser* account = User();
    return account && account->day == DateTime::today().dayOfYear() ? account->day_water : 0;
}

void BaseUser::SetDayWater(Decimal amount) {
    constexpr int reported = 100;
    change([&](BaseUser& account) {
        const int today = DateTime::today().dayOfYear();
        // The first water of a new day starts both counts again, before the amount is added.
        if (account.day != today) account.day_water = account.max_water = 0;
        account.day = today;
        account.day_water += amount;
        account.max_water += amount;
        // Tested after adding: 60 and then 50 make 110 and are reported. Later calls on the same
        // day that leave the count at 100 or more report again.
        if (account.day_water >= reported) sendDayWater(account);
    });
}

// A step rather than a yes or no. It stays with the phone when the player changes.
int BaseUser::IsNewUser() { return engine::settings().getInt("IsNewUser"); }

void BaseUser::SetIsNewUser(int step) {
    engine::settings().setInt("IsNewUser", step);
    engine::settings().save();
}

}  // namespace Tovani

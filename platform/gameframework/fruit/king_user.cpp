/*
 * Keeps the present king in one cached record and brings it up to date from the server. `GetKing`
 * and `UpdateKingEra` put what an accepted answer holds into the cache through `Cache`, and name,
 * income and the question whether the player reigns are then read from there through `Data`.
 * Callers thus see the last known king when a call fails. The list of kings bypasses the cache.
 */
#include "platform/gameframework/fruit/king_user.h"

#include "platform/account/base_user.h"
#include "platform/account/cached_record.h"
#include "platform/account/notices.h"
#include "platform/account/player_name.h"
#include "platform/account/renewed.h"
#include "platform/gameframework/record/cache_notices.h"

namespace Tovani {
namespace {

constexpr const char* key = "KingRankDataUser";

CachedRecord<KingUser> kings(key, {.prepare = [](KingUser& king, const KingUser*) {
                                 king.update_time = engine::DateTime::now();
                                 king.dropContacts();
                             }});

void Cache(const KingUser& king) {
    kings.put(king);
    tellFailedSave();
}

// `data` is optional so that an accepted answer without a king can be told from one that brings a
// king; only the latter replaces the cached record.
struct KingRankDataControl : ModelBase {
    std::int64_t time = 0;
    std::optional<KingUser> data;
    RECORD_OF(ModelBase, time, data)
};

ServerCall callTo(const Endpoint& endpoint, const Game::Signature& signs = {}) {
    return {.endpoint = endpoint, .signs = signs, .method = "GET", .authorized = false};
}

}  // namespace

KingUser::KingUser() : update_time(engine::DateTime::now().addDays(-100)) {}

const KingUser* KingUser::Data() {
    if (const KingUser* king = kings.get()) return king;
    // There is text under the key but it gives no record: the player is told once, and the text is
    // removed so that later calls simply find no king.
    if (!engine::settings().getText(key).empty()) {
        toast(" GameUserCache get ex=国王数据错误！");
        kings.remove();
    }
    return nullptr;
}

std::string KingUser::KingName() { return Data() ? withoutServerMark(Data()->name) : ""; }

bool KingUser::IsPlayer() { return Data() && !Data()->ucode.empty() && Data()->ucode == BaseUser::GetUCode(); }

// Income is the seconds since `start_time` times `money`, plus `total_money`. At the usual rate a
// day brings 86400 * 0.00011574, about 10.
double KingUser::GetMoney() {
    if (!Data()) return 0;
    // The filled-in values are cached, not just used: a start taken anew at each call would keep
    // the income at 0.
    if (Data()->start_time <= 0 || Data()->money <= 0) {
        KingUser king = *Data();
        if (king.start_time <= 0) king.start_time = engine::DateTime::now().ticks();
        if (king.money <= 0) king.money = usualIncome;
        Cache(king);
    }
    const KingUser& king = *Data();
    const auto reign = TimeHelper::GetDateDiffSpan(engine::DateTime(king.start_time), engine::DateTime::now());
    return reign.totalSeconds() * static_cast<double>(king.money) + static_cast<double>(king.total_money);
}

void KingUser::GetKing(Callback callback) {
    ask(callTo(Constant::QueryKing), engine::toTree(KingRankDataControl()), [callback](const Answer& answer) {
        const auto found = answer.as<KingRankDataControl>();
        // Asked before `Cache` replaces the record that `IsPlayer` reads; afterwards it would tell
        // of the new king.
        const bool reigned = IsPlayer();
        if (found && answer.accepted() && found->data) Cache(*found->data);
        if (reigned && !IsPlayer()) BaseUser::Refresh([](const BaseUser*) {});  // with the reign's income
        callback(Data());
    });
}

void KingUser::UpdateKingEra(std::string era, Callback callback) {
    if (!Data()) {
        toast("数据错误！");
        return callback(nullptr);
    }
    // Changes a copy, so the cached king keeps the old era until an accepted answer replaces it.
    KingUser request = *Data();
    request.era = era;
    const auto renew = [era](const Callback& then) {
        // Counts as done only if the player still reigns and the era is the one asked for; `king`
        // isn't null then, as `IsPlayer` needs a record.
        GetKing([=](const KingUser* king) { then(IsPlayer() && king->era == era ? king : nullptr); });
    };
    ask(callTo(Constant::KingEra, {{"ucode"}, {"dappid"}, {"era"}}), engine::toTree(request),
        [heard = renewed<KingUser>(renew, std::move(callback))](const Answer& answer) {
            const auto king = answer.as<KingUser>();
            if (king && answer.accepted()) Cache(*king);
            heard(king ? &*king : nullptr);
        });
}

void AllKings::GetAllKing(Callback<AllKings> callback) {
    ask(callTo(Constant::QueryAllKing), {}, [callback](const Answer& answer) {
        AllKings list;
        // `list` lives on this function's stack, so the callback must copy what it wants to keep.
        const bool usable = answer.arrived() && answer.json()["data"].isList() && engine::fromTree(answer.json(), list);
        callback(usable ? &list : nullptr);
    });
}

}  // namespace Tovani

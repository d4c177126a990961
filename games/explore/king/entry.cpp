/*
 * Decides whether a play may start, what score it has to beat and when the next heart is due. The
 * day's count and the heart's due time live in the settings, so they outlast the scene. Whoever
 * starts a play checks refusal() first and then calls countDayPlay().
 */
#include "games/explore/king/entry.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "platform/account/base_user.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/fruit/king_user.h"

namespace Tovani::Game::Explore::King {

using engine::DateTime, engine::settings;

constexpr const char *dayKey = "UsurperDay", *dayPlayKey = "UsurperDayPlay", *factoryKey = "FactoryTime";
constexpr int heartMinutes = 5;

int GetDayPlay() {
    // Reading the count also resets it when the stored day differs; the default of -1 matches no
    // day, so a first call resets too.
    if (const int today = DateTime::now().dayOfYear(); settings().getInt(dayKey, -1) != today) {
        settings().setInt(dayKey, today);
        settings().setInt(dayPlayKey, 0);
    }
    return std::max(0, settings().getInt(dayPlayKey));
}

void countDayPlay() {
    settings().setInt(dayPlayKey, GetDayPlay() + 1);
    settings().save();
}

// The outer max matters when membership ends: seven plays against a limit of five give 0, not -2.
int playsLeft() { return std::max(0, (BaseUser::GetVip() >= 1 ? 10 : 5) - GetDayPlay()); }

std::string refusal() {
    if (BaseUser::GetUCode().empty() || !KingUser::Data()) return "国王数据错误！";
    if (KingUser::IsPlayer() && !FarmTreeUser::awaits("Usurper")) return "您已经是国王了！";
    return playsLeft() > 0 ? "" : "您今天的挑战次数已用完！会员会增加5次机会！";
}

int scoreToPass(const GameUser& user) {
    const KingUser* king = KingUser::Data();
    return std::max(king ? static_cast<int>(king->score) : 0, user.best_score);
}

FactoryManager::FactoryManager() {
    std::string stored = settings().getText(factoryKey);
    std::ranges::replace(stored, ' ', 'T');
    const DateTime latest = DateTime::now().addMinutes(heartMinutes);
    // A stored time can bring the heart nearer but not put it off beyond five minutes; missing or
    // unreadable text gives the full wait.
    dueAt(std::min(latest, DateTime::parse(stored).value_or(latest)));
}

void FactoryManager::dueAt(DateTime moment) {
    _timeStart = moment;
    settings().setText(factoryKey, moment.format("yyyy-MM-dd HH:mm:ss"));
}

bool FactoryManager::tick() {
    const bool due = _timeStart <= DateTime::now();
    // Counts from now, not from the missed moment, so an hour away yields one heart, not twelve.
    if (due) dueAt(DateTime::now().addMinutes(heartMinutes));
    const auto left = _timeStart - DateTime::now();
    _timeMessages = engine::fill("{0}分{1}秒后复活一颗心", left.minutes(), DateTime(left.ticks()).format("ss"));
    return due;
}

}  // namespace Tovani::Game::Explore::King

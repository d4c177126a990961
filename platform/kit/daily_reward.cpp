/*
 * Keeps the time of the next reward in the settings as the text of a packed number, and works out
 * from it how long the player must wait.
 */
#include "platform/kit/daily_reward.h"

#include <charconv>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/data/settings.h"

namespace Tovani::Game {

using namespace engine;

void StoreTime(std::string_view key, DateTime time) {
    settings().setText(key, std::to_string(time.toBinary()));
    settings().save();
}

DateTime GetTime(std::string_view key, DateTime otherwise) {
    const std::string text = settings().getText(key);
    if (text.empty()) return otherwise;
    int64_t packed = 0;
    // The whole text must be a number: "12x" stops before the end and gives otherwise.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), packed);
    if (error == std::errc{} && end == text.data() + text.size()) return DateTime::fromBinary(packed);
    logWarning("the time under ", key, " can't be read");
    return otherwise;
}

TimeSpan DailyRewardController::TimeUntilReward() const {
    const DateTime next = NextRewardTime();
    // Negative when the reward is overdue. With nothing stored, next is a now taken just before
    // this one, so the reward is due.
    const TimeSpan wait = next - DateTime::now();
    return wait <= TimeSpan::fromHours(24 * 365) ? wait : TimeSpan();  // else the stored time is broken
}

int DailyRewardController::GetRandomReward() const { return dice().range(minRewardValue, maxRewardValue + 1); }

}  // namespace Tovani::Game

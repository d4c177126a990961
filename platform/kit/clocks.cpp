/*
 * Measures how long ago an action last happened, with 0 in the settings store standing for never,
 * and writes times and large numbers as short text.
 */
#include "platform/kit/clocks.h"

#include "engine/data/date_time.h"
#include "platform/kit/settings_store.h"

namespace Tovani::Game {

using namespace engine;

double getCurrentTime() { return (DateTime::now() - DateTime(1970, 1, 1)).totalSeconds(); }

double ActionTime::get() const { return CSettingsStore::get(action + "_time", 0.0); }
void ActionTime::set(double time) const { CSettingsStore::set(action + "_time", time); }
double ActionTime::delta() const { return get() == 0 ? 0 : getCurrentTime() - get(); }

// A first call that is refused stores the present time, so that later calls have something to
// measure the period from.
bool ActionTime::isAvailable(int period, bool availableFirstTime) const {
    if (get() != 0) return delta() >= period;
    if (!availableFirstTime) set();
    return availableFirstTime;
}

// Drops fractions and takes negative time as 0: 245.9 becomes 245 and then "4:05".
std::string clockText(double seconds, ClockForm form) {
    const auto whole = static_cast<long long>(std::max(0.0, seconds));
    const std::string last = ":" + padded(whole % 60, 2);
    if (form == ClockForm::hours) return padded(whole / 3600, 2) + ":" + padded(whole / 60 % 60, 2) + last;
    return padded(whole / 60, form == ClockForm::minutes ? 2 : 1) + last;
}

std::string trimNumberText(double value) {
    for (auto [unit, letter] : {std::pair{1e9, 'B'}, {1e6, 'M'}, {1e3, 'K'}}) {
        if (value < unit) continue;
        // Rounded to whole tenths: 1260 gives 12.6, then 13, and so "1.3K".
        const long long tenths = std::llround(value / unit * 10);
        return concat(tenths / 10, '.', tenths % 10, letter);
    }
    return concat(value);
}

}  // namespace Tovani::Game

/*
 * Keeps the last time of an action under its name plus "_time" and measures periods from it; a
 * stored 0 stands for never.
 */
#include "platform/kit/action_time.h"

#include "engine/data/date_time.h"
#include "platform/kit/settings_store.h"

namespace Tovani::Game {

using namespace engine;

double getCurrentTime() { return (DateTime::now() - DateTime(1970, 1, 1)).totalSeconds(); }

double ActionTime::get() const { return CSettingsStore::get(action + "_time", 0.0); }
void ActionTime::set(double time) const { CSettingsStore::set(action + "_time", time); }
double ActionTime::delta() const { return get() == 0 ? 0 : getCurrentTime() - get(); }

// With a period of 86400, a last time of 1000 frees the action from 87400 on. A true result stores
// nothing, so the caller has to call set() once the action is done.
bool ActionTime::isAvailable(int period, bool availableFirstTime) const {
    if (get() != 0) return delta() >= period;
    if (!availableFirstTime) set();
    return availableFirstTime;
}

}  // namespace Tovani::Game

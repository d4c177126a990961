#pragma once

#include <set>

#include "engine/data/record.h"
#include "engine/data/settings.h"
#include "platform/account/account_owned.h"
#include "platform/account/base_user.h"
#include "platform/account/request.h"
#include "platform/account/time_helper.h"

namespace Tovani {

/// A server that is only busy refuses as well. Who refuses the same thing so often will never accept it.
inline constexpr int finalRefusals = 10;

/// Counts them across starts of the app.
class Refusals {
public:
    explicit Refusals(std::string key) : key(std::move(key)) {}

    void hear(const Answer& answer) const {
        decided.erase(key);
        if (answer.accepted()) forget();
        if (!answer.refused() || !BaseUser::IsSignedIn()) return;
        engine::settings().add(key, 1);
        engine::settings().save();
        if (engine::settings().getInt(key) >= finalRefusals) decided.insert(key);
    }
    /// Whether the last answer was a "no" for good.
    bool areFinal() const { return decided.contains(key); }
    void forget() const { engine::settings().remove(key); }

private:
    std::string key;
    static inline std::set<std::string> decided;
    static inline const AccountOwned owned{[] { decided.clear(); }};
};

/// A request that costs or brings the player something, and of which no answer has told yet.
struct Unheard {
    engine::DateTime sent = engine::DateTime::now();
    bool over = false;  ///< no server is at it any more
    RECORD(sent, over)

    /// Whether a server may still be at it. Until then nobody can tell that it wasn't done.
    bool isUnderWay(const engine::DateTime& now = engine::DateTime::now()) const {
        return !over && !isOlderThan(engine::TimeSpan::fromMinutes(1), now);
    }
    bool isOlderThan(engine::TimeSpan age, const engine::DateTime& now = engine::DateTime::now()) const {
        return TimeHelper::GetDateDiffSpan(sent, now) >= age;
    }
};

}  // namespace Tovani

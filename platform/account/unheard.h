#pragma once

#include "engine/data/record.h"
#include "engine/data/settings.h"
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

    /// One more: whether it's the last that is worth a try.
    bool isFinal() const {
        engine::settings().add(key, 1);
        engine::settings().save();
        return engine::settings().getInt(key) >= finalRefusals;
    }
    /// The same for a question that is asked until it's answered: whether this answer is a "no".
    bool areFinal(const Answer& answer) const {
        if (answer.accepted()) forget();
        return answer.refused() && BaseUser::IsSignedIn() && isFinal();
    }
    void forget() const { engine::settings().remove(key); }

private:
    std::string key;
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

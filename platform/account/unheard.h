#pragma once

#include "engine/data/record.h"
#include "engine/data/settings.h"
#include "platform/account/request.h"
#include "platform/account/time_helper.h"

namespace Tovani {

/// A server that is only busy refuses as well. Who refuses the same thing so often will never accept it.
inline constexpr int finalRefusals = 10;

/// Counts them across starts of the app.
class Refusals {
public:
    explicit constexpr Refusals(std::string_view key) : key(key) {}

    /// One more: whether it's the last that is worth a try.
    bool isFinal() const {
        engine::settings().add(key, 1);
        engine::settings().save();
        return engine::settings().getInt(key) >= finalRefusals;
    }
    void forget() const { engine::settings().remove(key); }

private:
    std::string_view key;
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

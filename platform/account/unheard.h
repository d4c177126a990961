#pragma once

#include "engine/data/record.h"
#include "platform/account/request.h"
#include "platform/account/time_helper.h"

namespace Tovani {

/// A request that costs or brings the player something, and of which no answer has told yet.
struct Unheard {
    engine::DateTime sent = engine::DateTime::now();
    bool over = false;  ///< the server is done with it
    RECORD(sent, over)

    /// Whether a server may still be at it. Until then nobody can tell that it wasn't done.
    bool isUnderWay(const engine::DateTime& now = engine::DateTime::now()) const {
        return !over && TimeHelper::GetDateDiffSpan(sent, now) < engine::TimeSpan::fromMinutes(1);
    }
};

}  // namespace Tovani

#pragma once
#include <optional>

#include "platform/account/request.h"

namespace Tovani {

inline constexpr float renewalTimeout = 10;  ///< the player has waited already

/// For a call that changes a record. When it's refused or unheard, the servers may know more than this phone:
/// `renew` asks for the record again before the caller hears of it. What it hands over takes the place of a lost
/// answer; null if the record doesn't show the change.
template <class Reply>
Callback<Reply> renewed(std::function<void(Callback<Reply>)> renew, Callback<Reply> callback) {
    return [=](const Reply* answer) {
        if (answer && answer->error == 0) return callback(answer);
        renew([callback, refusal = answer ? std::optional(*answer) : std::nullopt](const Reply* made) {
            callback(refusal ? &*refusal : made);
        });
    };
}

}  // namespace Tovani

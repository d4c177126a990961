#pragma once

#include "engine/data/record.h"
#include "platform/account/request.h"

namespace Tovani {

/// What the platform's records have in common: the player who asks, and how the server answered.
struct ModelBase {
    int error = 0;
    engine::Text reason;  ///< of a refusal, to be shown
    engine::Text sign;
    std::int64_t uid = 0;
    engine::Text ucode, mobile, acode, dappid, ver, ch, ver_code;

    ModelBase();
    void takeAccount();  ///< the signed-in player's fields
    void refuse(std::string_view why) { error = 1, reason = std::string(why); }
    void dropContacts() { mobile = acode = nullptr; }  ///< for what stays on the phone when another player signs in

    RECORD(error, reason, sign, uid, ucode, mobile, acode, dappid, ver, ch, ver_code)
};

}  // namespace Tovani

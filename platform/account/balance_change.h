#pragma once

#include "platform/account/base_user.h"
#include "platform/account/request.h"

namespace Tovani {

/// Something that the servers book on the account, up or down.
struct BalanceChange {
    std::string what;  ///< the same for a second try
    engine::Decimal BaseUser::* balance;
    engine::Decimal amount;
    /// Whether an answer tells how it went.
    bool (*tells)(const Answer&) = [](const Answer& answer) { return answer.json().isObject(); };
};

/// Called once, with an answer that tells, or with what the account's balance told in its place.
using OnBooked = std::function<void(const Answer&, bool bookedUnheard)>;

/// Asks for a change. When the answer is lost, the account's balance tells whether it was booked: at once or, without
/// a network, before the same is asked for again.
void book(const BalanceChange& change, const ServerCall& call, const engine::Json& record, OnBooked done);

}  // namespace Tovani

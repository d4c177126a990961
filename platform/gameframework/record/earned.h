#pragma once

#include "engine/data/record.h"

namespace Tovani::Game {

/// What a game's runs have earned, as far as its record knows, or one of them. Some games count dots themselves.
struct Earned {
    engine::Decimal vouchers, water;
    RECORD(vouchers, water)

    bool operator==(const Earned&) const = default;
    engine::Decimal total() const { return vouchers + water; }
};
template <class Record>
Earned earnedIn(const Record& record) {
    return {record.gain_cash_voucher, record.gain_water};
}

}  // namespace Tovani::Game

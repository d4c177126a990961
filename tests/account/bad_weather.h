#pragma once
#include "engine/core/random.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

/// A player's life where networks are bad: requests and answers are lost, refused or late, and hours pass.
template <class Test>
class InBadWeather : public Test {
protected:
    /// For the next request to the endpoint, and for the record that tells what became of it.
    void badWeather(const char* endpoint, const char* record = "BaseUser", bool canBeLate = true) {
        this->control("no-faults");
        engine::http().offline = dice.chance(0.08f);
        if (dice.chance(0.5f)) {
            const char* kinds[] = {"lost", "cut", "error", "status", "garbage", "empty", "late"};
            const char* kind = kinds[dice.range(0, canBeLate ? 7 : 6)];
            this->fault(kind, endpoint);
            if (kind == kinds[6]) lateUntil = lateUntil.value_or(engine::DateTime::now().addSeconds(50));
        }
        if (dice.chance(0.3f)) this->fault(dice.chance(0.5f) ? "status" : "cut", record);
    }
    void catchUp() {
        this->control("catch-up");
        lateUntil.reset();
    }
    void pass(int seconds) {
        if (lateUntil && engine::DateTime::now().addSeconds(seconds) > *lateUntil) catchUp();
        this->wait(seconds / 3600.0);
    }
    void fairWeather() {
        this->control("no-faults");
        engine::http().offline = false;
        catchUp();
        this->wait(0.1);
    }

    engine::Random dice;

private:
    std::optional<engine::DateTime> lateUntil;
};

/// As many lives as SEEDS says, or a few.
template <class Live>
void eachSeed(int few, Live live) {
    const char* more = std::getenv("SEEDS");
    for (int seed = 1; seed <= (more ? std::atoi(more) : few); ++seed) {
        SCOPED_TRACE(seed);
        live(static_cast<std::uint64_t>(seed));
    }
}

}  // namespace Tovani::test

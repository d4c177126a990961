#pragma once
#include <functional>

#include "engine/data/record.h"

namespace Tovani {

/// The answer to a request for an SMS code.
struct Verify {
    engine::Text phone, code;
    engine::DateTime time;
    int error = 0;
    engine::Text reason;
    RECORD(phone, code, time, error, reason)

    static void send(const std::string& phoneNumber, std::function<void(const Verify*)> callback);
};

}  // namespace Tovani

/*
 * Turns numbers into short text for display, cutting clock times down to whole seconds but
 * rounding large amounts to a tenth of their unit.
 */
#include "platform/kit/number_text.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/core/concat.h"

namespace Tovani::Game {

using namespace engine;

// Negative time shows as zero. Without hours, minutes run past 59: 3600 seconds give "60:00".
std::string clockText(double seconds, ClockForm form) {
    const auto whole = static_cast<long long>(std::max(0.0, seconds));
    const std::string last = ":" + padded(whole % 60, 2);
    if (form == ClockForm::hours) return padded(whole / 3600, 2) + ":" + padded(whole / 60 % 60, 2) + last;
    return padded(whole / 60, form == ClockForm::minutes ? 2 : 1) + last;
}

std::string trimNumberText(double value) {
    for (auto [unit, letter] : {std::pair{1e9, 'B'}, {1e6, 'M'}, {1e3, 'K'}}) {
        if (value < unit) continue;
        // 1250 makes 12.5 tenths, rounded to 13, so "1.3K".
        const long long tenths = std::llround(value / unit * 10);
        return concat(tenths / 10, '.', tenths % 10, letter);
    }
    return concat(value);
}

std::string floatText(float value) {
    char text[24];
    std::snprintf(text, sizeof text, "%.7g", value);
    return text;
}

}  // namespace Tovani::Game

/*
 * Shortens numbers from 1000 up to three digits and a letter, both by way of threeDigits, which
 * needs at least three digits to place the point.
 */
#include "games/racing/pb/numbers.h"

namespace Tovani::Game::Racing::PB {

namespace {

// 12345 is "123", 1234 is "12.3", 123 is "1.23".
std::string threeDigits(long long hundredths) {
    std::string text = std::to_string(hundredths);
    if (text.size() >= 5) return text.erase(text.size() - 2);
    return text.insert(text.size() - 2, ".").substr(0, 4);
}

}  // namespace

std::string GetMoneyString(int num) {
    if (num < 1000) return std::to_string(num);
    long long unit = 1000;
    const char* suffix = "kmb";
    for (; num / unit >= 1000; unit *= 1000) ++suffix;
    // Without the upper limit 999999 would round up to "1000k"; it stays "999k".
    return threeDigits(std::min((num * 100LL + unit / 2) / unit, 99999LL)) + *suffix;
}

std::string GetHpString(int hp) {
    if (hp < 1000) return std::to_string(hp);
    return hp < 1000000 ? threeDigits(hp / 10) + "K" : threeDigits(hp / 10000) + "M";
}

}  // namespace Tovani::Game::Racing::PB

#include "games/brain/otd/tip_controller.h"

#include <charconv>

#include "engine/core/concat.h"
#include "engine/data/date_time.h"
#include "engine/data/settings.h"
#include "platform/gameframework/levels/hint_shop.h"

namespace Tovani::Game::Brain::OTD {

using engine::settings;

namespace {

constexpr const char* startKey = "tipStart";  // "0" when no wait runs
constexpr int wait = 300;

std::int64_t now() { return (engine::DateTime::now().ticks() - 50 * engine::ticksPerDay) / engine::ticksPerSecond; }

std::int64_t tickStartTime() {
    const std::string text = settings().getText(startKey, "0");
    std::int64_t seconds = 0;
    std::from_chars(text.data(), text.data() + text.size(), seconds);
    return seconds;
}

}  // namespace

void TipController::hintUsed() {
    if (tickStartTime() != 0) return;
    settings().setText(startKey, engine::concat(now()));
    settings().save();
}

bool TipController::canTick() const { return HintShop::owned(shell) < 1; }

void TipController::update() {
    if (++frames <= 20) return;
    frames = 0;
    if (!canTick()) return;
    const std::int64_t left = tickStartTime() + wait - now();
    remaining = static_cast<int>(std::clamp<std::int64_t>(left, 0, wait));
    if (left > 0) return;
    settings().setInt("tipRemain", 1);
    settings().setText(startKey, "0");
    settings().save();
    shell.user().set(shell.spec.shop.hints, 1);
    if (onGranted) onGranted();
}

}  // namespace Tovani::Game::Brain::OTD

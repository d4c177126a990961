#pragma once
#include "engine/core/concat.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

/// A button on a result that counts its seconds down, "复活 (4)", and can't be used after that.
inline void addTimedOffer(look::Panel& panel, look::Panel::Choice offer, int seconds) {
    const auto textAt = [text = offer.text](int left) { return engine::concat(text, " (", left, ")"); };
    auto& button =
        panel.space(106, 32).add<look::Button>(look::ButtonLook{.text = textAt(seconds), .icon = offer.icon});
    button.onTapped = std::move(offer.tapped);
    button.every(1 + look::Panel::guardSeconds, 1, [&panel, &button, textAt, seconds]() mutable {
        if (panel.guardLeft() > 0) return;
        seconds = std::max(0, seconds - 1);
        button.look.text = textAt(seconds);
        button.setUsable(seconds > 0);
    });
}

}  // namespace Tovani::Game

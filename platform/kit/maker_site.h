/*
 * Builds a panel choice that, once picked, opens one fixed web page in the phone's browser.
 */
#pragma once
#include "engine/device/phone.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

inline constexpr const char* makerSite = "https://orchard.example/";

/// For `ways()`.
inline look::Panel::Choice moreGamesWay() {
    return {"ui/link", "更多游戏", [] { engine::phone().openInBrowser(makerSite); }};
}

}  // namespace Tovani::Game

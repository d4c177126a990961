#pragma once
#include <string_view>

#include "engine/scene/stage.h"
#include "platform/front/scene_loading.h"
#include "platform/shop/button_shop.h"

namespace Tovani::Game {

struct IslandPlace {
    std::string_view key;
    engine::Vec2 at;
    int keyCode = 0;              ///< on a keyboard, it stands for a tap
    const char* title = nullptr;  ///< of one that leads elsewhere
    void (*go)() = nullptr;
};

/// In the order of the route that joins them.
inline constexpr IslandPlace islandPlaces[] = {
    {"shop", {-430, 640}, 's', "购物岛", [] { ButtonShop::OnButtonClick(); }},
    {"Explore", {40, 720}, '1'},
    {"Message", {470, 600}, 'm', "信息岛", AsyncLoadMessage::Show},
    {"Agile", {260, 230}, '2'},
    {"Eliminate", {-240, 270}, '3'},
    {"Brain", {-480, -150}, '4'},
    {"Farm", {0, -170}, 'f', "我的果树", AsyncLoadMap::Show},
    {"Defence", {480, -210}, '5'},
    {"Racing", {430, -660}, '6'},
    {"Boring", {-20, -640}, '7'},
    {"Crackpot", {-470, -620}, '8'},
};

/// On a tall screen the islands move apart.
inline engine::Vec2 onScreen(engine::Vec2 at) {
    return {at.x, at.y * std::clamp(engine::stage().screen().y / 1920, 1.0f, 1.3f)};
}

}  // namespace Tovani::Game

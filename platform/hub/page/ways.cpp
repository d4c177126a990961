/*
 * Lays out a row of picture tiles from a local table, in which each entry carries the plain
 * function that its tile calls.
 */
#include "platform/hub/page/ways.h"

#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/hub/shop_controller.h"
#include "platform/hub/user/gold_coins_shop.h"
#include "platform/look/tile_button.h"

namespace Tovani {

void addHubWays(engine::Object& page, float top) {
    const struct {
        const char *picture, *caption;
        void (*go)();
    } ways[] = {
        {"military-medal", "身份", ShopController::OnAbout}, {"desert-island", "地图", ShopController::OnMap},
        {"sailboat", "海边", ShopController::OnLoading},     {"crown", "富豪榜", Game::RichListController::Show},
        {"coin", "金币", GoldCoinsShopController::Show},
    };
    // x is the centre of a tile: a margin of 48 plus half of 176. Steps of 202 leave 26 between
    // tiles, and the fifth ends at 136 + 808 + 88 = 1032.
    float x = 48 + 88;
    for (const auto& way : ways) {
        look::pictureTile(look::place(page, x, top + 84, {176, 168}), way.picture, way.caption, way.go);
        x += 202;
    }
}

}  // namespace Tovani

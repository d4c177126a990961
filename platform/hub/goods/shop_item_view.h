/*
 * A tile button that keeps the whole product for its link and picture, next to the shortened texts
 * it paints.
 */
#pragma once
#include "platform/hub/goods/featured_card.h"
#include "platform/look/tile_button.h"

namespace Tovani {

/// The day's featured product.
class ShopItemView : public look::TileButton {
public:
    static constexpr float height = 380;
    ShopItemView();

    void setData(const ShopUser& card);
    void start() override;

private:
    void fetch();
    void drawCard(engine::Painter& p, engine::Rect box);

    ShopUser shop;
    // Trimmed and cut to ten letters; shop.sub stays whole.
    std::string sub;
    engine::Color background;
};

}  // namespace Tovani

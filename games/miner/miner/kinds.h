#pragma once
#include <span>

#include "games/miner/miner/backpack.h"
#include "platform/look/pieces.h"

/// How rock and props look, and what they are called.
namespace Tovani::Game::Miner {

constexpr float viewWidth = 5.625f, screenUnit = viewWidth / 1080;  ///< in the world's units

engine::Color colourOf(BlockType type);
void drawPickUp(engine::Painter& p, BlockType type, engine::Vec2 centre, float size);
/// A prop as something to press, with the number that is held.
void addPropButton(engine::Object& place, std::function<PropsItem()> item, std::function<void()> tapped);
void drawBadge(engine::Painter& p, engine::Vec2 centre, int number, engine::Color colour);

struct ShopProduct {
    MinerPropsType PropType;
    const char *PropsName, *detailed;  ///< in the shop
    const char *tipTitle, *tipInfo;    ///< in the bag
    const char* notice;                ///< when the first of its kind is found
    int TextOriginalPrice = 2, TextPrice = 1;
};
std::span<const ShopProduct> listProducts();
const ShopProduct& productOf(MinerPropsType kind);

}  // namespace Tovani::Game::Miner

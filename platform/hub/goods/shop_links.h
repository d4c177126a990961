#pragma once
#include "engine/scene/object.h"
#include "platform/shop/product_category.h"

/// Where the hub's cards and rows lead.
namespace Tovani {

/// An empty address is the shop's home. Guests are asked to sign in.
void openShopPage(const std::string& address);
/// The same, but "farm" is the farm.
void OnClickItem1(const std::string& address);
/// A promotion is explained until the player has been there once.
void enterPromotion(Promotion promotion, const engine::Object& anchor);
std::string productListPage(int category, int subcategory = 0);

/// At the right end of a heading, or before another one there.
void addMoreLink(engine::Object& parent, float y, std::string address, const char* text = "全部", float right = 1060);

}  // namespace Tovani

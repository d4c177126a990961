#pragma once
#include "engine/scene/behaviour.h"
#include "platform/look/tile_button.h"
#include "platform/shop/product_category.h"

/// What the hub's cards and rows share.
namespace Tovani {

/// What the picture servers are asked for corners with.
constexpr const char *corners44 = "!r_44", *corners64 = "!r_64";

/// An empty address is the shop's home. Guests are asked to sign in.
void openShopPage(const std::string& address);
/// The same, but "farm" is the farm, and a guest gets the login page in place of either.
void OnClickItem1(const std::string& address);
/// A promotion is explained until the player has been there once.
void enterPromotion(Promotion promotion, const engine::Object& anchor);
std::string productListPage(int category, int subcategory = 0);

/// A picture of the picture servers; `meanwhile` until it has come.
void drawWebPicture(engine::Painter& p, engine::Rect box, const std::string& address, const char* suffix,
                    engine::Picture meanwhile);

/// "全部" at the right end of a heading.
void addMoreLink(engine::Object& parent, float y, std::string address);

/// A coloured card to be tapped, with a title and a line at its left.
look::TileButton& addBanner(engine::Object& box, Game::Palette palette, std::string title, std::string line);

/// Shows its slides, the object's children, in turn: each fades out and the next one in.
class Slides : public engine::Behaviour {
public:
    explicit Slides(float hold = 0) : hold(hold) {}
    void start() override;

private:
    float hold;
    int index = 0;
};

/// Wobbles for ever, to be noticed.
void shakeForEver(engine::Object& button);

}  // namespace Tovani

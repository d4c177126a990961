/*
 * Sells the cars and tells which one is chosen. Choice, purchases and money are kept in saved
 * data, so each function can build a fresh Wardrobe from garage() and still see the same state. An
 * index into shopItems ties the wardrobe, the exhibits, the bars and the chosen car together.
 * open() builds the row of cars first and then places the bars in it.
 */
#include "games/racing/ecc/shop.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "games/racing/ecc/toys.h"
#include "platform/kit/toy_shapes.h"
#include "platform/kit/wardrobe/over_play.h"
#include "platform/kit/wardrobe/worn_friend.h"

namespace Tovani::Game::Racing::ECC {

using namespace engine;

namespace {

struct ShopItem {
    const char *title, *name, *sprite;
    int price;
    ECCCar car;
};
// CurrentCar is saved as an index into this table, and a purchase under the name with "(Copy)"
// added. Moving or renaming a row therefore changes what players own or drive; new cars belong at
// the end.
const ShopItem shopItems[]{
    {"小拖拉机", "Tractor", "tractor", 0, {.model = ECCCar::tractor, .speed = 9}},
    {"农场皮卡", "Pickup", "pickup-truck", 100, {.model = ECCCar::pickup, .health = 13, .speed = 10}},
    {"灵巧的士", "Taxi", "taxi", 250, {.model = ECCCar::taxi, .health = 13, .speed = 10, .rotateSpeed = 250}},
    {"丰收巴士",
     "Camper",
     "minibus",
     500,
     {.model = ECCCar::camper, .health = 22, .speed = 9, .rotateSpeed = 180, .damage = 4, .length = 3.6f}},
    {"紫色闪电",
     "Rocket",
     "racing-car",
     1000,
     {.model = ECCCar::rocket, .health = 16, .speed = 12, .rotateSpeed = 280, .damage = 2}}};

Wardrobe garage() {
    Wardrobe all{.purse = Purse::inRecord(*findByDappid("darirerAvaZidiz"), "gold_coins"),
                 .choice = Wardrobe::Choice::asIndex("CurrentCar")};
    for (const ShopItem& item : shopItems)
        all.items.push_back({item.title, item.price, concat(item.name, "(Copy)"), item.sprite});
    return all;
}

/// Four bars: how the shown car compares with the best in each.
class Stats : public Behaviour {
public:
    // The palette is kept by reference and has to outlive the bars.
    explicit Stats(const look::Palette& palette) : palette(palette) {}
    int item = 0;

    void update() override {
        for (size_t i = 0; i < 4; ++i) {
            float most = 0;
            for (const ShopItem& other : shopItems) most = std::max(most, valuesOf(other.car)[i]);
            // The best speed is 12, so the tractor's 9 aims at 0.75. At 60 frames a second a bar
            // covers a fifth of the remaining way per frame; the clamp keeps a frame longer than
            // 1/12 s from overshooting.
            fills[i] = mix(fills[i], valuesOf(shopItems[item].car)[i] / most, clamp01(12 * Time::realDelta));
        }
    }
    void draw(Painter& p) override {
        // In the order of valuesOf(), which the bars and numbers share by index.
        constexpr const char* names[]{"速度", "转向", "耐久", "撞击"};
        p.roundBox(object().rect(), 52, look::white);
        for (size_t i = 0; i < 4; ++i) {
            const Vec2 at{i % 2 ? 20.0f : -452.0f, i / 2 ? -38.0f : 38.0f};
            p.text(names[i], at, look::body(look::noteSize, look::ink2, Align::Left));
            p.roundBox({at.x + 90, at.y - 14, 240, 28}, 14, look::line);
            // At least 28 wide, twice the corner radius, to leave room for the round ends: a share
            // of 0.05 would give 12.
            p.roundBox({at.x + 90, at.y - 14, std::max(28.0f, 240 * fills[i]), 28}, 14, palette.pop);
            p.text(look::grouped(valuesOf(shopItems[item].car)[i]), at + Vec2{344, 0},
                   look::round(44, look::ink, Align::Left));
        }
    }

private:
    static std::array<float, 4> valuesOf(const ECCCar& car) {
        return {car.speed, car.rotateSpeed, car.health, static_cast<float>(car.damage)};
    }
    const look::Palette& palette;
    std::array<float, 4> fills{};
};

}  // namespace

const ECCCar& ECCShop::chosenCar() { return shopItems[garage().worn()].car; }

const char* ECCShop::sprite() { return shopItems[garage().worn()].sprite; }

void ECCShop::showCar(Shell& shell) { showWorn(shell, garage()); }

void ECCShop::open(Shell& shell) {
    // The row's callbacks need the bars, which can only be added once the row exists. They share
    // this Ref, which stays empty until then; show() skips it while empty, and the end of open()
    // sets the first car.
    const auto stats = std::make_shared<Ref<Stats>>();
    const auto exhibit = [](int item) {
        Mesh turned;
        put(turned, makeCar(shopItems[item].car.model, 4).whole(), {}, white, {0, 180, 0});
        return turned;
    };
    const auto show = [stats, &shell](int item) {
        garage().wear(item);  // an owned car is chosen by being looked at
        showCar(shell);
        if (*stats) (*stats)->item = item;
    };
    Object& row = openWardrobeRow(shell, garage(),
                                  {.mesh = exhibit,
                                   .spin = 100,
                                   .onWorn = [&shell](int) { showCar(shell); },
                                   .onChosen = [&shell] { shell.replay(); },
                                   .onShown = show,
                                   .title = "车库",
                                   .wearText = "GO!",
                                   .wornText = "GO!",
                                   .priceText = [](int price) { return concat(price, "$"); },
                                   .lockedAsSilhouette = true,
                                   .moneySign = "$",
                                   .wraps = true});
    constexpr float high = 184;
    const float tall = stage().screen().y, usual = tall / 2 + 780 + (tall / 2 - 960) / 3;
    const float upper = usual - 116,
                lower = tall - stage().bottomInset - 12;  // under the button, above what is covered
    // Shrinks the bars to the room left between upper and lower. On a screen 1920 tall with an
    // inset of 200 these are 1624 and 1708, so the scale is 84 / 184, about 0.46, and the centre
    // moves from 1740 up to 1666.
    const float scale = std::min(1.0f, (lower - upper) / high), y = std::min(usual, lower - high * scale / 2);
    *stats = look::place(row, 540, y, {984, high}, "Stats").scaled(scale).add<Stats>(shell.palette);
    (*stats)->item = garage().worn();
}

}  // namespace Tovani::Game::Racing::ECC

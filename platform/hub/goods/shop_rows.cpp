
/*
 * Builds one row of the shop's list at a time, chosen by its index alone: slogans at 0, category
 * tiles at 1, two promotion cards at 2, a shelf of goods for each entry of the table, a farewell
 * after them, and a stretch of vine for each index beyond. heightOfShopRow and buildShopRow go by
 * the same row numbers and have to agree, since the builders place things at fixed distances
 * within the height given. Nothing is kept between calls. What depends on the account is asked for
 * when a tile is drawn or tapped, so a row built earlier still follows it.
 */
#include "platform/hub/goods/shop_rows.h"

#include "platform/account/base_user.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/web_image.h"
#include "platform/hub/goods/ad_motion.h"
#include "platform/hub/goods/banner.h"
#include "platform/hub/goods/menu_controller.h"
#include "platform/hub/goods/shop_links.h"
#include "platform/hub/shop_controller.h"
#include "platform/look/fruit.h"

namespace Tovani {

namespace {

// `category` alone leads to the shelf's full list; together with a `subcategory`, as 8 with 801,
// it leads to one kind of goods.
struct Shelf {
    const char* title;
    int category;
    struct {
        const char *name, *picture;
        int subcategory;
    } goods[3];
};
constexpr Shelf shelves[] = {
    {"把日子过好",
     8,
     {{"当季水果", "red-apple", 801}, {"一壶好茶", "teapot", 802}, {"舒服的家", "couch-and-lamp", 805}}},
    {"背上就出发", 2, {{"手提包", "handbag", 201}, {"双肩包", "backpack", 202}, {"购物袋", "shopping-bags", 203}}},
    {"小小的讲究", 3, {{"墨镜", "sunglasses", 301}, {"手表", "watch", 302}, {"围巾", "scarf", 304}}},
    {"出门动一动", 7, {{"跑鞋", "running-shoe", 701}, {"球类", "soccer-ball", 702}, {"骑行", "bicycle", 703}}},
    {"留一点爱好", 1, {{"画材", "pencil", 101}, {"乐器", "guitar", 102}, {"花艺", "bouquet", 103}}},
};
// The shelves take as many rows as the table has entries: five make rows 3 to 7, and firstEndRow
// 8. A sixth would push the farewell to 9 and the vines along with it.
enum ShopRowIndex { adRow, categoryRow, promotionRow, firstShelfRow, firstEndRow = firstShelfRow + std::size(shelves) };

void AdRow(engine::Object& row) {
    constexpr std::pair<const char*, const char*> slogans[] = {{"ticket", "玩游戏赢红包，购物当钱花"},
                                                               {"droplet", "一滴一滴，把好物浇到家"},
                                                               {"gem-stone", "宝石攒起来，换道具和新皮肤"}};
    engine::Object& card = row.child("Ad").sized(984, 136);
    auto& button = card.add<look::TileButton>("", [](engine::Painter& p, engine::Rect face) {
        p.picture("ui/right", engine::Vec2{face.right() - 56, face.centre().y}, 48, look::ink2);
    });
    button.onTapped = [] { OnClickItem1(BaseUser::GetSale() > 0 ? "farm" : ""); };
    engine::Object& ad = card.child("Slogans").stretched();
    for (const auto& [picture, text] : slogans) {
        engine::Object& slide = ad.child("Slogan").stretched();
        look::sprite(slide, {76, 63}, picture, 76);
        look::label(slide, {140, 63}, text, look::round(look::bodySize, look::ink, look::Align::Left));
    }
    // The slides cover the same area, one over another, and are complete before Slides is added.
    ad.add<Slides>(2.0f);
}

void addCategories(engine::Object& row) {
    int place = 0;
    for (const TopCategory& category : topCategories) {
        // Centres at 204, 540 and 876 leave 24 between tiles 312 wide, and the second line ends at
        // 348 + 108 = 456, the height of the row. There's room for six: a seventh would land on
        // the fourth.
        engine::Object& tile = look::place(row, 204 + 336 * static_cast<float>(place % 3), place < 3 ? 108 : 348,
                                           {312, 216}, category.name);
        look::pictureTile(tile, category.picture, category.name, [number = category.number] {
            ShopController::Get()->MoveViewLeft();
            MenuController::Get()->Show(number);
        });
        ++place;
    }
}

void addPromotions(engine::Object& row) {
    const auto add = [&row](float x, Promotion promotion, Game::Palette palette, const char* title, const char* line,
                            const char* picture) -> engine::Object& {
        engine::Object& card = look::place(row, x, 110, {480, 200}, title);
        // The promotion is copied, because the arguments are gone by the time of a tap; the card
        // is part of the scene and can be held by reference.
        addBanner(card, palette, title, line).onTapped = [promotion, &card] { enterPromotion(promotion, card); };
        look::sprite(card, {376, 96}, picture, 128);
        return card;
    };
    engine::Object& challenge =
        add(288, Promotion::challenge, Game::Palette::tangerine, "0元挑战", "赢了就带走", "trophy");
    shakeForEver(look::sprite(challenge, {446, 30}, "fire", 60));
    add(792, Promotion::adoption, Game::Palette::melon, "免费领养", "种出你的宝贝", "potted-plant");
}

void ShopRow(engine::Object& row, const Shelf& shelf, int index) {
    look::label(row, {48, 62}, shelf.title, look::round(look::sectionSize, look::ink, look::Align::Left));
    addMoreLink(row, 62, productListPage(shelf.category));
    float x = 204;
    for (const auto& goods : shelf.goods) {
        // The colours run on from shelf to shelf: `index` comes in as three times the row, so row
        // 3 takes 9, 10 and 11, row 4 goes on with 12, and each is wrapped to the number of backs.
        // `goods` can be held by reference because the table is a constant that outlives the rows.
        const auto face = [&goods, address = engine::fill("goods/{0}.png", goods.picture),
                           back = MenuController::backs[index++ % std::size(MenuController::backs)]](engine::Painter& p,
                                                                                                     engine::Rect box) {
            const engine::Rect stand{box.x + 16, box.y + 92, box.w - 32, box.h - 108};
            p.roundBox(stand, 32, back);
            drawWebPicture(p, stand.grown(-40), address, "", goods.picture);
            p.picture(ShopController::GetSaleSprite(BaseUser::GetSale()), engine::Vec2{stand.x + 42, stand.top() - 42},
                      64);
            p.text(goods.name, {box.centre().x, box.y + 48}, look::round(look::bodySize));
        };
        look::place(row, x, 310, {312, 372}, goods.name).add<look::TileButton>(goods.name, face).onTapped =
            [page = productListPage(shelf.category, goods.subcategory)] { OnClickItem1(page); };
        x += 336;
    }
}

/// A vine that grows on and on, with a fruit on each bend.
void addVine(engine::Object& row, int bend) {
    const auto games = Game::farmOrder();
    // `bend` grows without limit, so the games are taken round and round.
    const look::Fruit fruit(games[static_cast<std::size_t>(bend) % games.size()]);
    row.add<look::Drawing>([fruit, side = bend % 2 ? -1.0f : 1.0f](engine::Painter& p, engine::Rect box) {
        constexpr engine::Color stem = engine::rgb(0x9CCB72);
        engine::Vec2 points[17];
        for (int i = 0; i < 17; ++i) {
            const float t = static_cast<float>(i) / 16;
            // The sine is 0 at both ends and widest halfway, 110 to the side, so stretches that
            // bend right and left by turns form one wave. The last point lies 24 past the row's
            // edge, which lets the stem run on into the next row.
            points[i] = {side * 110 * std::sin(t * engine::toRadians(180)), box.top() - t * (box.h + 24)};
        }
        p.line(points, 18, stem);
        p.line(points[5], {side * 250, 70}, 12, stem);
        p.push(points[10] - engine::Vec2{side * 66, -10}, side * -25);
        p.ellipse({}, {62, 28}, stem);
        p.pop();
        fruit.draw(p, {side * 250, -10}, 190);
    });
}

void addEnd(engine::Object& row) {
    look::label(row, {540, 70}, "好物逛完啦，再往下只有果子", look::body(look::bodySize, look::ink2));
    look::button(row, {540, 200}, 400, {.text = "去农场", .icon = "deciduous-tree"}, [] { OnClickItem1("farm"); });
}

}  // namespace

// lowestShopRow is the smallest of these heights; a row made lower than 160 needs that constant
// lowered too.
float heightOfShopRow(int index) {
    if (index == adRow) return lowestShopRow;
    if (index == categoryRow) return 456;
    if (index == promotionRow) return 220;
    return index < firstEndRow ? 500 : 300;
}

// The first vine gets bend 0: row 9 bends to the right, row 10 to the left.
void buildShopRow(engine::Object& row, int index) {
    if (index == adRow) AdRow(row);
    else if (index == categoryRow) addCategories(row);
    else if (index == promotionRow) addPromotions(row);
    else if (index < firstEndRow) ShopRow(row, shelves[index - firstShelfRow], 3 * index);
    else if (index == firstEndRow) addEnd(row);
    else addVine(row, index - firstEndRow - 1);
}

}  // namespace Tovani

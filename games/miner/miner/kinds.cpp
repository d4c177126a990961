/*
 * Holds the table of what props are called and cost, and draws props, badges and prop buttons. The
 * bag and shop texts come from one row per kind, found by productOf. A prop button keeps no count
 * of its own: it asks its item function at each drawing and each tap, so it follows the backpack
 * without being told of changes.
 */
#include "games/miner/miner/kinds.h"

#include "engine/core/time.h"

namespace Tovani::Game::Miner {

using namespace engine;
using enum BlockType;

namespace {

constexpr ShopProduct products[]{
    {diamondRed, "红宝石", "击碎可见的红色方块", "红色水晶", "击碎可见红色方块", "击碎可见红色岩石"},
    {diamondYellow, "黄宝石", "击碎可见的黄色方块", "黄色水晶", "击碎可见黄色方块", "击碎可见黄色岩石"},
    {diamondGreen, "绿宝石", "击碎可见的绿色方块", "绿色水晶", "击碎可绿色方块", "击碎可见绿色岩石"},
    {diamondBlue, "蓝宝石", "击碎可见的蓝色方块", "蓝色水晶", "击碎可见蓝色方块", "击碎可见蓝色岩石"},
    {diamondBronze, "褐宝石", "击碎可见的褐色方块", "褐色水晶", "击碎可见褐色方块", "击碎可见褐色岩石"},
    {diamondPurple, "震荡宝石", "击碎周围三列方块", "震荡水晶", "击碎周围三圈方块", "击碎周围三圈岩石"},
    {diamondGray, "闪光宝石", "击碎一列方块", "闪光水晶", "击碎一列方块", "击碎一列岩石"},
    {crystalEnergyBlue, "能量水晶", "", "能量水晶", "增加生命力20点", "增加生命力20点"},
    {bagPlus, "背包升级版", "升级版背包，容量增加一倍", "", "", "", 2000, 1280},
};

const char* pictureOf(BlockType type) {
    // Indexed by the distance from diamondBlue, so the order here must be that of the enum up to
    // diamondGray.
    constexpr const char* jewels[]{"jewel-blue",   "jewel-green", "jewel-purple", "jewel-red",
                                   "jewel-yellow", "gem-stone",   "jewel-bronze", "jewel-gray"};
    if (type >= diamondBlue && type <= diamondGray) return jewels[int(type) - int(diamondBlue)];
    return type == bagPlus ? "backpack" : type == crystalEnergyRed ? "crystal-red" : "crystal-blue";
}

}  // namespace

std::span<const ShopProduct> listProducts() { return products; }
// The kind must have a row in the table, as the result of the search is used without a test.
const ShopProduct& productOf(MinerPropsType kind) { return *std::ranges::find(products, kind, &ShopProduct::PropType); }

Color colourOf(BlockType type) {
    // A gem that stands for a colour of rock takes that rock's colour; a type without such a rock
    // is looked up as itself.
    switch (propsTypeToBlockType(type) == empty ? type : propsTypeToBlockType(type)) {
        case blockBlue: return rgb(0x4C9DF0);
        case blockGreen: return rgb(0x82CB52);
        case blockRed:
        case crystalEnergyRed: return rgb(0xF2626B);
        case blockYellow: return rgb(0xFFC847);
        case blockBronze: return rgb(0x96603F);
        case blockGround: return rgb(0x7763A8);
        case diamondPurple: return rgb(0xB783FF);
        case diamondGray: return rgb(0xDDE6F5);
        default: return rgb(0x5FE0F0);
    }
}

void drawPickUp(Painter& p, BlockType type, Vec2 centre, float size) {
    p.picture(pictureOf(type), centre, size);
    centre.y += size * 0.04f;
    if (type == diamondGray) p.picture("ui/lightning", centre, size * 0.56f, look::ink);
    if (type == diamondPurple) p.picture("ui/bomb", centre, size * 0.54f, look::ink);
}

void drawBadge(Painter& p, Vec2 centre, int number, Color colour) {
    // The radius is half the height, so one digit sits in a circle, and from 10 on the badge
    // widens to a pill.
    p.roundBox(Rect::centred(centre, {number > 9 ? 66.0f : 52.0f, 52}), 26, colour);
    p.text(std::to_string(number), centre, look::round(look::noteSize, white));
}

void addPropButton(Object& place, std::function<PropsItem()> item, std::function<void()> tapped) {
    auto& button = place.add<engine::Button>();
    button.onTapped = [item, tapped] {
        // Asked again at the tap, since the last one may have been used since the button was made.
        if (item().Number > 0) tapped();
    };
    place.add<look::Drawing>([&button, item](Painter& p, Rect box) {
        const auto [kind, number] = item();
        if (number < 1) {
            p.roundBox(box, 36, look::night.alpha(0.22f));
            // An empty slot shows a faint diamond, while a known kind of which none is held shows
            // its own picture at 35 percent.
            if (kind == empty) return p.picture("ui/diamond", box.centre(), 56, white.alpha(0.16f));
            p.pushAlpha(0.35f);
            drawPickUp(p, kind, box.centre(), box.h * 0.66f);
            return p.popAlpha();
        }
        look::pressable(p, box, 36, white, look::paper, look::sand, 10, button.depth());
        // The picture swells and shrinks once a second, between 0.70 and 0.74 of the box's height.
        const float pulse = 0.72f + 0.02f * std::sin(float(Time::real) * 2 * pi);
        drawPickUp(p, kind, box.centre() - Vec2{0, 8 * button.depth()}, box.h * pulse);
        drawBadge(p, {box.right() - 14, box.top() - 12}, number, look::leafLip);
    });
}

}  // namespace Tovani::Game::Miner

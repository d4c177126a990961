/*
 * Shows the row of ninjas with a pill for the coins above it. Choosing one starts a run at once.
 * The wardrobe exists only while the row is being built, so the picture function carries a copy of
 * it.
 */
#include "games/agile/fn/characters.h"

#include "engine/data/settings.h"
#include "engine/scene/stage.h"
#include "games/agile/fn/figures.h"
#include "platform/kit/shared_switches.h"
#include "platform/kit/wardrobe/views.h"

namespace Tovani::Game::Agile::FN {

using namespace engine;

void selectCharacter(Shell& shell) {
    // Indexed by the item's place in the wardrobe, so both lists need the same order and length.
    static constexpr const char* faces[]{"raccoon", "monkey-face", "wolf", "ninja"};
    stage().create("Switches").add<SharedSwitches>(shell, SharedSwitches::Keys{});
    constexpr int beyondReach = 1'000'000'000;  // on top of the price that is shown: no purse sells them
    // The choice is written when one is made, but reading gives 0 whatever is stored, so the first
    // ninja is the one worn. Prices carry the offset of beyondReach, which priceText takes off
    // again: 1000000100 is shown as 100.
    const Wardrobe ninjas{
        .items = {{"浣熊忍者", 0, "FN_RACCOON"},
                  {"灵猴忍者", beyondReach + 100, "FN_MONKEY"},
                  {"苍狼忍者", beyondReach + 200, "FN_WOLF"},
                  {"影子大师", beyondReach + 300, "FN_MASTER"}},
        .purse = Purse::luckyGems(shell.spec),
        .choice = {[](const Wardrobe::Items&) { return 0; }, Wardrobe::Choice::asIndex("ZovavAzude_CHARACTER").write}};
    const auto picture = [ninjas](Painter& p, int item) {
        const Color lockColor = rgb(0x000000);
        p.push({0, -86}, 0, {100, 100});
        // A black tint turns a ninja that isn't owned into a silhouette.
        p.pushTint(ninjas.owns(item) ? white : lockColor);
        drawNinja(p, {.face = faces[item], .ringedTail = item == 0});
        p.popTint();
        p.pop();
    };
    Object& row = addWardrobeRow(shell.palette, ninjas,
                                 {.picture = picture,
                                  .spinsPictures = true,
                                  .onChosen = [&shell] { shell.startRun(); },
                                  .wornText = "出发",
                                  .priceText = [](int price) { return std::to_string(price - beyondReach); },
                                  .tooDearText = "这位忍者还在修行",
                                  .lockedAsSilhouette = true});
    look::place(row, 922, look::Hud::topInset() + 196, {220, 88}, "Coins")
        .add<look::Drawing>([&shell](Painter& p, Rect box) {
            const std::string coins = look::grouped(shell.user().number("gold_coins"));
            // The pill keeps its right edge and grows to the left: a number 200 wide needs 324,
            // and a short one leaves the box's own width.
            const float width = std::max(box.w, measureText(coins, look::round(50)).x + 124);
            p.roundBox({box.right() - width, box.y, width, box.h}, box.h / 2, white);
            p.picture("coin", Vec2{box.right() - width + 52, 0}, 56);
            // Centred between the middle of the coin and the right edge.
            p.text(coins, {box.right() - (width - 52) / 2, 0}, look::round(50));
        });
}

}  // namespace Tovani::Game::Agile::FN

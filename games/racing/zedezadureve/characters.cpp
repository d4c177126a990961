/*
 * Lists the cars of the garage and builds their meshes. An entry's place in the wardrobe list is
 * the index that the two mesh functions take, so that list and the table of kinds and colours must
 * keep the same order and length.
 */
#include "games/racing/zedezadureve/characters.h"

#include "platform/kit/toy_shapes.h"
#include "platform/look/palette.h"

namespace Tovani::Game::ZedezaDureve {

using namespace engine;

Wardrobe characters(const GameSpec& game) {
    return {.items = {{"出租车", 0, "ZEDEZADUREVE_TAXI", "taxi"},
                      {"西瓜皮卡", 15, "ZEDEZADUREVE_PICKUP", "pickup-truck"},
                      {"草莓面包车", 30, "ZEDEZADUREVE_VAN", "minibus"},
                      {"巡逻车", 60, "ZEDEZADUREVE_POLICE", "police-car"},
                      {"蜜橘拖拉机", 100, "ZEDEZADUREVE_TRACTOR", "tractor"},
                      {"金色闪电", 160, "ZEDEZADUREVE_RACER", "racing-car"}},
            .purse = Purse::inRecord(game, "gold_coins"),
            .choice = Wardrobe::Choice::asIndex("ZEDEZADUREVE_KORVU_CURRENT_CHARACTER"),
            .buyingWears = false};
}

ToyCar characterCar(int index) {
    struct Character {
        ToyCar::Kind kind;
        Color paint, trim;
    };
    constexpr Character all[]{
        {ToyCar::Taxi, rgb(0xFFCB2E), look::berry},    {ToyCar::Pickup, rgb(0xA4E052), look::berry},
        {ToyCar::Van, rgb(0xFF9FB8), look::paper},     {ToyCar::Police, look::paper, rgb(0x3B8EEA)},
        {ToyCar::Tractor, rgb(0xFF8B38), look::paper}, {ToyCar::Racer, rgb(0xFFCB2E), look::ink}};
    // The index goes into the table unchecked, so it must lie between 0 and 5.
    return ToyCar::make(all[index].kind, all[index].paint, all[index].trim, 3);
}

Mesh showroomCar(int index) {
    Mesh turned;
    // Half a turn about the y axis is baked into the mesh, so whoever shows it need not turn it.
    put(turned, characterCar(index).whole(), {}, white, {0, 180, 0});
    return turned;
}

}  // namespace Tovani::Game::ZedezaDureve

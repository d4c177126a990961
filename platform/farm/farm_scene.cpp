/*
 * Sets up the farm's main scene and keeps its controls in line with the crop. `awake` builds the
 * landscape, the bed's environment, the two pourers and the bars, and the rest of the controller
 * works on the pointers it stores. While one of the pourers pours, the growth effect starts and
 * the crop is shown afresh half a second later. `update` derives the large button's label and the
 * crop tile's picture from the environment's crop, and a tap on that button decides by the same
 * cases.
 */
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/image.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/catalogue/catalogue.h"
#include "platform/farm/back_to.h"
#include "platform/farm/crops_environment.h"
#include "platform/farm/farm_controller.h"
#include "platform/farm/farm_scenery.h"
#include "platform/farm/farm_spot.h"
#include "platform/farm/help_king_playing.h"
#include "platform/farm/help_soil.h"
#include "platform/farm/king_board.h"
#include "platform/farm/king_list.h"
#include "platform/farm/pourer.h"
#include "platform/farm/seedling_chooser.h"
#include "platform/farm/seedlings.h"
#include "platform/farm/water_droplets_task.h"
#include "platform/front/scene_loading.h"
#include "platform/front/web_picture.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/look/fruit.h"
#include "platform/look/hud.h"
#include "platform/look/live_label.h"
#include "platform/shop/web_host.h"

// Where things stand on the farm.
namespace Tovani {

using engine::Object;
using engine::Painter;
using engine::Rect;
using engine::Vec2;

void FarmController::awake() {
    Instance = this;
    // Time runs at normal speed here, whatever the scene before had set.
    engine::Time::scale = 1;
    Object& canvas = object();
    canvas.add<BackTo>("Shop");
    Object& field = addFarmScenery(canvas);
    addLandmarks(field);

    // On a canvas 1920 high without an inset, the card is centred at 1558 and reaches down to
    // 1638, which leaves 42 free above the tiles that `addBars` puts at the bottom.
    Object& card = look::place(canvas, 540, canvas.size().y - engine::stage().bottomInset - 362, {984, 160}, "Growth");
    environment = &field.child("Bed").add<CropsEnvironment>(card);
    environment->onSoil = HelpSoilController::Show;
    environment->onCrop = [this] { OnProduct(); };
    bottle = &FarmSpot::onto(field, {408, -176}, "watering-can", 180, "", [this] { OnWaterBottle(); }).object();
    origin = &field.child("Origin").at(0, 60);

    waterBottle = &field.child("WaterBottle").add<Pourer>(Pourer::can);
    fertilizer = &field.child("Fertilizer").add<Pourer>(Pourer::bag);
    // Both pourers share one callback, so water and fertilizer have the same effect on the
    // display.
    waterBottle->onPouring = fertilizer->onPouring = [this] {
        environment->OnEffectGrowth();
        after(0.5f, [this] { showCrop(); });  // when the first drops have landed
    };
    // Brings the can in the landscape back once the pouring one is home. The bag has no
    // counterpart there and needs no such step.
    waterBottle->onHome = [this] { bottle->setActive(true); };
    addBars();
    engine::sounds().playMusic("calm");
}

// Places are given relative to the field's origin, with y running upwards.
void FarmController::addLandmarks(Object& field) {
    FarmSpot::onto(field, {392, 428}, "castle", 210, "历代国王", KingListController::Show);
    FarmSpot::onto(field, {440, 226}, "tractor", 104, "", [] { toast("正在建设中，敬请期待！"); });
    Object& tree = FarmSpot::onto(field, {-384, 322}, "fruit-tree", 400, "果树", OnFarmTree).object();
    if (FarmTreeUser::Data()) {
        // The game that the player is at hangs in it, and needs no server.
        Object& fruit = tree.child("Current").sized(128, 128).at(30, 52);
        // The fruit is chosen once, when the scene is built, and kept in the capture; a later
        // change of place does not show until the scene is built again.
        fruit.add<look::Drawing>(
            [current = look::Fruit(Game::farmOrder()[static_cast<std::size_t>(FarmTreeUser::CurrentPlace())])](
                Painter& p, Rect box) { current.draw(p, box.centre(), box.h); });
        fruit.add<engine::Button>().onTapped = [] { Sences::LoadScene("FarmTree"); };
        look::bob(fruit);
    }
    for (const auto& [picture, at] : {std::pair{"butterfly", Vec2{-236, 190}}, {"honeybee", Vec2{300, 70}}})
        field.child(picture)
            .sized(64, 64)
            .at(at.x, at.y)
            .with<engine::Image>(engine::Picture(picture))
            .add<AboutItemView>();
}

void FarmController::addBars() {
    Object& canvas = object();
    // Both are centres measured down from the canvas's upper edge and keep clear of the screen's
    // insets. For a height of 1920 without an inset, `bottom` is 1764.
    const float top = look::Hud::topInset() + 80, bottom = canvas.size().y - engine::stage().bottomInset - 156;
    look::iconButton(canvas, {104, top}, "ui/left", Sences::LoadShopHome);
    Object& purse = look::place(canvas, 404, top + 4, {440, 112}, "Water");
    purse.add<look::Drawing>([](Painter& p, Rect box) {
        look::floatShadow(p, box, 56);
        p.roundBox(box, 56, look::white);
    });
    look::sprite(purse, {58, 56}, "droplet", 68);
    auto figures = look::round(look::rowTitleSize);
    figures.lines = 1;
    look::place(purse, 254, 56, {328, 60})
        .add<look::LiveLabel>([] { return engine::fill("{0}克", BaseUser::GetWater().toFixed(2)); }, figures);
    article = &look::iconButton(canvas, {704, top}, "ui/bulb", [] {
                   CanvasWebView::Show("kupola/public/ad/article.aspx?parent=farm");
               }).object();
    look::iconButton(canvas, {840, top}, "ui/gift",
                     [] { CanvasWebView::Show("kupola/public/reward.aspx?parent=farm"); });
    look::iconButton(canvas, {976, top}, "ui/question", HelpKingPlayingController::Show);
    look::place(canvas, 540, top + 172, {984, 148}, "King").add<KingController>();

    // The mark needs both a planted crop and water on offer; an empty string hides the badge.
    FarmTile::onto(canvas, {128, bottom}, "droplet", "领水滴", [this] { OnDailyRewardShow(); }).badge = [] {
        return FarmCropsUser::User().seed && WaterDropletsTask::offersWater() ? "!" : "";
    };
    FarmTile::onto(canvas, {312, bottom}, "fertiliser-small", "施肥", [this] {
        if (knowsCrop()) HelpSoilController::Show();
    });
    productTile = &FarmTile::onto(canvas, {496, bottom}, "seedling", "作物", [this] { OnProduct(); });
    // Keep these cases in step with the label that `update` writes: an unknown crop comes first,
    // then an empty bed, then a ripe crop, and watering is what remains. The crop is read at the
    // moment of the tap.
    go = &look::button(canvas, {824, bottom - 2}, 416, {.kind = look::Kind::Go, .size = look::Size::Large}, [this] {
        const FarmCropsUser* crop = environment->shown();
        if (!knowsCrop()) return;
        if (!crop) SeedlingsController::Show();
        else if (crop->ripe) OnProduct();
        else OnWaterBottle();
    });
    // At 164 high and centred 2 above the tiles' middle, its upper edge lies at `bottom` - 84,
    // level with theirs.
    go->object().sized(416, 164);
}

void FarmController::update() {
    const FarmCropsUser* crop = environment->shown();
    const bool known = FarmCropsUser::IsKnown();
    // "Not known" is tested before "no crop", because before an answer an empty bed proves nothing
    // and must not invite sowing.
    go->look.text = !known ? "再看看" : !crop ? "播种" : crop->ripe ? "收获" : "浇水";
    go->look.icon = !known ? "ui/refresh" : !crop ? "ui/add" : crop->ripe ? "ui/gift" : "ui/drop";
    static const engine::Picture none("seedling"), own[] = {"crop-rose", "coin", "package"};
    // Types from `product` on use the picture from the network. Until it has come, the own
    // pictures serve: type 1 takes index 0 and type 3 index 2, while the clamp keeps 0 or 7 inside
    // the array.
    const engine::Picture product =
        crop && crop->type >= FarmCropsUser::product ? webPicture(crop->pic) : engine::Picture();
    productTile->picture = !crop ? none : product ? product : own[std::clamp(crop->type, 1, 3) - 1];
}

namespace {
const bool farmAdded = (engine::scenes::add({"", "Farm", [] { engine::Canvas::onto().add<FarmController>(); }}), true);
}  // namespace

}  // namespace Tovani

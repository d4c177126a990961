/*
 * Registers the scene named FarmTree and builds its canvas: the tree, a haze over it, the progress
 * bar, and the buttons and tiles around them. build sets the objects up first; then fetchTree
 * decides whether the tree record at hand will do, is renewed quietly, or must be asked for behind
 * a veil. The haze and the progress bar read their sources at each drawing, so a changed record
 * shows without being passed on to them.
 */
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/number_texts.h"
#include "platform/catalogue/catalogue.h"
#include "platform/farm/back_to.h"
#include "platform/farm/farm_help.h"
#include "platform/farm/farm_tile.h"
#include "platform/farm/gloves.h"
#include "platform/farm/tree_controller.h"
#include "platform/farm/tree_scenery.h"
#include "platform/farm/tribute.h"
#include "platform/front/behind_veil.h"
#include "platform/front/scene_loading.h"
#include "platform/look/hud.h"
#include "platform/look/meter.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

using engine::Object;
using engine::Painter;
using engine::Rect;
using engine::Vec2;

// CurrentPlace counts from zero, so place 2 stands for 3 open fruits. Without a tree record the
// count is 0.
float fruitsOpen() { return FarmTreeUser::Data() ? static_cast<float>(FarmTreeUser::CurrentPlace() + 1) : 0; }
float fruitsInAll() { return static_cast<float>(Game::farmOrder().size()); }

struct Haze : engine::Behaviour {
    explicit Haze(const TreeController& tree) : tree(tree) {}
    // Held by reference, so the controller must live as long as the haze is drawn; build puts both
    // on the same canvas.
    const TreeController& tree;
    void draw(Painter& p) override { drawTreeHaze(p, object().rect(), tree.altitude()); }
};

/// How far up the tree the player is.
struct Progress : engine::Behaviour, engine::ShowsText {
    void draw(Painter& p) override {
        const Rect box = object().rect();
        look::floatShadow(p, box, 44);
        p.roundBox(box, 44, look::white);
        p.text("我的果树", {box.x + 48, box.centre().y + 18},
               look::round(look::rowTitleSize, look::ink, look::Align::Left));
        p.text(count(), {box.right() - 48, box.centre().y + 18},
               look::round(look::bodySize, look::ink2, look::Align::Right));
        // Both counts are floats, so 3 of 12 fills a quarter of the meter instead of being cut to
        // 0.
        look::drawMeter(p, {box.x + 48, box.y + 20, box.w - 96, 16}, 1.0f * fruitsOpen() / fruitsInAll(), look::leaf);
    }
    std::string count() const { return engine::concat(fruitsOpen(), " / ", fruitsInAll()); }
    std::string shownText() const override { return "我的果树 " + count(); }
    Rect shownBox() const override { return object().rect(); }
};

/// The tree of a player who comes for the first time is still to be asked for; a known one is brought up to date
/// while it's looked at.
void fetchTree() {
    const FarmTreeUser* known = FarmTreeUser::Data();
    // With neither a tree record nor a user code nothing is requested, and the shop is loaded
    // instead.
    if (!known && BaseUser::GetUCode().empty()) return void(Sences::LoadScene("Shop"));
    const auto age = known ? engine::DateTime::now() - known->update_time : engine::TimeSpan();
    // The distance counts in both directions, as the phone's clock may lag behind the record's
    // stamp: 20 minutes ahead passes as fresh, 3 hours ahead is renewed just like 3 hours old.
    if (known && age.absolute() < engine::TimeSpan::fromMinutes(60)) return;
    // The known tree stays in view, so the answer needs no veil and no message from here.
    if (known) return FarmTreeUser::Register([](const FarmTreeUser*) {});
    FarmTreeUser::Register(behindVeil<FarmTreeUser>([](const FarmTreeUser*) {
        // What counts is whether a record exists afterwards, not the pointer that was handed in.
        // Without one the player goes back to the farm.
        if (FarmTreeUser::Data()) return toast("注册成功！");
        toast("获取数据失败...");
        Sences::LoadScene("Farm");
    }));
}

void build() {
    // The scale is shared by the whole program, so a value set elsewhere would otherwise carry
    // over into this scene.
    engine::Time::scale = 1;
    Object& canvas = engine::Canvas::onto();
    canvas.add<BackTo>("Farm");
    // Comes before the haze, which needs the controller's reference.
    auto& tree = canvas.child("Tree").stretched().add<TreeController>();
    canvas.child("Haze").stretched().add<Haze>(tree);

    // The buttons, the progress bar and the tiles are all placed from this height. The tile rows
    // are 200 apart, which leaves 32 between faces that are 168 high.
    const float top = look::Hud::topInset() + 80;
    look::iconButton(canvas, {104, top}, "ui/left", [] { Sences::LoadScene("Farm"); });
    look::place(canvas, 540, top, {696, 120}, "Progress").add<Progress>();
    look::iconButton(canvas, {976, top}, "ui/gift",
                     [] { CanvasWebView::Show("kupola/public/reward.aspx?parent=farm"); });
    FarmTile::onto(canvas, {128, top + 192}, "house", "首页", Sences::LoadShopHome);
    FarmTile::onto(canvas, {128, top + 392}, "light-bulb", "玩法", HelpController::Show);
    FarmTile::onto(canvas, {952, top + 192}, "gloves", "手套", HelpGloveController::Show).badge = [] {
        return withDecimals(BaseUser::GetGloves(), 1);
    };
    FarmTile::onto(canvas, {952, top + 392}, "crown", "献礼", PayTributeController::Show);
    engine::sounds().playMusic("calm");
    fetchTree();
    FarmTreeUser::TellUnheard();
    KingUser::GetKing([](const KingUser*) {});  // who signs the tasks
}

// Initialising this constant is what registers the scene, with no call from elsewhere. The comma
// drops the result of add and yields true.
const bool added = (engine::scenes::add({"", "FarmTree", build}), true);

}  // namespace

}  // namespace Tovani

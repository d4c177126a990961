/*
 * Lets the player pick one of three crops and plant it. The constructor lays out a preview, a
 * text, three tiles and a button. A tile calls OnselectTree, which keeps the choice in treeType
 * and renews text and preview; the button calls OnTreeing, which acts on treeType. Choices count
 * from 1, so their entry in `kinds` is at index - 1.
 */
#include "platform/farm/seedling_chooser.h"

#include "platform/account/notices.h"
#include "platform/farm/crop_preview.h"
#include "platform/farm/farm_controller.h"
#include "platform/front/open_panel.h"
#include "platform/front/scene_loading.h"
#include "platform/shop/web_host.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;

namespace {

class SeedlingChooser : public engine::Behaviour {
public:
    explicit SeedlingChooser(look::Panel& panel) {
        panel.title("种点什么呢？");
        preview = &panel.space(440).with<look::Card>(52.0f, engine::rgb(0xE4F5D2));
        // The name matters: OnselectTree finds this child by it and puts the chosen crop in its
        // place.
        look::sprite(preview->child("Preview").stretched(), {394, 220}, "seedling", 240);
        message = &panel.space(190, 16).add<engine::Label>("选一颗种子，用游戏里赢的水滴养大它",
                                                           look::body(look::noteSize, look::ink2));
        engine::Object& choices = panel.space(196, 16);
        // Marks the chosen tile and reads treeType at each draw, so a tap needs no further call.
        // Kinds 1, 2 and 3 put the mark at -264, 0 and 264, the same steps as the tiles.
        choices.add<look::Drawing>([this](Painter& p, Rect box) {
            if (treeType > 0)
                p.roundBox(Rect::centred({static_cast<float>(treeType - 2) * 264, box.centre().y - 2}, {256, 204}), 60,
                           look::leaf);
        });
        for (int kind = 1; kind <= 3; ++kind) {
            const Choice& choice = kinds[kind - 1];
            FarmTile::onto(choices, {394 + static_cast<float>(kind - 2) * 264, 94}, choice.picture, choice.name,
                           [this, kind] { OnselectTree(kind); })
                .object()
                .sized(232, 168);
        }
        panel.go("ui/add", "种下去", [this] { OnTreeing(); }).open();
    }

private:
    struct Choice {
        const char *picture, *name, *text;
    };
    static constexpr Choice kinds[] = {
        {"crop-rose", "金箔玫瑰", "金箔玫瑰\n成熟后获得一盒金箔玫瑰或等值礼品。"},
        {"coin", "发财树", "发财树\n可自由兑换等值商品，或许能满足您的一些小愿望。"},
        {"wrapped-gift", "领养商品", "领养任意商品\n选择喜欢的商品进行种植，成熟后可免费获得。"}};

    void OnselectTree(int index) {
        treeType = index;
        message->text = kinds[index - 1].text;
        message->style = look::body();
        message->style.width = 720;
        // The old preview goes before the new one takes its name, so that the next choice finds
        // the right one.
        preview->find("Preview")->destroy();
        // Only the product brings a picture of its own; the other two kinds pass an empty one.
        preview->child("Preview").at(0, -140).scaled(0.46f).add<Crops>(
            index == FarmCropsUser::rose,
            index == FarmCropsUser::product ? engine::Picture("wrapped-gift") : engine::Picture());
    }
    void OnTreeing() const {
        if (treeType < 0) return toast("请选择种类！");
        // This kind isn't planted from here: the shop page opens instead, and FarmController isn't
        // called.
        if (treeType == FarmCropsUser::product) return CanvasWebView::Show(ShopPage::index);
        // When `planted` is false nothing happens here, so the panel stays as it was.
        FarmController::OnTreeing(treeType, [](bool planted) {
            if (planted) Sences::LoadScene("Farm");
        });
    }

    // -1 until a tile is tapped, then 1 to 3.
    int treeType = -1;
    engine::Object* preview;
    engine::Label* message;
};

}  // namespace

void SeedlingsController::Show() {
    if (look::Panel* panel = newPanel("SeedlingsController", Game::Palette::apple))
        panel->object().add<SeedlingChooser>(*panel);
}

}  // namespace Tovani

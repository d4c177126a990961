#include "platform/farm/seedlings.h"

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/open_panel.h"
#include "platform/account/scene_loading.h"
#include "platform/farm/crops_environment.h"
#include "platform/farm/farm_controller.h"
#include "platform/shop/web_host.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;
using engine::Vec2;

namespace {

engine::Vec3 driftOffset(Vec2 step) {
    return {step.x * static_cast<float>(engine::dice().range(-10, 10)),
            step.y * static_cast<float>(engine::dice().range(-6, 6)), 0};
}
float driftSeconds() { return static_cast<float>(engine::dice().range(10, 30)); }

class SeedlingChooser : public engine::Behaviour {
public:
    explicit SeedlingChooser(look::Panel& panel) {
        panel.title("种点什么呢？");
        preview = &panel.space(440).with<look::Card>(52.0f, engine::rgb(0xE4F5D2));
        look::sprite(preview->child("Preview").stretched(), {394, 220}, "seedling", 240);
        message = &panel.space(190, 16).add<engine::Label>("选一颗种子，用游戏里赢的水滴养大它",
                                                           look::body(look::noteSize, look::ink2));
        engine::Object& choices = panel.space(196, 16);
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
        preview->find("Preview")->destroy();
        preview->child("Preview").at(0, -140).scaled(0.46f).add<Crops>(
            index == FarmCropsUser::rose,
            index == FarmCropsUser::product ? engine::Picture("wrapped-gift") : engine::Picture());
    }
    void OnTreeing() const {
        if (treeType < 0) return toast("请选择种类！");
        if (treeType == FarmCropsUser::product) return CanvasWebView::Show("kupola/public/index.aspx?parent=farm");
        FarmController::OnTreeing(treeType, [](bool planted) {
            if (planted) Sences::LoadScene("Farm");
        });
    }

    int treeType = -1;
    engine::Object* preview;
    engine::Label* message;
};

}  // namespace

void Seedlings::start() {
    object().sized(120, 120);
    onTapped = [this] { OnSeedlings(); };
    if (!home) return OnFlying();
    object().turnTo(static_cast<float>(engine::dice().range(36'000, 72'000)),
                    static_cast<float>(engine::dice().range(20, 60)));
}

void Seedlings::OnFlying() {
    constexpr float pace = 5;  // screen units to each of `top`
    engine::Object& o = object();
    const float seconds = driftSeconds();
    o.stopTweens();
    o.at(driftOffset({22, 6})).turned(0).setAlpha(1);
    look::pop(o);
    o.turnTo(static_cast<float>(engine::dice().range(-600, 600)), seconds, engine::ease::inQuad);
    o.fadeTo(0, 1).delay(seconds - 1);
    o.moveBy({0, static_cast<float>(top) * pace, 0}, seconds).then([this] { OnFlying(); });
}

void Seedlings::OnSeedlings() const {
    if (home || top > 500) toast("请进入农场免费种植！");
    else SeedlingsController::Show();
}

void Seedlings::draw(Painter& p) {
    static const engine::Picture seedling("seedling");
    const float radius = 62 * (1 - 0.1f * depth());
    p.circle({}, radius, engine::Paint::radial({}, radius, look::white.alpha(0.35f), look::white.alpha(0.8f)));
    p.picture(seedling, Vec2{0, 4}, radius * 1.3f);
}

void AboutItemView::start() {
    object().turned(0).at(object().position() + driftOffset({1, 1}));
    object().moveBy({0, top, 0}, driftSeconds(), engine::ease::inOutSine).loop(-1, true);
}

void SeedlingsController::Show() {
    if (look::Panel* panel = newPanel("SeedlingsController", Game::Palette::apple))
        panel->object().add<SeedlingChooser>(*panel);
}

void HelpSoilController::Show() {
    look::Panel* panel = BaseUser::User() ? newPanel("HelpSoil", Game::Palette::coconut) : nullptr;
    if (!panel) return;
    const FarmCropsUser& crop = FarmCropsUser::User();
    panel->medal("potted-plant").title("土壤养分");
    engine::Object& card = panel->space(210).with<look::Card>(44.0f);
    look::place(card, 290, 60, {500, 32})
        .add<look::Drawing>([soilValue = crop.soil.toFloat() / 100](Painter& p, Rect bar) {
            drawMeter(p, bar, soilValue, look::leaf);
        });
    look::label(card, {752, 60}, engine::fill("{0}/100", crop.soil.toFixed(1)),
                look::round(look::noteSize, look::ink, look::Align::Right));
    look::label(
        card, {394, 146},
        engine::fill("您的树苗吸收了{0}养分 目前节省了{1}克水", crop.nutri.toFixed(2), crop.save_water.toFixed(2)),
        look::body(look::noteSize, look::ink2), 772);

    const auto bag = [panel](FarmCropsUser::Action kind, int count, const char* name, const char* none) {
        const bool large = kind == FarmCropsUser::largeBag;
        engine::Object& row = panel->space(164, 20).with<look::Card>(44.0f);
        look::sprite(row, {88, 82}, large ? "fertiliser-large" : "fertiliser-small", large ? 128 : 100);
        leftLine(row, {168, 56}, 360, name, look::rowTitleSize, look::ink);
        leftLine(row, {168, 114}, 360, engine::concat("X", count));
        auto& feed = look::button(
            row, {660, 78}, 200,
            {.kind = look::Kind::Go, .size = look::Size::Small, .text = large ? "施大袋" : "施小袋"}, [panel, kind] {
                panel->close();
                if (FarmController::Instance) FarmController::Instance->OnFertilizer(kind);
            });
        feed.setUsable(count >= 1);
        feed.onRefused = [none] { toast(none); };
    };
    bag(FarmCropsUser::smallBag, BaseUser::User()->npk, "小袋化肥", "没有小袋化肥！");
    bag(FarmCropsUser::largeBag, BaseUser::User()->npk_big, "大袋化肥", "没有大袋化肥！");
    panel->button({.text = "去商城", .icon = "ui/store"}, Sences::LoadShopHome).open();
}

}  // namespace Tovani

/*
 * Runs the scene in which a product is offered and its land made ready. `start` lays out the
 * landscape and opens the dialog, whose answers arrive in `hear`: a failure leads back to the
 * farm, `sent` starts the progress routine, and the remaining answer sets `planted`. Since that
 * last answer does not start the routine itself, `sent` has to come before it. The routine and the
 * bed's drawing share `progress`, which runs from 0 to 1.
 */
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "platform/farm/back_to.h"
#include "platform/farm/crop_picture.h"
#include "platform/farm/farm_scenery.h"
#include "platform/farm/help_product.h"
#include "platform/front/scene_loading.h"
#include "platform/front/web_image.h"
#include "platform/look/bursts.h"
#include "platform/look/meter.h"
#include "platform/look/motion.h"

namespace Tovani {

namespace {

/// Offers the product chosen in the shop, and prepares the land for it.
class FarmProductFreeController : public engine::Behaviour {
public:
    void start() override {
        engine::Object& canvas = object();
        canvas.add<BackTo>("Farm");
        field = &addFarmScenery(canvas);
        // The soil darkens while progress goes from 0.55 to 0.75, and the crop follows from 0.85
        // to 1. Neither begins while progress is held at 0.3.
        field->child("Bed").add<look::Drawing>([this](engine::Painter& p, engine::Rect) {
            drawFarmBed(p, engine::smoothstep(0.55f, 0.75f, progress));
            drawCrop(p, false, engine::smoothstep(0.85f, 1, progress), farmClock());
        });
        const ProductFreeInfo* product = ProductFreeInfo::Data();
        if (!product) return void(Sences::LoadScene("Farm"));
        // The answer may come after the scene has gone, so the callback holds a Ref and then does
        // nothing.
        HelpProductController::Show(*product, [self = engine::Ref(*this)](HelpProductController::Planting planting) {
            if (self) self->hear(planting);
        });
    }

private:
    void hear(HelpProductController::Planting planting) {
        using enum HelpProductController::Planting;
        if (planting == failed) return void(Sences::LoadScene("Farm"));
        if (planting == sent) return void(run(Treeing()));
        planted = true;
        after(2, [this] { SetFarmProductImage(); });
    }

    void SetFarmProductImage() {
        engine::Object& tree = field->child("Product").sized(218, 218).at(0, 560);
        // Three circles, with radii of 180, 26 and 16, shrink downwards from the product towards
        // the bed like a thought bubble.
        tree.add<look::Drawing>([](engine::Painter& p, engine::Rect) {
            for (const auto& [at, radius] :
                 {std::pair{engine::Vec2{}, 180.0f}, {{-40, -222}, 26.0f}, {{-24, -282}, 16.0f}})
                p.circle(at, radius, look::white.alpha(0.9f));
        });
        addWebPicture(tree, ProductFreeInfo::Data()->pic, "package");
        look::pop(tree);
        engine::sounds().play("pop");
    }

    /// Nothing is reported as done before the server has agreed; from then on the bar fills twice as fast.
    engine::Routine Treeing() {
        static constexpr const char* lines[] = {"正在勘探可使用土地…", " 目前土地已全部分配完毕: (",
                                                "开启暴力抢占模式。",  "已经成功为您抢到一块宝贵土地。",
                                                "正在初始化土地…",     "正在除草…",
                                                "正在施肥…",           "正在浇水…",
                                                "等待完成结果。",      " 土地已经整理完毕。"};
        engine::Object& card =
            look::place(object(), 540, object().size().y - engine::stage().bottomInset - 260, {984, 200}, "Progress");
        card.add<look::Drawing>([this](engine::Painter& p, engine::Rect box) {
            look::floatShadow(p, box, 52);
            p.roundBox(box, 52, look::white);
            look::drawGlossyMeter(p, {box.x + 48, box.y + 40, box.w - 96, 32}, progress, look::leaf);
        });
        engine::Label& messages = look::label(card, {492, 68}, lines[0], look::round(look::rowTitleSize), 900);
        engine::Object& tractor = look::sprite(*field, {380, 30}, "tractor", 240).anchored({0.5f, 0.5f});
        auto& dust = field->child("Dust").add<look::Bursts>(look::palette(Game::Palette::apple));
        std::size_t index = 0;
        for (int tick = 1; progress < 1; ++tick) {
            co_await engine::seconds(0.1f);
            // Without the server's word, 38 steps of 0.1 s reach 0.3 and the bar waits there, so
            // the loop cannot end. Once `planted` is set, the other 0.7 takes 44 steps, about 4.4
            // s.
            progress = planted ? progress + 0.016f : std::min(progress + 0.008f, 0.3f);
            tractor.moveTo({engine::mix(420.0f, -400.0f, progress), -130 + static_cast<float>(tick % 2) * 5, 0}, 0.1f,
                           engine::ease::linear);
            // A new line is due at each sixth tick, so every 0.6 s. Before `planted`, the lines
            // with index 0 to 2 may appear; the next one says that land has been won and has to
            // wait for the server.
            if (tick % 6 != 0 || index == std::size(lines) || (!planted && index > 2)) continue;
            messages.text = lines[index++];
            dust.dust(tractor.position().xy() + engine::Vec2{90, -100});
            engine::sounds().play("pop");
        }
        messages.text = lines[std::size(lines) - 1];
        engine::sounds().play("success");
        co_await engine::seconds(1);
        Sences::LoadScene("Farm");
    }

    engine::Object* field = nullptr;
    float progress = 0;
    bool planted = false;
};

// The comma expression turns the call into a value, so that initialising this constant registers
// the scene.
const bool farmProductAdded =
    (engine::scenes::add({"", "FarmProduct", [] { engine::Canvas::onto().add<FarmProductFreeController>(); }}), true);

}  // namespace

}  // namespace Tovani


/*
 * Runs the farm scene: it fetches the crop, shows it and sends what the player does to it.
 * FarmCropsUser::User() is the shared state; accepted answers replace it, and showCrop() brings
 * the scene in line with it. Watering and feeding check their conditions on a copy of that record,
 * start a Pourer and end in grow(), whose asking flag lets one such request run at a time. While
 * the crop is unknown or refused, awaitCrop() keeps asking by itself.
 */
#include "platform/farm/farm_controller.h"

#include "engine/core/time.h"
#include "engine/web/web_view.h"
#include "platform/account/base_user.h"
#include "platform/farm/crops_environment.h"
#include "platform/farm/help_product.h"
#include "platform/farm/pourer.h"
#include "platform/farm/seedling_chooser.h"
#include "platform/farm/seedlings.h"
#include "platform/farm/water_droplets_task.h"
#include "platform/farm/water_task_sheet.h"
#include "platform/front/behind_veil.h"
#include "platform/front/scene_loading.h"
#include "platform/front/signed_in_again.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/shop/sharing.h"

namespace Tovani {

namespace {

constexpr const char* notPlanted = "您还没有种树！";
constexpr const char* harvestClaimed = " 已经完成任务，不需要再浇水了！ ";

// The initialiser is there for its side effect: it hooks up the share reward without needing a
// farm scene. The comma yields true for the constant.
const bool sharesPay = (PayController::onWebShared = FarmController::OnShareGainWater, true);

engine::Routine sowSeedlings(engine::Ref<engine::Object> origin) {
    for (int i = 0; i < 10; ++i) {
        co_await engine::seconds(1);
        origin->child("Seedlings").add<Seedlings>();
    }
}

}  // namespace

void FarmController::start() {
    BaseUser::Refresh([](const BaseUser*) {});
    showCrop();
    fetchCrop(LoadingStyle::green);
    whenSignedInAgain(*this, [this] { fetchCrop(LoadingStyle::clear); });
    // A page of the shop may have handed the harvest over.
    every(0, 0.2f, [this] {
        const bool open = engine::WebView::anyOpen();
        // True only on the step from open to closed, so a closed page leads to one fetch and not
        // to one every 0.2 seconds.
        if (std::exchange(pageWasOpen, open) && !open) fetchCrop(LoadingStyle::clear);
    });
}

void FarmController::fetchCrop(LoadingStyle style) {
    FarmCropsUser::GetFarmCrops(behindVeil<FarmCropsUser>(
        [this](const FarmCropsUser* crop) {
            acceptedOrTold(crop);
            awaitCrop();
        },
        style));
}

void FarmController::awaitCrop() {
    const float pause = FarmCropsUser::IsRefused() ? 60 : 5;
    showCrop();
    // Stops a waiting question first, so a fetch in between does not leave two chains of questions
    // running.
    nextQuestion.stop();
    // IsKnown() is also true after a final refusal, so both tests are needed: a refused player is
    // asked for again, only more slowly.
    if (FarmCropsUser::IsKnown() && !FarmCropsUser::IsRefused()) return;
    nextQuestion = after(pause, [this] {
        FarmCropsUser::GetFarmCrops([self = engine::Ref(*this)](const FarmCropsUser*) {
            if (self) self->awaitCrop();
        });
    });
}

bool FarmController::knowsCrop() {
    if (FarmCropsUser::IsKnown()) return true;
    fetchCrop(LoadingStyle::clear);
    return false;
}

void FarmController::showCrop() {
    const FarmCropsUser& crop = FarmCropsUser::User();
    article->setActive(crop.seed && crop.showsArticle());
    if (crop.standing()) environment->Show();
    else environment->Hide();
    // exchange() stores the new state and hands back the old one, so sowing starts or stops only
    // on a change and not with each answer. A crop still unknown does not count as an empty bed.
    if (const bool free = FarmCropsUser::IsKnown() && !crop.standing(); std::exchange(empty, free) == free) return;
    // The routine stops before its seedlings are destroyed, or it could add more afterwards.
    seedlings.stop();
    for (engine::Object* seedling : origin->children()) seedling->destroy();
    if (empty) seedlings = run(sowSeedlings(origin));
}

void FarmController::OnFarmTree() {
    FarmTreeUser::Register(behindVeil<FarmTreeUser>([](const FarmTreeUser* tree) {
        if (acceptedOrTold(tree)) Sences::LoadScene("FarmTree");
    }));
}

void FarmController::OnTreeing(int type, std::function<void(bool)> callback) {
    FarmCropsUser request = FarmCropsUser::User();
    // A new seed is allowed on free ground or once the old crop is both ripe and completed.
    // Otherwise the callback is not called.
    if (request.seed && !(request.ripe && request.completed)) return toast("已经在种植了！");
    request.action = FarmCropsUser::plantOrWater;
    request.type = type;
    request.lv_base.clear();
    const auto plant = [request](const FarmCropsUser::Callback& then) {
        FarmCropsUser::FarmCropsPlanting(request, then);
    };
    askOnce<FarmCropsUser>(plant, behindVeil<FarmCropsUser>([callback](const FarmCropsUser* crop) {
                               if (acceptedOrTold(crop, "种植失败")) toast("种植成功！");
                               callback(FarmCropsUser::User().standing());  // maybe planted elsewhere
                           }));
}

void FarmController::OnShareGainWater() { WaterDropletsTask::Claim(WaterDropletsTask::shared, 20); }

void FarmController::OnProduct() {
    if (!knowsCrop()) return;
    if (!FarmCropsUser::User().standing()) {
        toast(notPlanted);
        return SeedlingsController::Show();
    }
    FarmCropsUser::GetFarmCrops(behindVeil<FarmCropsUser>([this](const FarmCropsUser* crop) {
        if (!acceptedOrTold(crop)) return;
        showCrop();
        HelpProductController::Show(*crop);
    }));
}

void FarmController::OnDailyRewardShow() {
    if (!knowsCrop()) return;
    if (FarmCropsUser::User().seed) WaterDropletsController::Show();
    else toast(notPlanted);
}

void FarmController::OnWaterBottle() {
    constexpr double doubleTap = 0.5;
    if (!knowsCrop()) return;
    FarmCropsUser request = FarmCropsUser::User();
    if (request.completed) return toast(harvestClaimed);
    if (request.ripe) {
        toast(" 已经完成任务，不需要浇水了！ ");
        return FarmCropsUser::GetFarmCrops(behindVeil<FarmCropsUser>([this](const FarmCropsUser* crop) {
            if (!acceptedOrTold(crop, harvestClaimed)) return;
            showCrop();
            HelpProductController::Show(*crop);
        }));
    }
    if (!request.seed) return toast(notPlanted);
    // pouredAt starts at -1, so the first tap passes even at time 0, as -1 + 0.5 is already over.
    if (asking || engine::Time::real < pouredAt + doubleTap) return;
    if (BaseUser::GetWater() < 20) return toast("水滴不足，请先赚取足够的水滴！");
    pouredAt = engine::Time::real;
    // The can aims at 0.8 of the plant's height plus 270: a height of 300 gives 510, and from 575
    // on it is held at 730. Unlike in OnFertilizer(), the request goes out even if OnWatering()
    // returns false.
    if (waterBottle->OnWatering("watering-can", bottle->position().xy() + engine::Vec2{0, 90},
                                {270, std::min(environment->height() * 0.8f + 270, 730.0f)}))
        bottle->setActive(false);
    request.water = BaseUser::GetWater();
    request.action = FarmCropsUser::plantOrWater;
    request.watering = request.pourFrom(request.water);
    grow(std::move(request), *waterBottle);
}

void FarmController::OnFertilizer(FarmCropsUser::Action action) {
    if (!knowsCrop()) return;
    FarmCropsUser request = FarmCropsUser::User();
    if (!request.seed) return toast(notPlanted);
    if (asking) return toast("正在处理中...");
    if (request.soil >= FarmCropsUser::fullSoil) return toast("土壤养分已经满了，先浇水吧！");
    const char* bag = action == FarmCropsUser::largeBag ? "fertiliser-large" : "fertiliser-small";
    if (!fertilizer->OnWatering(bag, {-640, -160}, {150, 400})) return;
    request.action = action;
    grow(std::move(request), *fertilizer);
}

void FarmController::grow(FarmCropsUser request, Pourer& pourer) {
    // Goes up before sending, since askAndKeep() can answer at once when there is no player, and
    // the callback is what clears it.
    asking = true;
    const bool water = request.action == FarmCropsUser::plantOrWater;
    FarmCropsUser::FarmCropsGrowing(
        std::move(request), [self = engine::Ref(*this), &pourer, water](const FarmCropsUser* crop) {
            const bool accepted = acceptedOrTold(crop, water ? "浇水失败，请稍后再试" : "施肥失败，请稍后再试");
            // The balance belongs to the account, so it is brought up to date before asking
            // whether the scene still exists. Without a record in the answer neither branch runs.
            if (accepted && water) BaseUser::UpdateWater(crop->water);
            else if (crop) BaseUser::Refresh([](const BaseUser*) {});  // the bags, or what another phone has left
            if (!self) return;
            self->asking = false;
            pourer.answered(accepted);
            // If the pourer still awaits its pouring after an accepted answer, the new state is
            // not shown here yet.
            if (!accepted || !pourer.awaitsPouring()) self->showCrop();
        });
}

}  // namespace Tovani

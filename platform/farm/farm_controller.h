#pragma once

#include "platform/farm/farm_crops_user.h"
#include "platform/farm/farm_tile.h"
#include "platform/front/loading.h"
#include "platform/look/pieces.h"

namespace Tovani {

class CropsEnvironment;
class Pourer;

/// The scene "Farm": the player's crop, and the ways to all that makes it grow.
class FarmController : public engine::Behaviour {
public:
    static inline engine::Ref<FarmController> Instance;

    // These three work from any scene.
    static void OnFarmTree();  ///< brings the tree up to date, then opens it
    static void OnTreeing(int type, std::function<void(bool planted)> callback);
    static void OnShareGainWater();

    void OnWaterBottle();
    void OnFertilizer(FarmCropsUser::Action action);
    void OnProduct();
    void OnDailyRewardShow();

    void awake() override;
    void start() override;
    void update() override;

private:
    void addLandmarks(engine::Object& field);
    void addBars();
    void fetchCrop(LoadingStyle style);
    void awaitCrop();
    bool knowsCrop();  ///< if not, the servers are asked once more
    void showCrop();
    void grow(FarmCropsUser request, Pourer& pourer);

    CropsEnvironment* environment = nullptr;
    Pourer *waterBottle = nullptr, *fertilizer = nullptr;
    engine::Object *bottle = nullptr, *article = nullptr, *origin = nullptr;
    look::Button* go = nullptr;
    FarmTile* productTile = nullptr;
    engine::Running seedlings, nextQuestion;
    bool asking = false;  ///< the crop waits for an answer
    double pouredAt = -1;
    bool empty = false;  ///< seedlings drift over the bed
    bool pageWasOpen = false;
};

}  // namespace Tovani

#pragma once
#include "platform/farm/farm_crops_user.h"
#include "platform/look/bursts.h"
#include "platform/look/friend.h"
#include "platform/look/motion.h"

namespace Tovani {

/// The bed with the crop in it, its soil's sign, and the card that tells how far it has come.
class CropsEnvironment : public engine::Behaviour {
public:
    explicit CropsEnvironment(engine::Object& card) : card(card) {}
    std::function<void()> onSoil, onCrop;

    void Show();  ///< the kept crop; a new stage unfolds before the player's eyes
    void Hide();
    void OnEffectGrowth();
    const FarmCropsUser* shown() const { return crop ? &*crop : nullptr; }
    float height() const;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    void drawPlant(engine::Painter& p) const;
    void drawCard(engine::Painter& p, engine::Rect box) const;
    void celebrate();

    engine::Object& card;
    std::optional<FarmCropsUser> crop;
    engine::Object *main = nullptr, *soil = nullptr;
    engine::Label *growth_message = nullptr, *water_message = nullptr, *soil_value = nullptr;
    look::Bursts* bursts = nullptr;
    look::Friend* rabbit = nullptr;
    float growth = 0, filled = 0;
    float effectLeft = 0, wet = 0;
};

/// What a tap on the crop tells: how often it must be watered until its next stage.
namespace CropsController {
std::string roseGrowthMessage(const FarmCropsUser& crop);
}

}  // namespace Tovani

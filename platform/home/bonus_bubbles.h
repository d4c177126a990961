#pragma once
#include <optional>
#include <vector>

#include "engine/ui/button.h"
#include "platform/account/tovani_token.h"

namespace Tovani {

/// A bubble with a share of the super points that wait for the player; or one that still grows.
class TovaniBonus : public engine::Button, public engine::ShowsText {
public:
    explicit TovaniBonus(float amount) : amount(amount) {}
    float amount;  ///< 0 while growing

    bool isFruited() const { return amount > 0; }
    void draw(engine::Painter& p) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override;
};

/// The bubbles over its object's box. The first one tapped on a day collects the whole bonus.
class TovaniBonusControl : public engine::Behaviour {
public:
    void start() override { GetTovaniBonus(); }
    void GetTovaniBonus();

    static bool IsDailyTovaniBonus();  ///< whether today's was collected

private:
    void clear();
    void showFruits(float bonus);
    void showGrowing();
    TovaniBonus& addBubble(float amount, engine::Vec2 at, float size);
    void OnCollectDot(TovaniBonus& bubble);
    void collect();

    std::optional<TovaniToken> token;  ///< ready and not yet collected
    std::vector<engine::Ref<TovaniBonus>> fruits;
    engine::Ref<TovaniBonus> growing;
};

}  // namespace Tovani

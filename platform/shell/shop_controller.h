#pragma once

#include "engine/scene/behaviour.h"

namespace Tovani {

struct ShopUser;

/// The hub: where every start leads, and where games and pages return to.
class ShopController : public engine::Behaviour {
public:
    enum Tab { home, shop, farm, games, mine };

    void awake() override;
    void start() override;
    void choose(int tab);

private:
    void showGoods(const ShopUser& today);
    engine::Ref<engine::Object> sheet;
};

}  // namespace Tovani

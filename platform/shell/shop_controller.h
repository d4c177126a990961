#pragma once

#include <string>

#include "engine/scene/behaviour.h"

namespace Tovani {

struct ShopUser;
class TabBar;

/// The hub: where every start leads, and where games and pages return to.
class ShopController : public engine::Behaviour {
public:
    enum Tab { home, shop, farm, games, mine };

    void awake() override;
    void start() override;
    void update() override;
    bool onBack() override;
    /// Opens a part of the app; all but the first are for players who are signed in.
    void choose(int tab);

private:
    void showGoods(const ShopUser& today);
    void meetPlayer();
    std::string met;  ///< user code
    void fitPage(bool withBar);
    engine::Ref<engine::Object> sheet, pageBox, pageBar;
    engine::Ref<TabBar> tabs;
};

}  // namespace Tovani

#pragma once

#include <string>

#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "engine/ui/label.h"

namespace Tovani {

class TabBar;

/// The hub: where every start leads, and where games and pages return to.
class ShopController : public engine::Behaviour {
public:
    enum Tab { home, shop, farm, games, mine };

    static ShopController* Get();  ///< none in other scenes
    /// The badge for a sale level; none for one that isn't known.
    static engine::Picture GetSaleSprite(int sale);

    /// The view slides aside and shows what lies behind it.
    void MoveViewLeft();
    void ResetView();
    static void Show();       ///< the hub is seen again; a developer is shown how often
    static void OnAbout();    ///< the player's class
    static void OnMap();      ///< a guest signs in first
    static void OnInfo();     ///< the player's space number
    static void OnLoading();  ///< to the home by the sea
    engine::Object& behindView() { return *behind; }

    void awake() override;
    void start() override;
    void update() override;
    bool onBack() override;
    /// Opens a part of the app; all but the first are for players who are signed in.
    void choose(int tab);

private:
    void slide(float x, float seconds);
    void hideWhatIsCovered();
    void meetPlayer();
    void fetchTree();
    static void tellUnheard();  ///< what the player has won without a network, or after his sign-in had expired
    std::string met;            ///< user code
    void fitPage(bool withBar);
    engine::Ref<engine::Object> landscape, ground, paper, behind, view, pageBox, pageBar;
    engine::Ref<TabBar> tabs;
    engine::Ref<engine::Label> message;
};

}  // namespace Tovani

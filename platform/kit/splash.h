#pragma once
#include "platform/look/panel.h"

namespace Tovani::Game {

/// A game's opening picture, once a visit. Nobody waits for it: it plays in and round the start panel, takes no
/// touch, and goes with the panel. The lights come up, the friend springs onto a stage, the game's pieces dance round
/// it.
///
///     void fillStart(look::Panel& panel) override {
///         GameScene::fillStart(panel);
///         SplashScreen::onto(panel, {.seconds = 3, .pieces = {"gem-stone", "star"}});
///     }
class SplashScreen : public engine::Behaviour {
public:
    struct Show {
        float seconds;  ///< with the fade
        float fade = 0.5f;
        std::vector<engine::Picture> pieces;
    };
    static void onto(look::Panel& panel, Show show);

    SplashScreen(look::Panel& panel, Show show) : panel(panel), show(std::move(show)) {}
    void awake() override;
    void update() override;
    void onDestroy() override;

private:
    void drawHall(engine::Painter& p, engine::Rect screen) const;
    void drawStage(engine::Painter& p, engine::Rect box) const;
    void drawDancers(engine::Painter& p, engine::Rect box, bool near) const;
    float since(float start, float seconds) const { return engine::clamp01((timer - start) / seconds); }

    look::Panel& panel;
    const Show show;
    float timer = 0;
    std::vector<engine::Ref<engine::Object>> layers;
};

}  // namespace Tovani::Game

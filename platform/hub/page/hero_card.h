#pragma once
#include "platform/hub/page/once_a_second.h"
#include "platform/look/pieces.h"

namespace Tovani {

/// The game that the player is at, ready to go on.
class HeroCard : public engine::Behaviour, public engine::ShowsText {
public:
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override { return title; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    void show(const Game::GameSpec* next);  ///< null: a server has still to tell which one
    const Game::GameSpec* game = nullptr;
    bool challenged = false;  // it is to be won for a product
    engine::Ref<look::Button> play;
    engine::Ref<engine::Object> friendly;
    std::string place, title, task;
    OnceASecond reading;
};

}  // namespace Tovani

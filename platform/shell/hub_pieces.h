#pragma once

#include "engine/ui/button.h"
#include "platform/look/fruit.h"
#include "platform/look/pieces.h"

/// What the hub is made of.
namespace Tovani {

/// Who plays, with name and rank; for guests, the way in.
class PlayerCard : public engine::Button, public engine::ShowsText {
public:
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override { return name; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    std::string name, title, avatar;
    double readAt = -1;
};

/// The four balances.
class UIWealth : public engine::Behaviour, public engine::ShowsText {
public:
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override { return object().rect(); }

private:
    std::string values[4];
    double readAt = -1;
};

/// The game that the player is at, ready to go on.
class HeroCard : public engine::Behaviour, public engine::ShowsText {
public:
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override { return game ? std::string(game->title) : std::string(); }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    void show(const Game::GameSpec& game);
    const Game::GameSpec* game = nullptr;
    engine::Ref<look::Button> play;
    engine::Ref<engine::Object> friendly;
    std::string place, task;
    double readAt = -1;
};

/// The way between the app's parts; the farm stands out.
class TabBar : public engine::Behaviour {
public:
    static constexpr float height = 194;
    std::function<void(int)> onChosen;
    void awake() override;
    void draw(engine::Painter& p) override;
    int chosen = 0;
};

}  // namespace Tovani

#pragma once
#include "engine/data/decimal.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Explore::King {

/// What the clock awards for so many lucky gems; `luck` is from -0.1 to 0.1.
int judgedScore(engine::Decimal luckyGems, float luck);

/// The judging clock: pretends to compute, then counts a score up in place of a play.
class ClockController : public engine::Behaviour, public engine::ShowsText {
public:
    ClockController(Shell& shell, std::function<void()> ended) : shell(shell), ended(std::move(ended)) {}

    void start() override;
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override { return message; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    engine::Routine judge();
    void OnStop();

    Shell& shell;
    std::function<void()> ended;
    std::string message, tip;
    float hand1 = 60, hand2 = -60, hand1_speed = 0, hand2_speed = 0;
    bool spinning = false;
};

}  // namespace Tovani::Game::Explore::King

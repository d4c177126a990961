/*
 * Joins the rules of one run to the scene pieces that show them. awake builds the pieces before
 * any run exists, startRun creates the rules object, and update passes time to it until the bar is
 * empty.
 */
#pragma once
#include <array>
#include <optional>

#include "games/agile/maths/answer_key.h"
#include "games/agile/maths/pencil.h"
#include "games/agile/maths/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Agile::MG {

/// A sheet of squared paper with the equation, the pencil above it and the answers below.
class Field : public GameScene {
public:
    void startRun() override;
    void fillStart(look::Panel& panel) override;
    // Needs a started run, as game is empty until startRun.
    const GameManager& round() const { return *game; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    // Replaced by each startRun, so references into an earlier run don't outlive it.
    std::optional<GameManager> game;
    engine::Ref<Pencil> pencil;
    engine::Ref<look::Friend> face;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<engine::Object> sheet, levelText;
    std::array<engine::Ref<AnswerInGameButton>, 4> answerLabels;
    // Set together with flashing, and drawn only while that is above 0.
    engine::Color flash;
    float flashing = 0;  // seconds left

    void answer(AnswerInGameButton& key);
    void GoIn(float time, float delay);
    void ask();
    void drawSheet(engine::Painter& p, engine::Rect box) const;
};

}  // namespace Tovani::Game::Agile::MG

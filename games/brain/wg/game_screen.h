/*
 * Declares the screen on which a board is played and the overlay that follows a finished one. The
 * game screen takes its board from the shared manager, so board() gives null while none is active.
 * The overlay reacts to a press anywhere by hiding itself.
 */
#pragma once
#include "games/brain/wg/letter_board.h"
#include "games/brain/wg/screen_controller.h"
#include "games/brain/wg/word_grid.h"
#include "platform/gameframework/record/game_over.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::WG {

class UIScreenGame : public UIScreen {
public:
    using UIScreen::UIScreen;
    void OnShowing(std::string_view) override;
    std::optional<look::Readings> readings() const override;
    const BoardState* board() const { return manager.ActiveBoardState; }

    void awake() override;
    void update() override;

private:
    void addButtons(float y);
    // Input counts only with an active board, no screen change under way and no word still in
    // flight. The board is tested first, but wordGrid starts as null and must be set before this
    // is called with a board.
    bool acts() const { return board() && !screens.busy() && !wordGrid->AnimatingWord(); }
    bool TrySelectWord(const Chain& tiles);
    void DisplayNextHint();
    void BoardComplete();
    void OnCompleteScreenShown();
    look::Gesture lesson() const;
    void drawSpeech(engine::Painter& p) const;

    LetterBoard* letterBoard = nullptr;
    WordGrid* wordGrid = nullptr;
    look::Friend* parrot = nullptr;
    look::Bursts* bursts = nullptr;
    look::Button *hintButton = nullptr, *restartButton = nullptr;
    const CategoryInfo* category = categoryInfos;
    // An empty optional is distinct from a solution that holds no chains.
    std::optional<std::vector<Chain>> solution;
    std::string levelText, said;
    look::Stamp saidAt;
};

class UIScreenCompleteOverlay : public UIScreen {
public:
    using UIScreen::UIScreen;

    void OnShowing(std::string_view plusOneHint) override;  ///< not empty when a hint was earned

    void onPress(const engine::Touch&) override { OnNext(); }
    void draw(engine::Painter& p) override;

private:
    void ShowGameoverUI();
    void OnNext() { screens.HideOverlay(); }  // the next board lies ready behind it
    engine::Ref<engine::Object> page;
};

}  // namespace Tovani::Game::Brain::WG

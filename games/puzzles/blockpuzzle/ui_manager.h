#pragma once
#include "games/puzzles/blockpuzzle/field.h"
#include "platform/kit/dialogs.h"

namespace Tovani::Game::BlockPuzzle {

/// What stands round the field: the choice of a mode and its introduction, the stored run, theme and dialogs.
class UIManager : public Field {
public:
    static constexpr const char* music = "lullaby";

    void awake() override;
    void lateUpdate() override;
    void onKey(int key, bool down) override;

    void startRun() override;
    bool hasSavedRun() override;
    void continueRun() override;
    void onRunLeft(Leaving why) override;
    void askToLeave(std::function<void()> leave) override;
    void fillStart(look::Panel& panel) override;
    std::vector<look::Panel::Choice> ways() override;

    /// In a run, `best_score` stays its mode's, and isn't the account's best in all of them.
    static void mergeAnswer(GameUser& merged, const GameUser& answer, const GameUser& current);

    bool isIntroShowing() const { return introducing; }

private:
    struct Step {
        const char* text;
        std::function<void()> then;
    };
    engine::Ref<DialogController> WindowStack;
    engine::Ref<engine::Object> gate;
    bool introducing = false, hasBegun = false, givenUp = false, isMusicEnabled = true;

    static GameMode modeOf(const GameUser& user);
    GameMode mode() const { return modeOf(shell.user()); }
    void chooseMode(GameMode mode);
    void beginGame();
    void helpComplete() override;
    void showIntro(const char* picture, std::string title, std::string text, Step on, bool offersSkip = false);
    void showClassicIntro();
    void showSettings();
    void showReview();
};

}  // namespace Tovani::Game::BlockPuzzle

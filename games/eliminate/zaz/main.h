#pragma once
#include "games/eliminate/zaz/effect_control.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/praise.h"

namespace Tovani::Game::Eliminate::ZAZ {

class LevelControl;
class PopProps;

/// What a touch on the board means.
enum class GameState : uint8_t { idle, running, pause, propsChange, propsReset, propshHammer };

/// The board. `board` is changed at once and may be saved at any moment; `blocks` follow it on the screen.
class Main : public GameScene {
public:
    Board board;
    CellGrid<std::optional<Block>> blocks{WIDTH, HEIGHT};
    GameState gameState = GameState::idle;  ///< idle while gems pop, and between two boards
    engine::Ref<EffectControl> effects;
    engine::Ref<PopProps> props;

    void NewGame();  ///< a fresh board for the same level
    void deal();     ///< shows `board`, and lets the player at it
    void PopThisBlock(Index cell, bool isProps);
    void SelectThisBlock(Index cell);
    void CancelAllOtherSelectedBlocks();
    void burst(Index cell);  ///< takes the gem off the screen
    void recolor(Index cell, int colorType);
    void onResetBlock();
    void resume();  ///< after a prop
    void keep();    ///< the run, for "continue"

    void awake() override;
    void startRun() override;
    bool hasSavedRun() override;
    void continueRun() override;
    void onPause(bool paused) override;
    void onRunLeft(Leaving why) override;
    void giveUp(Leaving why) override;
    look::Readings readings() const override;
    void update() override;
    void onRelease(const engine::Touch& touch) override;
    void draw(engine::Painter& p) override;

private:
    engine::Ref<LevelControl> levels;
    engine::Ref<UIAction> praise;
    engine::Vec2 touchPosition;
    int previousScore = 0;  // as shown

    std::optional<Index> gemAt(engine::Vec2 place) const;
    void OnClick(Index cell);
    void PlayScore(int count);
    engine::Routine AsyncPop(std::vector<Index> group, std::vector<Shift> shifts, bool isProps);
    void follow(const std::vector<Shift>& shifts, float sidewaysAfter);
    void CheckFailSituation();
};

}  // namespace Tovani::Game::Eliminate::ZAZ

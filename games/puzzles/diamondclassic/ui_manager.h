#pragma once
#include "engine/ui/hit.h"
#include "games/puzzles/diamondclassic/board_view.h"
#include "games/puzzles/diamondclassic/progress.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/praise.h"
#include "platform/kit/shared_switches.h"
#include "platform/look/hand.h"

namespace Tovani::Game::DiamondClassic {

/// Both hold 1 for off. A plain "SOUND" is ColorDash's, where 1 means on.
inline constexpr SharedSwitches::Keys switchKeys{
    .muteKey = "DiamondClassic_SOUND", .musicKey = "MUSIC", .musicOn = false};

/// The play scene: steps the board, shows and sounds what it tells, and ends the run.
class UIManager : public GameScene {
public:
    void awake() override;
    void startRun() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override { onRelease(touch); }
    void onPause(bool paused) override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;
    bool offersReplay() const override { return arcade(); }
    std::string homeScene() const override;
    static void paintWorld(engine::Painter& p, engine::Rect screen, const look::Palette& palette);

    std::unique_ptr<Board> board;
    Vec2 onScreen(Index cell) const { return placeOf(cell) + middle; }

private:
    static constexpr Vec2 middle{0, -180};  // of the board
    static bool arcade() { return MapLoader::Mode == PlayMode::arcade; }

    void startLevel(int64_t score);
    void show(const Event& event);
    void ShowWin();
    void ShowLose();
    void drawTimeBar(engine::Painter& p) const;
    void drawBanner(engine::Painter& p) const;
    look::Gesture firstMove() const;
    Vec2 fromMiddle(const engine::Touch& touch) const { return toLocal(object(), touch.position) - middle; }

    Player MapPlayer;
    int cellCount = 0;
    float owed = 0, light = 0;  // seconds not yet stepped; of the garden
    bool swapped = false;
    std::optional<int> finger;  // the one that plays
    std::vector<Flash> flashes;
    struct Banner {
        std::string title, note;
        float began = 0, seconds = 0;
    } banner;
    engine::Ref<look::Friend> unicorn;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<UIAction> praise;
};

}  // namespace Tovani::Game::DiamondClassic

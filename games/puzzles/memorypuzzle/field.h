#pragma once
#include "games/puzzles/memorypuzzle/game_manager.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/grid_layout.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::MemoryPuzzle {

/// The mat with its tiles, and the monkey who collects the pairs.
class Field : public GameScene {
public:
    GameManager board{levelAt(0), engine::dice()};
    bool waitsForStart = false;  ///< behind the panel that names the level

    engine::Vec2 placeOf(int tile) const;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;

    void startRun() override;
    void onRunLeft(Leaving why) override;
    void fillStart(look::Panel& panel) override;
    look::Readings readings() const override;

private:
    struct Motion {
        look::Stamp placed, turned, matched;
        engine::Vec2 meeting;  // where it claps against its partner
        float side = 0;        // of that place: -1 or 1
    };
    struct Layout {
        engine::Rect mat;
        GridLayout grid;
        float side = 0, shore = 0;
        engine::Vec2 basket;
    } layout;
    std::vector<Motion> motions;
    std::vector<std::string_view> collected;
    look::Stamp peekedAt, collectedAt;
    int index = 0, streak = 0;
    bool useLevels = true;                   // false for a level that is played once more, and counts no second time
    static inline std::optional<int> again;  // such a level, maybe in the next scene
    bool announced = false;
    engine::Ref<look::Friend> monkey;
    engine::Ref<look::Bursts> bursts;

    std::string levelLabel() const;
    void layOut();
    void openLevelUI();
    void show(const GameManager::Event& event);
    void clap(int tile1, int tile2);
    void done();
    void drawBasket(engine::Painter& p) const;
    void drawLying(engine::Painter& p, int tile) const;
    void drawLeaving(engine::Painter& p, int tile) const;
};

}  // namespace Tovani::Game::MemoryPuzzle

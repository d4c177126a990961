#pragma once
#include "engine/sound/sound.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/bricks/brick_field.h"
#include "platform/kit/bricks/input_controller.h"
#include "platform/kit/bricks/user_progress.h"
#include "platform/look/stamp.h"

namespace Tovani::Game {

struct Brick : engine::Behaviour {
    using Look = void (*)(engine::Painter&, const Brick&);
    Brick(int number, Look look) : number(number), look(look) {}
    int number;
    Look look;
    look::Stamp grown;  ///< by a merge
    void draw(engine::Painter& p) override { look(p, *this); }
};

/// A field of bricks in play: their walks, merges and falls, and the score. A game adds where the bricks come from.
class BrickScene : public GameScene {
public:
    struct Setup {
        Index bricksCount;
        engine::Vec2 pitch;
        float moveDuration;  ///< of a step of a walk, and of a fall
        const char* progressKey;
        int (*merged)(int number, int groupSize);
        Brick::Look look;
        const char* landing = nullptr;  ///< the sound of bricks that fall into a gap
    };
    static constexpr float animationSeconds = 0.25f;  ///< of a landing and of a merge

    explicit BrickScene(Setup setup);
    const Setup setup;
    BrickField field;
    bool isAnimating = false;  ///< the player has to wait

    engine::Vec2 GetBrickPosition(Index cell) const;  ///< from the middle of the field
    Brick& Spawn(Index cell, int number);
    void remove(Index cell);
    /// Takes up a run that has ended. Only developers are offered it.
    virtual void Revive() { shell.resumeRun(); }

    void awake() override;
    void startRun() override;
    std::vector<look::Panel::Choice> ways() override;

protected:
    CellGrid<engine::Ref<Brick>> bricks;
    UserProgress& progress;
    engine::Ref<look::Bursts> bursts;

    /// Merges into the cell and lets the rest fall; `continuous`: again, as long as that makes new groups.
    engine::Routine Merge(Index cell, bool continuous);
    /// Shows the gain. `chain` counts the passes from 1.
    virtual void onMerged(Index cell, int groupSize, int chain) = 0;
    void GameOver(Ending ending);
    void fall(Brick& brick, Index to);
    void play(const char* sound, int variant = 1) const;  ///< unless the switch that these games share is off

private:
    engine::Routine AnimateMerge(BrickField::Group group, int chain);
    void openSfxSwitch();
};

}  // namespace Tovani::Game

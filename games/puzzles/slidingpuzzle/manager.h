#pragma once
#include "platform/kit/sliding/table.h"

namespace Tovani::Game::SlidingPuzzle {

/// The duck's journey, a picture a level; after the last it begins again, and the levels count on.
class SlidingPuzzleManager : public SlidingTable {
public:
    void awake() override;
    void startRun() override;
    void onRunLeft(Leaving why) override;
    void fillStart(look::Panel& panel) override;
    look::Readings readings() const override;

private:
    int level = 0;
    static inline std::optional<int> again;  // a picture to be played once more, maybe in the next scene

    void onDone(Ending ending) override;
    void drawAlive(engine::Painter& p, engine::Rect box, float age) override;
};

}  // namespace Tovani::Game::SlidingPuzzle

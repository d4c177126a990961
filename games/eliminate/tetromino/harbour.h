#pragma once
#include "games/eliminate/tetromino/water.h"
#include "platform/look/friend.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Eliminate::TT {

/// The harbour at the foot of the screen: rising water, and the cat on a buoy whose chain is short.
class Harbour : public engine::Behaviour {
public:
    explicit Harbour(const look::Palette& palette) : palette(palette) {}
    TetrominoWaterManager water;

    void startRun();
    void pass(bool running);  ///< a frame of the run, or of a rest
    WaterStatus playAnim();   ///< the cat looks at the water
    void playWink();          ///< at a piece that is taken up
    void playPraise();
    void playBreath();  ///< through a snorkel, until a row goes while the cat can do without
    void playGameover();
    void revive();  ///< the water falls as for three rows

    void awake() override;
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
    engine::Ref<look::Friend> cat;
    TetrominoCatManager catManager;
    look::Stamp winked;

    float surface() const;  // above the screen's lower edge
    float buoyTop() const;
    void drawDistance(engine::Painter& p) const;
    void drawFront(engine::Painter& p) const;
    void wave(engine::Painter& p, float height, float swell, float phase, const engine::Paint& paint) const;
};

}  // namespace Tovani::Game::Eliminate::TT

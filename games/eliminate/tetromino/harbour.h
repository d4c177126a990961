#pragma once
#include "games/eliminate/tetromino/water.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Eliminate::TT {

/// The harbour at the foot of the screen: rising water, and the cat on a buoy whose chain is short.
class Harbour : public engine::Behaviour {
public:
    explicit Harbour(const look::Palette& palette) : palette(palette) {}
    TetrominoWaterManager water;

    void startRun();
    /// A frame of the run, or of a rest. True once a second while the cat is under water.
    bool pass(bool running);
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
    float timer = 1;

    float surface() const;  // above the screen's lower edge
    float buoyTop() const;
    void drawDistance(engine::Painter& p) const;
    void drawFront(engine::Painter& p) const;
    void wave(engine::Painter& p, float height, float swell, float phase, const engine::Paint& paint) const;
};

}  // namespace Tovani::Game::Eliminate::TT

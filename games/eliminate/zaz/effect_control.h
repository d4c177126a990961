#pragma once
#include <deque>

#include "games/eliminate/zaz/block.h"
#include "platform/look/friend.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Eliminate::ZAZ {

/// The blackbird and its nest, the stars of popped gems on their way there, and the points that flash up.
class EffectControl : public engine::Behaviour {
public:
    explicit EffectControl(const look::Palette& palette) : palette(palette) {}
    engine::Ref<look::Friend> bird;

    void loadEffect(const Block& block);
    void flash(engine::Vec2 at, int gained);

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    struct Effect {
        engine::Vec2 at;
        int value;  // a colour, or points
        int turn = 0;
        look::Stamp began = look::Stamp::now();
    };
    const look::Palette& palette;
    std::deque<Effect> stars, flashes;
    std::vector<int> hoard;
    size_t stolen = 0;
    look::Stamp fed;

    void drawNest(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Eliminate::ZAZ

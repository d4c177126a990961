#pragma once
#include "games/miner/miner/game_control.h"
#include "games/miner/miner/kinds.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Miner {

/// What flies and flashes in the mine.
class EffectsManager {
public:
    void loadEffect(engine::Vec2 at, BlockType type, int pieces);
    void fadeOut(engine::Vec2 at, BlockType type);
    void playProp(engine::Vec2 at, MinerPropsType kind) { props.push_back({at, kind}); }
    void showEnergy(bool isIncreased) { gained = isIncreased, energyShown.mark(); }

    void update();
    void draw(engine::Painter& p, engine::Vec2 digger, const look::Palette& palette) const;

private:
    struct Crumb {
        engine::Vec2 at, speed;
        engine::Color colour;
        float size, spin, life;
        look::Stamp made = look::Stamp::now();
    };
    struct Glow {
        engine::Vec2 at;
        BlockType type;
        look::Stamp made = look::Stamp::now();
    };
    void drawProp(engine::Painter& p, const Glow& prop) const;

    std::deque<Crumb> crumbs;
    std::vector<Glow> props, fading;
    look::Stamp energyShown;
    bool gained = false;
};

/// The loose rock that is lowest over the digger's head and will reach it, if any.
const Block* threat(const GameControl& game);
void drawThreat(engine::Painter& p, const Block& rock, engine::Vec2 digger);

}  // namespace Tovani::Game::Miner

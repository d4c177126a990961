#pragma once
#include <optional>

#include "games/miner/miner/maps.h"

namespace Tovani::Game::Miner {

enum class PlayerDirection { left = -1, idle, right };
enum class MoveingType : uint8_t { idle, blocking, walking, jumpSideUp, jumpSideDown };

/// The digger's body: where it is, how it falls, walks and swings. `GameControl` decides what comes of it.
struct Player {
    static constexpr int fullHealth = 100;
    static constexpr int hitFrame = 4, swingFrames = 12;
    static constexpr float belowCentre = 0.21f;  ///< of its cell, when it stands

    int health = fullHealth;
    int posX = 4, posY = 1;
    engine::Vec2 position;
    int AttackCount = 0;  ///< blows that broke something in this level: its gold
    bool confettiFired = false;
    bool died = false, inAir = true, facesLeft = true;
    int smashedFor = 0;  ///< frames

    struct Move {
        MoveingType type = MoveingType::idle;
        engine::Vec2 from, to;
        int frame = 0, length = 1;
    } move;
    struct Swing {
        SwordToward toward;
        int frame = 0;
    };
    std::optional<Swing> swing;
    std::optional<SwordToward> nextSwing;  ///< asked for during a swing

    Index getPlayerPosition() const { return {posX, posY}; }
    bool isMoveing() const { return move.type != MoveingType::idle; }
    bool isPlayable() const { return !died && smashedFor == 0 && health > 0; }
    bool canStep(const Maps& maps) const;
    engine::Rect head() const { return engine::Rect::centred(position + engine::Vec2{0, 0.4f}, {0.1f, 0.08f}); }
    engine::Rect body() const { return engine::Rect::centred(position + engine::Vec2{0, 0.17f}, {0.2f, 0.54f}); }

    /// The way of a blow aimed at a point: up and down are narrower than the sides.
    SwordToward toward(engine::Vec2 point) const;
    static engine::Vec2 reach(SwordToward toward);

    MoveingType blockage(const Maps& maps, int column) const;
    void moveing(Maps& maps, int column);
    void setNewPosition(Maps& maps, Index cell);
    void advance(Maps& maps);  ///< one frame of its walk, jump or fall

private:
    void fall(Maps& maps);
};

}  // namespace Tovani::Game::Miner

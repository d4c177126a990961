#pragma once
#include "engine/draw/renderer.h"
#include "games/brain/sm/camera_manager.h"

namespace Tovani::Game::Brain::SM {

/// The cubes. Where each one is follows from the clock, so only those in sight cost anything: the maze's layer and
/// what shows of the one behind it.
class Wall : public engine::Behaviour {
public:
    Wall(const GameManager& game, const CameraManager& cameras);

    void drop() { dropped.mark(); }  ///< from the bottom row up
    void explode(Index cell);
    bool stands(Index cell) const;  ///< in its place

    void drawMeshes(engine::Renderer& renderer) override;

private:
    struct Block {
        engine::Vec2 from;  // of its fly-in
        float delay;        // of its fall
        engine::Color color;
    };
    struct Explosion {
        Index cell;
        look::Stamp lit;
        engine::Vec3 impulses[10];
    };
    void addBlock(Index cell, int layer, bool far);
    void addFragments(const Explosion& explosion);
    engine::Color torchlit(engine::Color stone, Index cell) const;

    const GameManager& game;
    const CameraManager& cameras;
    CellGrid<Block> layers[2];
    std::vector<Explosion> explosions;
    look::Stamp started = look::Stamp::now(), dropped;
    std::vector<engine::Instance> cubes, faces;
    engine::Material stone{.gloss = 0.04f}, flat{.unlit = true};
};

}  // namespace Tovani::Game::Brain::SM

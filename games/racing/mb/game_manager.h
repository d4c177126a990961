/*
 * Ties track, bike, crossings and pedals together into one scene. The objects live on the stage
 * and are held here by Ref, while the track and the shape of each crossing are kept as plain data
 * that physics and drawing both read.
 */
#pragma once
#include "games/racing/mb/bike.h"
#include "games/racing/mb/hills.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/swing/pooling.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Racing::MB {

class GameManager : public GameScene {
public:
    TrackGenerator track;
    engine::Ref<Bike> player;
    engine::Ref<look::Button> throttle, brake;

    const Crossing& ahead() const;  ///< the next that the bike has not passed
    Vec2 pointAt(Vec2 place) const { return shell.seenAt(place).xy(); }

    void awake() override;
    void onPause(bool paused) override;
    void update() override;

private:
    static constexpr size_t pieces = 5;
    // The camera keeps 5.6 ahead of the bike and 5 above it; yoff is negated where it is used.
    static constexpr float viewWidth = 19, xoff = 5.6f, yoff = -5;

    void layTrack(size_t from);
    void addBike();
    void addControls();
    void placePieces();
    void steer();
    void count();
    void rumble();
    void GameOver(const engine::Contact& contact);
    void drawWorld(engine::Painter& p) const;
    look::Gesture lesson() const;

    // Holds references to the palette and the track, so track laid later is drawn without telling
    // it.
    const Hills hills{shell.palette, track};
    ColorManager colorManager;
    Pooling pooling{PoolingDirection::Horizontal, pieces, Crossing::obstacleSize};
    struct Piece {
        engine::Ref<engine::Object> object;
        Crossing crossing;
    };
    // Entry i belongs to place i of the pool.
    std::vector<Piece> obstacles;
    engine::Ref<engine::Camera> cam;
    std::optional<int> finger;  // that holds the line
    float nextWall = 0;         // place of the one that is cheered when passed; 0: none
    look::Stamp puffed, bumped;
};

}  // namespace Tovani::Game::Racing::MB

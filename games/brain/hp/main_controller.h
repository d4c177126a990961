#pragma once
#include "games/brain/hp/tile_region.h"
#include "platform/kit/carrier.h"
#include "platform/look/bursts.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::HP {

/// The play scene: the turtle's shell, the beach with the pieces, hints, and what follows the last piece.
class MainController : public Carrier {
public:
    MainController() : Carrier(lift) {}

    const TileRegion& region() const { return *tileRegion; }
    /// The finger's way that takes a piece from where it lies to its place in the solution.
    std::vector<engine::Vec2> wayHome(int id) const;

    void awake() override;
    void update() override;
    void startRun() override;
    void onPause(bool) override { putBack(); }
    void draw(engine::Painter& p) override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

protected:
    std::optional<Taken> pieceAt(engine::Vec2 finger) override;
    void hover(int id, engine::Vec2 middle) override;
    bool drop(int id, engine::Vec2 middle) override;

private:
    static constexpr float lift = 150;  // of a piece above the finger

    void layOut();
    void Replay();
    void ShowHint();
    void OnComplete();
    void OnNextClick();

    engine::Vec2 onShell(engine::Vec2 local) const { return shellAt + (local - fieldMiddle) * zoom; }
    Pose inTray(int id) const;
    Pose resting(int id) const;
    engine::Vec2 offsetOf(int id, Index cell) const;  ///< of one of its cells from a piece's middle, at full size
    void drawBoard(engine::Painter& p);
    void drawHints(engine::Painter& p);
    void drawPiece(engine::Painter& p, int id);

    struct Glide {
        Pose from;
        look::Stamp began;
    };
    std::optional<TileRegion> tileRegion;
    int world = 1, level = 1;
    float zoom = 1;
    engine::Vec2 shellAt, trayAt, fieldMiddle, trayMiddle;
    Cells matches, fading;
    std::map<int, Glide> settling;  // by piece: onto the board, or all back to the beach
    look::Stamp hinted, completed;
    engine::Ref<look::Button> hintButton;
    engine::Ref<look::Friend> hatchling;
    engine::Ref<look::Bursts> bursts;
};

}  // namespace Tovani::Game::Brain::HP

#pragma once
#include "games/casual/match30/game_manager.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/carrier.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Casual::match30 {

/// The box and the three trays below it. A tap turns a piece, a drag carries it.
class Field : public Carrier {
public:
    static constexpr float spacing = 94;    ///< between cells; also how near a finger must be to take a piece
    static constexpr float clearance = 70;  ///< between the finger and the piece that it carries

    GameManager run{engine::dice()};

    Field() : Carrier(clearance) {}
    void startRun() override;
    void onPause(bool paused) override { blurred = paused; }
    static engine::Vec2 placeOf(Index cell);
    static engine::Vec2 defaultPosition(int slot);
    /// The places of its units on the board's scale, from the centre that it turns about.
    static std::vector<engine::Vec2> unitsOf(const PentominoHolder& piece);
    static engine::Vec2 sizeOf(const PentominoHolder& piece);

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    /// A cleared group on its way to the panda.
    struct Skewer {
        GameManager::Group group;
        engine::Vec2 middle;
        look::Stamp since = look::Stamp::now();
    };
    std::vector<Skewer> skewers;
    std::array<float, GameManager::slots> unturned{};  // degrees that each piece has still to turn
    std::array<bool, GameManager::slots> misfit{};
    std::vector<Index> landed;
    look::Stamp landedAt, clearedAt, stuckAt, turnedAt;
    bool blurred = false;  // the box is out of focus
    int streak = 0;        // landings in a row that have cleared something
    engine::Ref<look::Bursts> bursts;
    engine::Ref<look::Friend> panda;
    engine::Running clearing;

    std::optional<Taken> pieceAt(engine::Vec2 finger) override;
    void hover(int, engine::Vec2) override {}
    bool drop(int slot, engine::Vec2 middle) override;
    void tapped(int slot) override;
    std::optional<Index> targetOf(int slot, engine::Vec2 middle) const;  // of its first unit, where all of it fits
    void serve(std::vector<GameManager::Group> groups);
    void findMisfits();
    void GameOver();

    void drawBoard(engine::Painter& p) const;
    void drawPiece(engine::Painter& p, int slot) const;
    void drawSkewer(engine::Painter& p, const Skewer& skewer) const;
};

}  // namespace Tovani::Game::Casual::match30

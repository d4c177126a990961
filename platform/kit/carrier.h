#pragma once
#include <map>
#include <optional>

#include "platform/gameframework/game_scene.h"

namespace Tovani::Game {

/// Base of a field whose pieces are carried from a tray to a board. A piece grows and stands above the finger, at
/// the column where it was taken, and glides home when it isn't placed. Only a drag places it, never a tap, and only
/// the finger that took it moves it, while the run is on. Places are in the field's coordinates; give its object a
/// size.
///
/// A field says what lies under a press (`pieceAt`), shows where the piece would land (`hover`), places it (`drop`),
/// and draws each piece at its `pose`, the `held()` one last. `games/eliminate/tetromino/` does.
class Carrier : public GameScene {
public:
    struct Pose {
        engine::Vec2 middle;
        float scale = 1;  ///< 1: as large as on the board
    };
    struct Taken {
        int piece;          ///< the field's own number for it, from 0: its slot
        Pose rest;          ///< as it lies now
        engine::Vec2 size;  ///< on the board
    };

    int held() const { return taken ? taken->piece : -1; }
    /// How a piece that rests so is to be drawn now: under the finger, on its way home, arriving, or at rest.
    Pose pose(int piece, Pose rest) const;
    void putBack();          ///< takes the held piece from the finger: the run is over
    void arrive(int piece);  ///< a new one pops up in its place

    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

protected:
    /// `gap` between the finger and the lower edge of its piece.
    explicit Carrier(float gap) : gap(gap) {}
    bool liftsAtPress = true;  ///< false where a tap means something: the piece waits for the drag

    virtual std::optional<Taken> pieceAt(engine::Vec2 finger) = 0;  ///< none: the press takes nothing
    virtual void hover(int piece, engine::Vec2 middle) = 0;         ///< at every move of a drag
    virtual bool drop(int piece, engine::Vec2 middle) = 0;          ///< false: it goes home
    virtual void tapped(int /*piece*/) {}

    /// Where the middle of the held piece is, once it has been dragged: what `hover` was told last.
    std::optional<engine::Vec2> hovering() const { return taken && dragged ? std::optional(middle) : std::nullopt; }

private:
    struct Glide {
        std::optional<Pose> from;  // none: out of nothing
        double since;
    };
    void follow(const engine::Touch& touch);

    float gap;
    std::optional<Taken> taken;
    int finger = 0;
    bool dragged = false;
    engine::Vec2 grip, middle;
    double liftedAt = 0;
    std::map<int, Glide> glides;
};

}  // namespace Tovani::Game

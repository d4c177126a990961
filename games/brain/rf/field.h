/*
 * Puts one GameManager on the screen and turns touches into its moves. LevelLoad gives it a level,
 * Press takes a place and the finger that made it, and UnPress ends the aim and reports whether a
 * throw came of it. What happens in the rules leaves as Events through onEvent.
 */
#pragma once
#include "games/brain/rf/rules.h"
#include "games/brain/rf/tools.h"
#include "platform/look/bursts.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Brain::RF {

/// The aim: where the ball was put, and the finger that points its way.
struct Cursor {
    static constexpr int dots = 14;
    std::optional<int> finger;
    Vec2 posStart, pointer;
    bool shown = false;
};

/// Shows the rules on the water.
class Field : public engine::Behaviour {
public:
    explicit Field(const look::Palette& palette) : palette(palette) {}
    GameManager game;
    Cursor cursor;
    bool hintShown = false;
    std::function<void(const Event&)> onEvent;

    void LevelLoad(Level level);
    void Press(Vec2 posPress, int finger);
    bool UnPress();  ///< true: thrown

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    struct Shown {
        Tools::Fade fade;
        look::Stamp touched;
        Vec2 strokeAt;
    };
    void show(const Event& event);
    void drawStroke(engine::Painter& p, const Figure& figure, const Shown& state) const;
    void drawHint(engine::Painter& p) const;
    void drawDots(engine::Painter& p) const;

    // Held by reference, so the palette given to the constructor must outlive the field.
    const look::Palette& palette;
    std::vector<Shown> shown;
    look::Trail trail{0.5f};
    look::Bursts* bursts = nullptr;
};

}  // namespace Tovani::Game::Brain::RF

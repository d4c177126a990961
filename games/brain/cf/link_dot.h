#pragma once
#include <functional>

#include "engine/scene/behaviour.h"
#include "games/brain/cf/rules.h"
#include "platform/look/bursts.h"

namespace Tovani::Game::Brain::CF {

/// The linen with its buttons; the thread follows the finger and snaps into the cells it crosses.
class LinkDot : public engine::Behaviour {
public:
    static constexpr float side = 984;

    explicit LinkDot(const look::Palette& palette) : palette(palette) {}
    std::function<void()> onLinked;  ///< a pair was joined or parted
    std::function<void()> onWin;
    bool teaching = false;  ///< a hand shows what to do until the player does it

    void init(Level level);
    void showTip();
    void letGo();  ///< as if the finger were lifted
    const GameData& data() const { return *game; }
    engine::Vec2 centre(int cell) const;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override { onRelease(touch); }

private:
    /// A piece of thread that was cut off, slipping away.
    struct Loose {
        std::vector<engine::Vec2> points;
        int color;
        float age = 0;
    };

    float cell() const;
    int cellAt(engine::Vec2 point) const;  ///< -1 beside the board

    void follow(engine::Vec2 point);
    void enter(int cell);
    void react(TouchDots::Step step, int cell);
    void noteWin();
    void SetAnimWin() { sinceWin = 0; }
    void dropLoose();
    engine::Vec2 pulledEnd() const;

    void drawLinen(engine::Painter& p) const;
    void drawThread(engine::Painter& p, const std::vector<engine::Vec2>& points, int color, float alpha = 1);
    void drawButton(engine::Painter& p, int cell) const;
    void drawLesson(engine::Painter& p) const;

    const look::Palette& palette;
    std::optional<GameData> game;
    std::vector<std::vector<int>> shown;  // paths as last drawn, to see what was cut off
    std::vector<float> swelling;          // by colour, 1 right after it was joined
    std::vector<Loose> loose;
    std::vector<engine::Vec2> line, bend;  // reused every frame
    engine::Ref<look::Bursts> bursts;
    engine::Vec2 finger, end;  // the pointer, and where the thread being pulled ends
    int hand = 0;              // which finger draws; others change nothing meanwhile
    int over = -1, pulled = 0, linkedBefore = 0;
    float age = 0, sinceWin = -1;
};

}  // namespace Tovani::Game::Brain::CF

#pragma once
#include <functional>

#include "engine/scene/behaviour.h"
#include "games/brain/otd/rules.h"
#include "platform/look/bursts.h"

namespace Tovani::Game::Brain::OTD {

/// The leaf with its dewdrops; the snail leaves its trail from one to the next.
class DragDraw : public engine::Behaviour {
public:
    static constexpr float side = 984;

    explicit DragDraw(const look::Palette& palette) : palette(palette) {}
    std::function<void()> onMoved;   ///< a link was drawn
    std::function<void()> onFailed;  ///< a link was retraced, or the stroke can't go on
    std::function<void()> onWin;

    void init(Level level);
    void showTip();  ///< writes the steps of the answer at its nodes
    bool showsTip() const { return tipShown; }
    void letGo() { startDraw = false; }  ///< as if the finger were lifted
    const GameData& data() const { return *game; }
    engine::Vec2 place(int node) const;
    bool isLock = false;    ///< touches change nothing
    bool teaching = false;  ///< a hand shows what to do until the player does it

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override {
        if (touch.finger == hand) letGo();
    }
    void onCancel(const engine::Touch& touch) override { onRelease(touch); }

private:
    void follow(engine::Vec2 point);
    void touched(int node);
    void fail(const char* why);

    void drawLeaf(engine::Painter& p) const;
    void drawLinks(engine::Painter& p) const;
    void drawTrail(engine::Painter& p) const;
    void drawDrop(engine::Painter& p, int node) const;
    void drawGlitter(engine::Painter& p) const;
    void drawSnail(engine::Painter& p) const;
    void drawSteps(engine::Painter& p) const;
    void drawLesson(engine::Painter& p) const;

    const look::Palette& palette;
    std::optional<GameData> game;
    std::vector<int> trail;       // nodes in the order of the stroke
    std::vector<float> swelling;  // by node, 1 right after it was reached
    engine::Ref<look::Bursts> bursts;
    engine::Picture snail{"snail"};
    engine::Vec2 finger;
    int hand = 0;       // which finger draws: the last one that came down
    float crawled = 0;  // how many links of the trail the snail has come along
    float age = 0, sinceWin = -1, sinceFail = -1;
    bool startDraw = false, tipShown = false;
};

}  // namespace Tovani::Game::Brain::OTD

#pragma once
#include <map>

#include "games/brain/ub/rules.h"
#include "platform/look/bursts.h"
#include "platform/look/friend.h"
#include "platform/look/hand.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Brain::UB {

/// The board under the fingers: crates and the cow's cart follow them, and settle into their cells.
class Yard : public engine::Behaviour {
public:
    Yard(const look::Palette& palette, const Level& level) : palette(palette), rules(level) {}
    std::function<void()> onExit;

    const BarRegion& region() const { return rules; }
    float barSize() const;
    engine::Vec2 centreOf(Index cell) const;
    look::Gesture lesson() const;  ///< a move that helps on a simple board
    void undo();
    void letGo();

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

private:
    struct Grip {
        int bar;
        bool blocked = false;
    };
    engine::Vec2 placeOf(int bar) const;
    bool isHeld(int bar) const;
    void rollOut();

    const look::Palette& palette;
    BarRegion rules;
    std::map<int, Grip> grips;        // by finger
    std::vector<engine::Vec2> shown;  // by bar
    engine::Ref<look::Bursts> bursts;
    engine::Ref<look::Friend> cow;
    look::Stamp laid, rang;
    float gateOpen = 0;
    bool wasClear = false;
};

}  // namespace Tovani::Game::Brain::UB

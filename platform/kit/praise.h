#pragma once
#include "engine/scene/behaviour.h"
#include "platform/look/stamp.h"
#include "platform/look/type.h"

namespace Tovani::Game {

/// A word of praise at its object's place when four or more pieces go at once. One at a time.
class UIAction : public engine::Behaviour {
public:
    enum Word : uint8_t { none, good, great, excellent, impressive, awsome };
    explicit UIAction(const look::Palette& palette) : palette(palette) {}

    void onAttack(int number);    ///< by the player's own move
    void addFalling(int number);  ///< by themselves; these add up until they are praised
    Word shown() const { return isAction() ? word : none; }
    void draw(engine::Painter& p) override;

private:
    bool isAction() const { return began.since() < 1; }
    void showAction(int number);

    const look::Palette& palette;
    look::Stamp began;
    Word word = none;
    int fallingNumber = 0;
};

}  // namespace Tovani::Game

#pragma once
#include <functional>

#include "engine/ui/canvas.h"
#include "platform/look/motion.h"

namespace look {

/// Top of every play screen: the fruit's meter, score and best, the pause button. `below()` is where the field begins.
class Hud : public engine::Behaviour, public engine::ShowsText {
public:
    explicit Hud(const Palette& palette, std::string_view fruit) : palette(palette), fruit(fruit) {}
    const Palette& palette;
    engine::Picture fruit;
    std::function<double()> score, best;     ///< read every frame
    std::function<std::string()> scoreText;  ///< in place of the number: a time, a level
    std::function<std::string()> bestText;   ///< in place of "最佳 …"
    engine::Picture bestIcon{"ui/trophy"};   ///< beside it; may be none
    bool misty = false;                      ///< hides a play that scrolls through below it
    float progress = 0;                      ///< 0 to 1: towards the farm's target, else level or moves

    static Hud& onto(Object& canvas, const Palette& palette, std::string_view fruit, std::function<void()> paused);
    static float topInset();                           ///< S: what the device covers, at least 64
    static float below() { return topInset() + 232; }  ///< from the top of the screen

    void update() override;
    void draw(Painter& p) override;
    std::string shownText() const override;
    Rect shownBox() const override;

private:
    double shown = 0;
    float swelling = 0, ring = 0;
    bool begun = false;
};

}  // namespace look

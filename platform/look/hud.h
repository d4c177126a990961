#pragma once
#include <functional>
#include <optional>

#include "engine/ui/canvas.h"
#include "platform/look/grouped.h"
#include "platform/look/motion.h"

namespace look {

/// A picture and a number beside the score: coins, lives, moves.
struct Counter {
    std::string icon;
    double value = 0;
    std::string text;  ///< in place of the number: "3/10"
};

/// What a game's HUD says in place of the usual. An empty text hides what would stand there.
struct Readings {
    std::optional<std::string> score, best;
    std::optional<std::string> bestIcon;
    std::optional<float> progress;  ///< of the round meter, 0 to 1
    std::vector<Counter> counters;  ///< up to four: under the meter and under the pause button by turns
};

/// Top of every play screen: the fruit's meter, score and best, the pause button. `below()` is where the field begins.
class Hud : public engine::Behaviour, public engine::ShowsText {
public:
    explicit Hud(const Palette& palette, std::string_view fruit) : palette(palette), fruit(fruit) {}
    const Palette& palette;
    engine::Picture fruit;
    double score = 0;
    bool misty = false;        ///< hides a play that scrolls through below it
    float progress = 0;        ///< 0 to 1: towards the farm's target, else level or moves
    bool towardsBest = false;  ///< the meter holds a trophy in place of the fruit
    Readings own;              ///< holds over all of these

    static Hud& onto(Object& canvas, const Palette& palette, std::string_view fruit, std::function<void()> paused);
    static float topInset();                           ///< what the device covers, at least 64
    static float below() { return topInset() + 232; }  ///< from the top of the screen

    void passBest();  ///< the best gives way to a badge; the first time in a run with sparks and a sound
    void loseBest() { hasRecord = false; }  ///< the score has fallen again
    bool showsRecord() const { return hasRecord; }
    void forgetRun() { hasRecord = false, sinceRecord.reset(); }

    void update() override;
    void draw(Painter& p) override;
    std::string shownText() const override;
    Rect shownBox() const override;

private:
    double shown = 0;
    float swelling = 0, ring = 0;
    bool begun = false;
    bool hasRecord = false;
    std::optional<float> sinceRecord;  // since the run's first one
    struct Counted {
        double value = 0;
        float swelling = 0;
    };
    std::vector<Counted> counted;

    TextStyle scoreStyle() const;  ///< smaller where the text is long
    void drawRecordBadge(Painter& p, Vec2 at) const;
    void drawCounter(Painter& p, size_t index) const;
};

}  // namespace look

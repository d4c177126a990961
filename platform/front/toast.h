#pragma once
#include "engine/draw/painter.h"
#include "engine/ui/control.h"

namespace Tovani {

/// A short message at the top of the screen. It stays for 2 seconds, also when the scene changes meanwhile.
class Show : public engine::Behaviour, public engine::ShowsText {
public:
    /// A second message takes the first one's place, and goes when the first one would have gone.
    static void View(std::string_view message);
    static void View(std::string message, float delay);
    static void ViewFor(std::string_view message, float seconds);

    void draw(engine::Painter& p) override;
    std::string shownText() const override { return message; }
    engine::Rect shownBox() const override { return pill(); }

private:
    void say(std::string_view text);
    engine::TextStyle style() const;
    engine::Rect pill() const;

    std::string message;
    engine::Picture icon;
    engine::Vec2 words;  ///< size of the text
    float lift = 1;      ///< 1 above the screen, 0 in place
};

}  // namespace Tovani

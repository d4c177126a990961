#pragma once
#include "engine/ui/button.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::Agile::MG {

/// Writes a number or a sign. Signs are drawn as strokes, because the font's are small.
void drawTerm(engine::Painter& p, std::string_view term, engine::Vec2 at, const engine::TextStyle& style);

/// One of the four answers. It counts as soon as it is pressed.
class AnswerInGameButton : public engine::Button, public engine::ShowsText {
public:
    AnswerInGameButton(const look::Palette& palette, std::function<void(AnswerInGameButton&)> pressed)
        : palette(palette), pressed(std::move(pressed)) {}
    std::string text;

    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    std::string shownText() const override { return text; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    const look::Palette& palette;
    std::function<void(AnswerInGameButton&)> pressed;
};

}  // namespace Tovani::Game::Agile::MG

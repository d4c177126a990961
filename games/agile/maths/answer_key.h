#pragma once
#include "engine/ui/button.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::Agile::MG {

/// One of the four answers. It counts as soon as it is pressed.
class AnswerKey : public engine::Button, public engine::ShowsText {
public:
    AnswerKey(const look::Palette& palette, std::function<void(AnswerKey&)> pressed)
        : palette(palette), pressed(std::move(pressed)) {}
    std::string text;
    float textSize = 90;

    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    std::string shownText() const override { return text; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    const look::Palette& palette;
    std::function<void(AnswerKey&)> pressed;
};

}  // namespace Tovani::Game::Agile::MG

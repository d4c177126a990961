#pragma once
#include "engine/draw/painter.h"
#include "engine/ui/control.h"
#include "platform/look/palette.h"

namespace Tovani {

/// How far a scene's loading has come: a bar with a percentage under it.
class LoadingBar : public engine::Behaviour, public engine::ShowsText {
public:
    explicit LoadingBar(const look::Palette& palette) : palette(palette) {}
    const look::Palette& palette;
    float value = 0;  ///< 0 to 1

    int percent() const;
    void draw(engine::Painter& p) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override;
};

}  // namespace Tovani

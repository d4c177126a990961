#pragma once
#include "engine/draw/painter.h"
#include "engine/ui/control.h"
#include "platform/look/palette.h"

namespace Tovani {

enum class LoadingStyle { clear, white, gray, green, red, yellow, blue };

/// Covers the screen while a server is asked. Touches are held off at once; the veil is seen only when the answer
/// takes a moment. It goes by itself 20 seconds after it came.
class Loading : public engine::Blocker, public engine::ShowsText {
public:
    static void Show(LoadingStyle style = LoadingStyle::clear);  ///< all but `clear` hide the scene behind a picture
    static void Show(std::string_view message);
    static void SetMessage(std::string_view message);
    static void Hide();

    void draw(engine::Painter& p) override;
    bool onBack() override { return true; }
    std::string shownText() const override { return seen() > 0 ? message : std::string(); }
    engine::Rect shownBox() const override;

private:
    static Loading* shown();
    float seen() const;  ///< 0 to 1

    std::string message;
    const look::Palette* picture = nullptr;
    double since = 0;
};

}  // namespace Tovani

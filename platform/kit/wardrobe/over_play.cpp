/*
 * Shows the wardrobe's row in place of the game by switching the shell's canvas and overlay off,
 * and back on when the row is left.
 */
#include "platform/kit/wardrobe/over_play.h"

namespace Tovani::Game {

namespace {

class RowOverPlay : public engine::Behaviour {
public:
    explicit RowOverPlay(Shell& shell) : shell(shell) { showPlay(false); }
    bool onBack() override {
        // Play comes back first, while this object still exists.
        showPlay(true);
        object().destroy();
        return true;
    }

private:
    void showPlay(bool on) {
        shell.canvas().setActive(on);
        shell.over().setActive(on);
    }
    Shell& shell;
};

}  // namespace

engine::Object& openWardrobeRow(Shell& shell, Wardrobe wardrobe, WardrobeLook look) {
    const float y = look::Hud::topInset() + 80;
    // Copied before `look` is moved away, as the label below needs it.
    const std::string title = look.title;
    engine::Object& row = addWardrobeRow(shell.palette, std::move(wardrobe), std::move(look));
    look::iconButton(row, {104, y}, "ui/left", [&cover = row.add<RowOverPlay>(shell)] { cover.onBack(); });
    look::label(row, {540, y - 4}, title, look::round(84, shell.palette.text()), 520);
    return row;
}

}  // namespace Tovani::Game

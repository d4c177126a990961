/*
 * Shows a line of help on a card if the stored flag says that it has not been shown before.
 */
#include "platform/kit/help_once.h"

#include "engine/data/settings.h"
#include "platform/look/motion.h"

namespace Tovani::Game {

using namespace engine;

void showHelpTextOnce(Object& parent, Vec2 centreFromTopLeft, std::string text) {
    if (settings().getInt("helpTxt") != 0) return;
    // Stored before the card appears, so an app that is ended meanwhile does not show it again.
    settings().setInt("helpTxt", 1);
    settings().save();
    const TextStyle style = look::body();
    Object& help = look::place(parent, centreFromTopLeft.x, centreFromTopLeft.y, {measureText(text, style).x + 96, 104},
                               "HelpText");
    help.with<look::Card>(52, look::paper).add<Label>(std::move(text), style);
    look::pop(help);
    // The fade ends at 3.7 + 0.3 = 4 seconds, just when the card is destroyed.
    help.fadeTo(0, 0.3f).delay(3.7f);
    help.destroy(4);
}

}  // namespace Tovani::Game

/*
 * Lays out a game's help steps as numbered cards on a panel, which its button and the back key
 * both close.
 */
#include "platform/gameframework/panels/help_panel.h"

namespace Tovani::Game {

look::Panel& showHelp(engine::Object& canvas, const GameSpec& game) {
    const look::Palette& palette = look::palette(game.palette);
    auto& panel = look::Panel::onto(canvas, palette);
    panel.medal(game.friendIcon).title("怎么玩");
    look::TextStyle style = look::body(look::bodySize, look::ink, look::Align::Left);
    style.width = 620;
    int number = 0;
    for (const Name step : game.help) {
        std::string text(step);
        constexpr std::string_view comma = "，";
        const auto pause = text.rfind(comma);
        // A step too wide for one line breaks after its last comma. The comma takes several bytes
        // in UTF-8, so its whole size is added to keep the character intact.
        if (pause != text.npos && engine::measureText(text, look::body()).x > style.width)
            text.insert(pause + comma.size(), "\n");
        // Measured after the break is inserted, so a card grows with its lines from a least height
        // of 136.
        const float height = std::max(136.0f, engine::measureText(text, style).y + 56);
        engine::Object& row = panel.space(height, 20).with<look::Card>(44.0f);
        look::place(row, 72, height / 2, {76, 76})
            .with<look::Card>(38.0f, palette.main)
            .add<engine::Label>(std::to_string(++number), look::round(look::rowTitleSize, palette.onMain));
        look::place(row, 136 + style.width / 2, height / 2, {style.width, height}).add<engine::Label>(text, style);
    }
    const auto close = [&panel] { panel.close(); };
    return panel.go("ui/check", "知道了", close).onBackKey(close).open();
}

}  // namespace Tovani::Game

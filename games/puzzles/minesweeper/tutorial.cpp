/*
 * Shows the tutorial panel with a small example board, unless the stored state says to hide it.
 * The state is kept as Base64 text in the settings and saved at once on each change.
 */
#include "games/puzzles/minesweeper/tutorial.h"

#include "engine/data/encoding.h"
#include "engine/data/settings.h"
#include "games/puzzles/minesweeper/lawn.h"

namespace Tovani::Game::MineSweeper {

using namespace engine;

namespace {

constexpr const char* tutorialKey = "tutorialState";

void storeTutorialState(std::string_view state) {
    settings().setText(tutorialKey, toBase64(state));
    settings().save();
}

void drawExample(Painter& p, const look::Palette& c) {
    // The top row comes first here but has the highest y, hence 2 - cell.y: cell (3, 2) reads the
    // F.
    constexpr std::string_view rows[]{"112F#", "1H22#", "1111#"};
    // Five by three cells of 124 make 620 × 372, which leaves a margin of 15 all round.
    drawTurf(p, Rect::centred({}, {650, 402}));
    for (const Index cell : CellGrid<char>(5, 3).cells()) {
        const char what = rows[2 - cell.y][cell.x];
        p.push(Vec2(float(cell.x - 2), float(cell.y - 1)) * 124, 0, {1.24f, 1.24f});
        if (what == '#' || what == 'F') drawLeaves(p, cell, c);
        else drawGrass(p, cell);
        if (what == 'F') drawFlag(p, c);
        else if (what == 'H') p.picture("hedgehog", {}, 88);
        else if (what != '#') drawCount(p, what - '0');
        p.pop();
    }
}

}  // namespace

void TutorialShow(Shell& shell) {
    // A missing or unreadable state isn't equal to hide, so the panel opens.
    if (fromBase64(settings().getText(tutorialKey)) == "hide") return;
    storeTutorialState("show");
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    panel.medal("hedgehog").title("别吵醒刺猬");
    // The palette is held by reference and must outlive the panel.
    panel.space(420).add<look::Drawing>([&c = shell.palette](Painter& p, Rect) { drawExample(p, c); });
    const auto close = [&panel] { panel.close(); };
    // The wish is stored before the panel closes. The other button and the back key just close it,
    // so the tutorial returns next time.
    const auto DontShow = [close] {
        storeTutorialState("hide");
        close();
    };
    panel.text("数字是周围八格里刺猬的数量\n插旗做记号，翻完空地就赢了\n两指缩放，拖动查看");
    panel.go("ui/check", "知道了", close).small({{"ui/eye-close", "不再显示", DontShow}}).onBackKey(close).open();
}

}  // namespace Tovani::Game::MineSweeper

#include "games/agile/fp/cabinet.h"
#include "games/agile/fp/panels.h"
#include "games/agile/fp/study.h"

namespace Tovani::Game::Agile::FP {

static const GamePlay game{"FP",
                           "clockwork",
                           {{"FifteenPuzzleMain",
                             [](Shell& shell) {
                                 shell.paintWorld(drawStudy);
                                 auto& cabinet = shell.field().child("Cabinet").add<Cabinet>(shell);
                                 shell.panelDelay = 1.9f;
                                 shell.onRun = [&cabinet] { cabinet.startRun(); };
                                 shell.ways = {{"ui/trophy", "排行榜", [&shell] { showTopScores(shell); }},
                                               {"ui/settings", "选项", [&shell] { showOptions(shell); }}};
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::FP

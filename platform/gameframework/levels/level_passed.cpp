#include "platform/gameframework/levels/level_passed.h"

#include "engine/sound/sound.h"
#include "platform/gameframework/levels/stars.h"

namespace Tovani::Game {

namespace {

void openPanel(Shell& shell, const PassedLevel& passed) {
    look::Panel& panel = look::Panel::onto(shell.canvas(), shell.palette);
    if (passed.stars >= 0) panel.space(250).add<LandingStars>(passed.stars, passed.starTimes);
    panel.title("过关啦！");
    if (!passed.level.empty()) panel.text(passed.level, look::round(look::sectionSize, look::ink2));
    if (!passed.facts.empty()) panel.chips(passed.facts);
    panel.go("ui/play", "下一关", passed.next);
    std::vector<look::Panel::Choice> others{{"ui/home", "主页", [&shell] { shell.goHome(); }},
                                            {"ui/replay", "重玩", [&shell] { shell.replay(); }}};
    others.insert(others.end(), shell.ways.begin(), shell.ways.end());
    panel.small(std::move(others)).onBackKey([&shell] { shell.goHome(); }).open();
    panel.veil().child("Confetti").add<look::Bursts>(shell.palette).confetti();
    engine::sounds().play("pass");
}

}  // namespace

void passLevel(Shell& shell, PassedLevel passed) {
    shell.panelDelay = passed.celebration;
    shell.showEnd = [&shell, passed = std::move(passed)] { openPanel(shell, passed); };
    shell.endRun();
}

}  // namespace Tovani::Game

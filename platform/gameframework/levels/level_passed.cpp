#include "platform/gameframework/levels/level_passed.h"

#include "platform/gameframework/levels/stars.h"
#include "platform/look/bursts.h"

namespace Tovani::Game {

look::Panel& showPassedLevel(engine::Object& canvas, const look::Palette& palette, PassedLevel passed) {
    look::Panel& panel = look::Panel::onto(canvas, palette);
    if (passed.stars >= 0) panel.space(250).add<LandingStars>(passed.stars, passed.starTimes);
    panel.title("过关啦！");
    if (!passed.level.empty()) panel.text(passed.level, look::round(look::sectionSize, look::ink2));
    if (!passed.facts.empty()) panel.chips(passed.facts);
    panel.go("ui/play", "下一关", passed.next);
    std::vector<look::Panel::Choice> others;
    if (passed.replay) others.push_back({"ui/replay", "重玩", passed.replay});
    if (passed.list) others.push_back({"ui/grid", "关卡", passed.list});
    if (passed.home) others.push_back({"ui/home", "主页", passed.home});
    panel.small(std::move(others)).open();
    panel.veil().child("Confetti").add<look::Bursts>(palette).confetti();
    return panel;
}

}  // namespace Tovani::Game

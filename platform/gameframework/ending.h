#pragma once
#include <optional>

#include "platform/look/panel.h"

namespace Tovani::Game {

enum class Outcome : uint8_t {
    over,    ///< the run has a result: it is counted, may be a new best, and is reported
    passed,  ///< the same for a level that was won
    lost,    ///< no result: it counts as a play, raises no best and sends nothing
};

/// How a run ended, and what its panel says. The result itself stands in the record by then.
struct Ending {
    Outcome outcome = Outcome::over;
    std::string title;                        ///< in place of "游戏结束", "过关啦！"
    std::string reason;                       ///< why it was lost: "撞到刺球了"
    std::string figure;                       ///< in place of the record's value: "第 12 关"
    bool tellsBest = false;                   ///< the title names the best, so the panel doesn't again
    int stars = -1;                           ///< of a passed level; below 0: the game gives none
    float starTimes[3] = {0.3f, 0.4f, 0.5f};  ///< seconds until each one lands
    std::vector<look::Panel::Fact> facts;
    std::vector<look::Panel::Choice> buttons;  ///< a revive, a shop
    std::function<void(look::Panel&)> more;    ///< rows of the game's own, made when the bests have been raised
    std::function<void()> next;                ///< the yellow button of a passed level; else it replays
    std::string nextText = "下一关";
    std::function<void()> replay;   ///< in place of the shell's
    std::optional<float> delay;     ///< seconds that the play takes to come to rest; else the row's `panelDelay`
    bool chest = true;              ///< false: what its report earns opens none
    bool counts = true;             ///< false: a step of a longer run, which neither record nor server hear of
    bool fanfare = true;            ///< of a passed level; false: the game has just sounded one of its own
    std::string fruit, fruitValue;  ///< of a mode with a fruit of its own: its id, and the field that decides
};

}  // namespace Tovani::Game

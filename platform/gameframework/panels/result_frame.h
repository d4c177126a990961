#pragma once
#include "platform/look/panel.h"

namespace Tovani::Game {

/// What stands around a result's panel: the buttons at the foot of the screen, where the thumb finds them after every
/// run, and the places of chest and pass banner.
class ResultFrame : public engine::Behaviour {
public:
    struct Ways {
        look::Panel::Choice on;  ///< the yellow button
        std::function<void()> home, tree;
    };
    /// Opens the panel: at the top with room for the chest under it, or else in the middle.
    /// With a `costly` button its guard is the patient one.
    static ResultFrame& open(look::Panel& panel, Ways ways, bool chest, bool costly);

    ResultFrame(look::Panel& panel, Ways ways) : panel(panel), ways(std::move(ways)) {}
    void update() override;
    void leadToTree();  ///< a fruit has ripened: the yellow button goes there, and its former way stands beside it

private:
    look::Panel& panel;
    Ways ways;
    bool shown = false;
    engine::Ref<engine::Object> yellow;
};

}  // namespace Tovani::Game

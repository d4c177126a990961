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
    static ResultFrame& open(look::Panel& panel, Ways ways, bool chest);

    explicit ResultFrame(Ways ways) : ways(std::move(ways)) {}
    void leadToTree();  ///< a fruit has ripened: the yellow button goes there, and its former way stands beside it

private:
    Ways ways;
    engine::Ref<engine::Object> yellow;
};

}  // namespace Tovani::Game

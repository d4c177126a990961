#pragma once
#include "engine/ui/page_view.h"

namespace Tovani {

/// Three advertising cards side by side, with their dots below.
class TopAdPageView : public engine::Behaviour {
public:
    static constexpr float height = 356;
    void awake() override;
    /// Turns a page every five seconds from now on. The hub leaves the turning to the player.
    void advanceByItself();

private:
    engine::PageView* listView = nullptr;
};

}  // namespace Tovani

#pragma once
#include <functional>

#include "platform/look/pieces.h"

namespace look {

/// Five stars in its object's box; they can be set when `onStarClicked` is.
class StarRow : public engine::Behaviour {
public:
    int count = 0;
    std::function<void(int index)> onStarClicked;
    void start() override;
    void draw(Painter& p) override;
};

}  // namespace look

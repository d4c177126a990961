#pragma once
#include <functional>

#include "engine/draw/painter.h"
#include "engine/scene/object.h"

namespace look {

/// Any drawing in its object's box, for what is too small to deserve a class.
class Drawing : public engine::Behaviour {
public:
    explicit Drawing(std::function<void(engine::Painter&, engine::Rect)> drawn) : drawn(std::move(drawn)) {}
    std::function<void(engine::Painter&, engine::Rect)> drawn;
    void draw(engine::Painter& p) override { drawn(p, object().rect()); }
};

}  // namespace look

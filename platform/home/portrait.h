#pragma once
#include <optional>
#include <string>

#include "engine/scene/behaviour.h"

namespace Tovani {

/// A player's picture in a white ring.
class Portrait : public engine::Behaviour {
public:
    Portrait() = default;  ///< of the one who is signed in
    explicit Portrait(const std::string& avatar) : avatar(avatar) {}
    void draw(engine::Painter& p) override;

private:
    std::optional<std::string> avatar;
};

}  // namespace Tovani

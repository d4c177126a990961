#pragma once
#include "platform/look/friend.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Agile::SH {

/// The friend's head on a body that stands on its object.
class Koala : public engine::Behaviour {
public:
    enum class Pose : uint8_t { Standing, Holding, Walking, Falling } pose = Pose::Standing;

    Koala(std::string_view face, const look::Palette& palette) : face(face), palette(palette) {}
    void hop() { head->hop(); }
    void droop() { head->droop(); }

    void awake() override;
    void draw(engine::Painter& p) override;

private:
    std::string face;
    const look::Palette& palette;
    engine::Ref<look::Friend> head;
};

}  // namespace Tovani::Game::Agile::SH

#pragma once

#include "engine/draw/painter.h"
#include "engine/scene/object.h"

namespace Tovani {

/// The watering can or a bag of fertiliser on its way to the crop and back. It sets out at once, and tips only when
/// the server has agreed.
class Pourer : public engine::Behaviour {
public:
    struct Manner {
        float tilt, tipping, returning;  ///< degrees, seconds, seconds
        engine::Vec2 mouth;              ///< from its middle, upright
        engine::Color light, dark;       ///< of what falls
        const char *sound, *busy;
    };
    static constexpr Manner can{45,      0.2f,           0.5f, {-104, 46}, engine::rgb(0xDDF4FF), engine::rgb(0x4FB0F7),
                                "water", "正在浇水中..."};
    static constexpr Manner bag{
        145, 1, 1, {0, 80}, engine::rgb(0xFFF3C9), engine::rgb(0xF2A53A), "slide", "正在施肥中..."};

    explicit Pourer(const Manner& manner) : manner(manner) {}
    std::function<void()> onPouring, onHome;

    bool isOnWatering() const { return state != home; }
    bool awaitsPouring() const { return state == flying; }
    /// False, with a toast, while it's still under way.
    bool OnWatering(engine::Picture picture, engine::Vec2 from, engine::Vec2 over);
    void answered(bool accepted) { verdict = verdict.value_or(accepted); }

    void update() override;
    void draw(engine::Painter& p) override;

private:
    engine::Routine pour(engine::Vec2 from, engine::Vec2 over);
    struct Drop {
        engine::Vec2 at, speed;
        float size, ground;
        float splashed = 0;
    };
    const Manner& manner;
    enum { home, flying, pouring, leaving } state = home;
    std::optional<bool> verdict;
    engine::Ref<engine::Object> vessel;
    std::vector<Drop> drops;
};

}  // namespace Tovani

#pragma once
#include <vector>

#include "engine/scene/object.h"
#include "engine/scene/surface.h"

namespace engine {

/// What interface elements stand on.
class Canvas : public Surface {
public:
    /// In front of all cameras, as large as the screen; higher orders are nearer to the player.
    static Object& onto(int order = 0, std::string_view name = "Canvas");
    /// A board in the world, with 100 units to each of the world's.
    static Object& inWorld(Object& parent, Vec2 size, std::string_view name = "Canvas");

    void awake() override;
    void update() override;
    void onEnable() override;
    void onDisable() override;

    /// Those in use, the farthest first: in the world, then on the screen, as they are drawn.
    static std::vector<Canvas*> all();

private:
    void fitScreen();
};

}  // namespace engine

#pragma once
#include "engine/ui/page_view.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::MS {

/// The paged map: ten levels a page, along a trail.
class MapLevel : public GameScene {
public:
    void awake() override;
    void update() override;

private:
    void addLevel(engine::Object& page, int level);

    engine::PageView* pages = nullptr;
    engine::Object *left = nullptr, *right = nullptr;
};

}  // namespace Tovani::Game::Brain::MS

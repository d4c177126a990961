#pragma once
#include "engine/draw/painter.h"
#include "games/agile/fn/course.h"

namespace Tovani::Game::Agile::FN {

struct NinjaPose {
    const char* face = "raccoon";
    bool ringedTail = true;
    float stride = 0;  ///< radians of the legs' round
    float slash = 1;   ///< 0 to 1 while the blade swings
};
void drawNinja(engine::Painter& p, const NinjaPose& pose);  ///< his feet at (0, 0)
void drawObstacle(engine::Painter& p, const FNObstacleController& obstacle, float time, bool inReach,
                  float attack);  ///< `attack`: 0 to 1 while it strikes
void drawCoin(engine::Painter& p, const FNCoinController& coin, float time);

}  // namespace Tovani::Game::Agile::FN

#pragma once
#include <functional>

/// Where the running game was started: the back key leads there.
namespace Tovani::WayBack {

/// Called when a game is started from a list that lies over its scene: who comes back finds it open.
void over(std::function<void()> openList);
void go();

}  // namespace Tovani::WayBack

#pragma once
#include <functional>

#include "engine/web/web_engine.h"

namespace engine::web {

/// Runs the task on the web engine's thread, which the first one starts. It gets none where there is no web engine.
void onWebThread(std::function<void(Engine*)> task);

}  // namespace engine::web

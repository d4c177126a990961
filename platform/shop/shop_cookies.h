#pragma once
#include <vector>

#include "engine/web/web_engine.h"

namespace Tovani {

/// Who is signed in and on what device, for the shop's pages alone.
std::vector<engine::web::Cookie> shopCookies();

}  // namespace Tovani

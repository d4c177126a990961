#pragma once
#include "engine/core/log.h"

/// For developers: the log tells that the menu has been reached.
namespace Tovani::Game::Racing::PB::EventReporting {

inline void InitializeReporting() { engine::logInfo("reporting enabled"); }
inline void ReportLogin() { engine::logInfo("login reported"); }

}  // namespace Tovani::Game::Racing::PB::EventReporting

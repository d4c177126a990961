#pragma once
#include "app/shot/script.h"

namespace app {

/// Plays the script; the process's exit code.
int play(const Script& script);

}  // namespace app

#include "app/bench/bench.h"

namespace app {

int bench() { return 0; }

}  // namespace app

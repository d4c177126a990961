#pragma once

namespace Tovani::Util {

bool CheckNet();  ///< the servers may be within reach

}  // namespace Tovani::Util

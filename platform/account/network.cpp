/*
 * With a local server address only the offline switch counts, not the phone's connection.
 */
#include "platform/account/network.h"

#include "engine/net/http.h"
#include "platform/account/endpoints.h"

namespace Tovani::Util {

bool CheckNet() { return localServerAddress().empty() ? engine::http().connected() : !engine::http().offline; }

}  // namespace Tovani::Util

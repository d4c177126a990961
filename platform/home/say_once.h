#pragma once
#include "platform/account/request.h"

namespace Tovani {

/// Sends the player's words into a conversation. After a lost answer the conversation tells whether they stand there,
/// at once or before they are sent again; then it's as if the server had accepted them. `before` is how often the
/// player had said the same there.
void sayOnce(const std::string& relationHash, const std::string& words, int before, const ServerCall& call,
             const engine::Json& record, const OnAnswer& done);

}  // namespace Tovani

#pragma once

#include <map>

#include "server/core/call.h"

namespace server {

// What the app must have signed: each field's name and value, written as the app writes them.
std::map<std::string, std::string> signedFields(const Tovani::Game::Signature& signs, const Json& body);

}  // namespace server

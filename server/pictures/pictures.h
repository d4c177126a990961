#pragma once

#include "server/http/message.h"

namespace server {

// A PNG for any path: the picture of that name from our own pack, or a parcel.
// Folders, endings and the size suffixes of a picture host don't matter.
Response picture(std::string_view path);

}  // namespace server

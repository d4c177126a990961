#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"

namespace Tovani {

/// A picture from the network in its object's box; `meanwhile` stands in until it has come.
void addWebPicture(engine::Object& object, std::string address, const char* meanwhile, int pixels = 0);
/// What asks the picture host for this size.
std::string pictureSuffix(int pixels);

/// A picture of the picture servers; `meanwhile` until it has come.
void drawWebPicture(engine::Painter& p, engine::Rect box, const std::string& address, const char* suffix,
                    engine::Picture meanwhile);
}  // namespace Tovani

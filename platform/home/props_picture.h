/*
 * Declares the one lookup from a player's thing to its picture.
 */
#pragma once
#include "engine/draw/painter.h"
#include "platform/account/props.h"

namespace Tovani {

engine::Picture propsPicture(const BasePropsData& props);

}  // namespace Tovani

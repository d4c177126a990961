#pragma once
#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/ref.h"
#include "engine/scene/object.h"

namespace engine {

struct VisibleText {
    std::string text;  ///< without tags
    Rect box;          ///< on the virtual screen
    Ref<Object> object;
};

/// What a player can read and reach now, from the back to the front: without what is hidden, faded out, outside the
/// screen or its list, or under a veil.
std::vector<VisibleText> visibleTexts();

/// Where to tap for a text: the first that is equal, else the first that contains it.
const VisibleText* findText(const std::vector<VisibleText>& texts, std::string_view wanted);

}  // namespace engine

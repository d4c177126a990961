#pragma once
#include "platform/kit/settings_store.h"

namespace Tovani::Game {

/// A hint that is given once.
struct Guide {
    std::string type;
    bool isDone() const { return CSettingsStore::getBool(key(), false); }
    void done() const { CSettingsStore::setBool(key(), true); }
    std::string key() const { return "is_guide_" + type + "_done"; }
};

}  // namespace Tovani::Game

#pragma once
#include <string>

namespace Tovani::Game {

/// Six texts from a file on a host that is none of ours, copied into the settings. Nothing is asked unless
/// the setting OUTSIDE_SETTINGS of the build names the file, and the host can write no other key.
struct SettingsFetch {
    static void init();
    static void take(const std::string& json);
};

}  // namespace Tovani::Game

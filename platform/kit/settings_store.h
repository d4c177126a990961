#pragma once

#include <string>
#include <string_view>

namespace Tovani::Game::Template {

/// Values of the template's games in the app's settings, enciphered, so that coins and levels can't be edited.
/// What doesn't decipher was written by somebody else and reads as the default.
struct CSettingsStore {
    static int getInt(std::string_view key, int otherwise = 0);
    static void setInt(std::string_view key, int value);
    static bool getBool(std::string_view key, bool otherwise);
    static void setBool(std::string_view key, bool on) { setInt(key, on); }
    static std::string getString(std::string_view key, std::string_view otherwise = {});
    static void setString(std::string_view key, std::string_view value);
};

/// Counts the entries of a scene; the new count.
int increaseNumofEnterScene(std::string_view scene);

}  // namespace Tovani::Game::Template

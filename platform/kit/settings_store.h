#pragma once

#include <charconv>
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/concat.h"

namespace Tovani::Game {

/// Values in the app's settings, enciphered, so that coins and levels can't be edited. All games share its keys.
/// What doesn't decipher was written by somebody else and reads as the default.
struct CSettingsStore {
    static std::string getString(std::string_view key, std::string_view otherwise = {});
    static void setString(std::string_view key, std::string_view value);
    static int getInt(std::string_view key, int otherwise = 0) { return get(key, otherwise); }
    static void setInt(std::string_view key, int value) { set(key, value); }
    static bool getBool(std::string_view key, bool otherwise) { return getInt(key, otherwise) == 1; }
    static void setBool(std::string_view key, bool on) { setInt(key, on); }

    /// Any kind of number. Doubles alone are stored as plain text.
    template <class T>
    static T get(std::string_view key, T otherwise) {
        const std::string text = std::is_same_v<T, double> ? getPlain(key) : getString(key);
        T value{};
        const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), value);
        return fault == std::errc() && end == text.data() + text.size() ? value : otherwise;
    }
    template <class T>
    static void set(std::string_view key, T value) {
        (std::is_same_v<T, double> ? setPlain : setString)(key, engine::concat(value));
    }

    static bool hasKey(std::string_view key);
    static void deleteKey(std::string_view key);
    static void save();

private:
    static std::string getPlain(std::string_view key);
    static void setPlain(std::string_view key, std::string_view value);
};

/// One number of that store: `StoredValue<int> hint{"hint", 5}`.
template <class T>
struct StoredValue {
    std::string key;
    T defaultValue{};
    std::function<void()> onValueChanged = {};  ///< after changeValue()

    T getValue() const { return CSettingsStore::get(key, defaultValue); }
    void setValue(T value) const { CSettingsStore::set(key, value); }
    void raiseTo(T value) const { setValue(std::max(value, getValue())); }
    void changeValue(T delta) const {
        setValue(getValue() + delta);
        if (onValueChanged) onValueChanged();
    }
};

}  // namespace Tovani::Game

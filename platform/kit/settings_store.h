#pragma once

#include <cstring>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/capped_sum.h"
#include "engine/core/concat.h"
#include "engine/data/encoding.h"
#include "engine/data/hash.h"
#include "engine/data/parse_number.h"

namespace Tovani::Game {

/// Values in the app's settings, enciphered, so that coins and levels can't be edited. All games share its keys.
/// What doesn't decipher was written by somebody else and reads as the default.
struct CSettingsStore {
    static std::string getString(std::string_view key, std::string_view otherwise = {});
    static void setString(std::string_view key, std::string_view value);
    static int getInt(std::string_view key, int otherwise = 0);
    static void setInt(std::string_view key, int value);
    static bool getBool(std::string_view key, bool otherwise) { return getInt(key, otherwise) == 1; }
    static void setBool(std::string_view key, bool on) { setInt(key, on); }

    /// Any kind of number. Doubles alone are stored as plain text.
    template <class T>
    static T get(std::string_view key, T otherwise) {
        if constexpr (std::is_same_v<T, int>) return getInt(key, otherwise);
        else
            return engine::parseNumber<T>(std::is_same_v<T, double> ? getPlain(key) : getString(key))
                .value_or(otherwise);
    }
    template <class T>
    static void set(std::string_view key, T value) {
        if constexpr (std::is_same_v<T, int>) setInt(key, value);
        else (std::is_same_v<T, double> ? setPlain : setString)(key, engine::concat(value));
    }

    /// Lists of plain values: numbers, vectors, rotations, colours.
    template <class T>
        requires std::is_trivially_copyable_v<T>
    static void setArray(std::string_view key, const std::vector<T>& values) {
        std::string bytes;
        for (const T value : values) bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));
        setString(key, engine::toBase64(bytes));
    }
    template <class T>
        requires std::is_trivially_copyable_v<T>
    static std::vector<T> getArray(std::string_view key) {
        const std::string bytes = engine::fromBase64(getString(key)).value_or("");
        std::vector<T> values;
        if (bytes.size() % sizeof(T) != 0) return values;
        for (std::size_t at = 0; at < bytes.size(); at += sizeof(T)) {
            T value;
            std::memcpy(&value, bytes.data() + at, sizeof(T));
            values.push_back(value);
        }
        return values;
    }

    static bool hasKey(std::string_view key);
    static void deleteKey(std::string_view key);
    static void deleteAll();  ///< the whole of the app's settings, whoever wrote them
    static void save();

    /// How values are written. Each reads back only the way it was written: who changes this sets it back afterwards.
    struct Mode {
        bool useRijndael = true;
        bool useXor = false;      ///< scrambles values with an operand of their key
        bool useHashKey = false;  ///< hides the keys too
        std::string salt = {};    ///< a number; none: the build's SETTINGS_SALT
    };
    static Mode mode;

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
        if constexpr (std::is_same_v<T, int>) setValue(engine::cappedSum(getValue(), delta));
        else setValue(getValue() + delta);
        if (onValueChanged) onValueChanged();
    }
};

}  // namespace Tovani::Game

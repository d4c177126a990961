#include "platform/kit/settings_store.h"

#include <charconv>
#include <cstdlib>

#include "engine/data/hash.h"
#include "engine/data/settings.h"

namespace Tovani::Game::Template {

namespace {

const std::string& salt() {
    static const std::string salt = [] {
        const char* setting = std::getenv("ORCHARD_SETTINGS_SALT");
        return std::string(setting ? setting : "2087114653");
    }();
    return salt;
}

std::string password(std::string_view key) { return engine::md5(std::string(key) + salt()); }

std::optional<std::string> read(std::string_view key) {
    const std::string stored = engine::settings().getText(key);
    if (stored.empty()) return {};
    return engine::decipher(stored, password(key), salt());
}

}  // namespace

std::string CSettingsStore::getString(std::string_view key, std::string_view otherwise) {
    return read(key).value_or(std::string(otherwise));
}

void CSettingsStore::setString(std::string_view key, std::string_view value) {
    engine::settings().setText(key, engine::encipher(value, password(key), salt()));
}

int CSettingsStore::getInt(std::string_view key, int otherwise) {
    const std::string text = getString(key);
    int value = 0;
    const auto end = text.data() + text.size();
    return std::from_chars(text.data(), end, value).ptr == end && !text.empty() ? value : otherwise;
}

void CSettingsStore::setInt(std::string_view key, int value) { setString(key, std::to_string(value)); }

bool CSettingsStore::getBool(std::string_view key, bool otherwise) { return getInt(key, otherwise) == 1; }

int increaseNumofEnterScene(std::string_view scene) {
    const std::string key = "numof_enter_scene_" + std::string(scene);
    const int count = CSettingsStore::getInt(key) + 1;
    CSettingsStore::setInt(key, count);
    return count;
}

}  // namespace Tovani::Game::Template

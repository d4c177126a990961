#include "platform/kit/settings_store.h"

#include <cstdlib>

#include "engine/data/hash.h"
#include "engine/data/settings.h"

namespace Tovani::Game {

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

std::string CSettingsStore::getPlain(std::string_view key) { return engine::settings().getText(key); }
void CSettingsStore::setPlain(std::string_view key, std::string_view value) { engine::settings().setText(key, value); }

bool CSettingsStore::hasKey(std::string_view key) { return engine::settings().has(key); }
void CSettingsStore::deleteKey(std::string_view key) { engine::settings().remove(key); }
void CSettingsStore::save() { engine::settings().save(); }

}  // namespace Tovani::Game

/*
 * Turns strings and whole numbers into their stored form and back, in layers that `mode` switches
 * on and off. On the way in a value goes through the Scrambler, then through write(), which
 * enciphers it and picks the stored name of the key; reading undoes this in reverse. The layers
 * look at the same static mode whenever they are used, so a value has to be read under the mode
 * that wrote it. getPlain() and setPlain() pass all of this by and use the key as it stands.
 */
#include "platform/kit/settings_store.h"

#include <cstdlib>
#include <set>

#include "engine/core/log.h"
#include "engine/data/cipher.h"
#include "engine/data/encoding.h"
#include "engine/data/settings.h"
#include "engine/data/unicode.h"
#include "platform/account/build_settings.h"

namespace Tovani::Game {

namespace {

const CSettingsStore::Mode& storeMode = CSettingsStore::mode;

std::string keySalt() { return storeMode.salt.empty() ? BuildSettings::settingsSalt : storeMode.salt; }
std::string hashedKey(std::string_view key) { return storeMode.useHashKey ? engine::md5(key) : std::string(key); }
// Depends on the key as well as the salt, so a stored text moved to another key meets a different
// password there.
std::string password(std::string_view key) { return engine::md5(hashedKey(key) + keySalt()); }

/// Changes nothing while scrambling is off.
class Scrambler {
public:
    // The operand is the salt's leading number plus the UTF-16 units of the stored key: with salt
    // 10, the unhashed key "ab" gives 10 + 97 + 98 = 205. It is unsigned, so that a long sum
    // wraps.
    explicit Scrambler(std::string_view key) {
        if (!storeMode.useXor) return;
        operand = static_cast<std::uint32_t>(std::atoll(keySalt().c_str()));
        for (char16_t unit : engine::toUtf16(hashedKey(key))) operand += unit;
    }
    // unmix() takes the two steps back in reverse order. With operand 3, plus() is 2: 5 becomes (5
    // + 2) ^ 3 = 4, and 4 becomes (4 ^ 3) - 2 = 5.
    int mix(int value) const { return static_cast<int>((static_cast<std::uint32_t>(value) + plus()) ^ operand); }
    int unmix(int value) const { return static_cast<int>((static_cast<std::uint32_t>(value) ^ operand) - plus()); }

    // Byte by byte and as Base64, since scrambled letters are no text any more.
    std::string mix(std::string text) const {
        if (!storeMode.useXor) return text;
        // Keeping the low byte is enough: sums carry upwards only, so the higher bits never affect
        // it and unmix() gets the same byte back.
        for (char& byte : text) byte = static_cast<char>(mix(byte));
        return engine::toBase64(text);
    }
    std::optional<std::string> unmix(const std::string& text) const {
        if (!storeMode.useXor) return text;
        std::optional<std::string> bytes = engine::fromBase64(text);
        if (bytes)
            for (char& byte : *bytes) byte = static_cast<char>(unmix(byte));
        return bytes;
    }

private:
    // The shift binds tighter than the `&`: this keeps the bits of the operand whose lower
    // neighbour is set too, as 3 & 6 = 2.
    std::uint32_t plus() const { return operand & operand << 1; }
    std::uint32_t operand = 0;
};

std::optional<std::string> read(std::string_view key) {
    // A key that was never written leaves here, before the warning; an empty stored text counts as
    // one that can't be deciphered.
    if (!CSettingsStore::hasKey(key)) return {};
    const std::string stored = engine::settings().getText(hashedKey(key));
    if (!storeMode.useRijndael) return stored;
    auto text = stored.empty() ? std::nullopt : engine::decipher(stored, password(key), BuildSettings::settingsSalt);
    static std::set<std::string> told;  // some values are read in every frame
    if (!text && told.emplace(key).second) engine::logWarning("the setting ", key, " can't be deciphered");
    return text;
}

void write(std::string_view key, const std::string& text) {
    engine::settings().setText(hashedKey(key), storeMode.useRijndael
                                                   ? engine::encipher(text, password(key), BuildSettings::settingsSalt)
                                                   : text);
}

}  // namespace

CSettingsStore::Mode CSettingsStore::mode;

std::string CSettingsStore::getString(std::string_view key, std::string_view otherwise) {
    const std::optional<std::string> text = read(key);
    // The default stands in for a missing key, a failed deciphering and broken Base64 alike.
    return (text ? Scrambler(key).unmix(*text) : text).value_or(std::string(otherwise));
}

void CSettingsStore::setString(std::string_view key, std::string_view value) {
    write(key, Scrambler(key).mix(std::string(value)));
}

int CSettingsStore::getInt(std::string_view key, int otherwise) {
    const Scrambler scrambler(key);
    // The default is mixed first because the line below unmixes whatever it gets, stored or not.
    const int fallback = scrambler.mix(otherwise);
    return scrambler.unmix(mode.useRijndael ? engine::parseNumber<int>(read(key).value_or("")).value_or(fallback)
                                            : engine::settings().getInt(hashedKey(key), fallback));
}

void CSettingsStore::setInt(std::string_view key, int value) {
    // Numbers are mixed whole and without Base64, unlike strings, so with scrambling on a value
    // must be read by the getter that matches its setter.
    const int mixed = Scrambler(key).mix(value);
    if (mode.useRijndael) write(key, engine::concat(mixed));
    else engine::settings().setInt(hashedKey(key), mixed);
}

std::string CSettingsStore::getPlain(std::string_view key) { return engine::settings().getText(key); }
void CSettingsStore::setPlain(std::string_view key, std::string_view value) { engine::settings().setText(key, value); }

// Asks for the name that the present useHashKey gives; a value stored under the other form of its
// key isn't found.
bool CSettingsStore::hasKey(std::string_view key) { return engine::settings().has(hashedKey(key)); }
void CSettingsStore::deleteKey(std::string_view key) { engine::settings().remove(hashedKey(key)); }
void CSettingsStore::deleteAll() { engine::settings().removeAll(); }
void CSettingsStore::save() { engine::settings().save(); }

}  // namespace Tovani::Game

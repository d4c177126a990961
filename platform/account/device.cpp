/*
 * Describes the machine for requests: a lasting id, the host name, the system with its hardware,
 * and a fixed type. The id is drawn once and then read from the settings.
 */
#include "platform/account/device.h"

#include <sys/utsname.h>

#include "engine/data/hash.h"
#include "engine/data/settings.h"
#include "engine/data/unicode.h"

namespace Tovani {
namespace {

constexpr std::size_t longestText = 30;
constexpr int systemLevel = 0;  // of Android; there is none here

// Stored as soon as it's drawn; otherwise each start would look like a new device.
std::string installationId() {
    constexpr auto key = "DeviceId";
    std::string id = engine::settings().getText(key);
    if (id.empty()) {
        id = engine::randomHex(32);
        engine::settings().setText(key, id);
    }
    return id;
}

}  // namespace

DeviceBase::DeviceBase() : id(installationId()), type("Desktop") {
    utsname system{};
    // On failure `name` and `model` stay empty; `id` and `type` are already set.
    if (uname(&system) != 0) return;
    name = system.nodename;
    model = engine::concat(system.sysname, " ", system.machine);
}

std::string wholeDeviceText() {
    const DeviceBase device;
    return engine::concat(device.model, "-", device.name, "-", systemLevel);
}

// Cuts by UTF-16 units, not bytes, so a Chinese character of three bytes counts as one. The end of
// the text goes first.
std::string deviceText() { return engine::toUtf8(engine::toUtf16(wholeDeviceText()).substr(0, longestText)); }

}  // namespace Tovani

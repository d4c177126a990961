
#include "platform/hub/update/app_version.h"

#include <charconv>

#include "engine/scene/scenes.h"
#include "platform/account/cached_record.h"
#include "platform/hub/update/app_version_controller.h"

namespace Tovani {

namespace {

CachedRecord<AppVersion> versions("AppVersion", {.prepare = [](AppVersion& version, const AppVersion*) {
                                      version.update_time = engine::DateTime::now();
                                      version.dropContacts();
                                  }});

/// Without the zeros at the end; none when it can't be read.
std::vector<unsigned> numbersOf(std::string_view version) {
    std::vector<unsigned> numbers;
    for (const char *at = version.data(), *end = at + version.size();; ++at) {
        const auto read = std::from_chars(at, end, numbers.emplace_back());
        at = read.ptr;
        if (read.ec != std::errc() || (at != end && *at != '.')) return {};
        if (at == end) break;
    }
    while (!numbers.empty() && numbers.back() == 0) numbers.pop_back();
    return numbers;
}

}  // namespace

bool AppVersion::isNewer(std::string_view offered, std::string_view own) { return numbersOf(offered) > numbersOf(own); }

const AppVersion* AppVersion::Data() { return versions.get(); }

void AppVersion::GetAppVersion(Callback<AppVersion> callback) {
    exchange<AppVersion>({.endpoint = Constant::AppVersion}, AppVersion(), [callback](const AppVersion* answer) {
        callback(answer && answer->error == 0 ? &versions.put(*answer) : nullptr);
    });
}

void AppVersion::CheckAppVersion() {
    static bool asking = false;
    static bool waits = false;  // the answer came when the player had left the hub
    const AppVersion* known = Data();
    if (known && std::exchange(waits, false)) return AppVersionController::Show(versions.put(AppVersion(*known)));
    if (known &&
        TimeHelper::GetDateDiffSpan(engine::DateTime::now(), known->update_time) < engine::TimeSpan::fromHours(24))
        return;
    if (std::exchange(asking, true)) return;
    GetAppVersion([](const AppVersion* answer) {
        asking = false;
        if (!answer || !isNewer(std::string(answer->last_ver), Constant::version)) return;
        waits = engine::scenes::current().name != "Shop";
        if (!waits) return AppVersionController::Show(*answer);
        versions.setAside();  // should the app end before, the next start asks again
        engine::settings().save();
    });
}

}  // namespace Tovani

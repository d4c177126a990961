/*
 * Sends a request for a JSON text, and its handler passes the body to take() only when the answer
 * is ok, so a failed request leaves the settings as they were.
 */
#include "platform/kit/settings_fetch.h"

#include "engine/data/json.h"
#include "engine/data/settings.h"
#include "engine/net/http.h"
#include "platform/account/build_settings.h"

namespace Tovani::Game {

void SettingsFetch::init() {
    const std::string address = BuildSettings::outsideSettings;
    if (address.empty()) return;
    engine::http().send({.url = address, .timeout = 10, .largestAnswer = 4096}, [](const engine::HttpAnswer& answer) {
        if (answer.ok) take(answer.body);
    });
}

void SettingsFetch::take(const std::string& json) {
    const engine::Json values = engine::Json::parse(json).value_or(nullptr);
    // A value that isn't text is skipped, and what the settings held under that key stays.
    for (const char* key : {"ba", "ia", "ra", "bi", "ii", "ri"})
        if (values[key].isText()) engine::settings().setText(key, values[key].text());
}

}  // namespace Tovani::Game

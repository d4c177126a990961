#pragma once
#include "platform/account/model_base.h"

namespace Tovani {

/// The newest version of the app, as the server names it.
struct AppVersion : ModelBase {
    engine::Text last_ver, last_ver_code, android_url, ios_url;
    int update = 0;  ///< 1 or more: it can't be put off
    engine::Text title, message;
    int sys = 0;
    engine::DateTime update_time;
    RECORD_OF(ModelBase, last_ver, last_ver_code, android_url, ios_url, update, title, message, sys, update_time)

    static const AppVersion* Data();
    static void GetAppVersion(Callback<AppVersion> callback);  ///< gets nothing but an accepted answer
    /// Asks once in 24 hours, and offers a version that is newer than this one.
    static void CheckAppVersion();

    /// Number by number: 1.10 is newer than 1.9 and older than 2.0. What isn't numbers with dots is never newer.
    static bool isNewer(std::string_view offered, std::string_view own);
};

}  // namespace Tovani

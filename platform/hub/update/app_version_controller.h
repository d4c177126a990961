#pragma once
#include "platform/hub/update/app_version.h"

/// Offers a new version, downloads it and hands it to the phone's installer.
namespace Tovani::AppVersionController {

void Show(const AppVersion& app);

}  // namespace Tovani::AppVersionController

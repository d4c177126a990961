#pragma once
#include "platform/account/model_base.h"
#include "platform/account/notices.h"

namespace Tovani {

/// Whether a call went through. If not, the player is told the server's reason, or else `failure`.
inline bool acceptedOrTold(const ModelBase* answer, std::string_view failure = "获取数据失败...") {
    if (answer && answer->error == 0) return true;
    toast(answer && !answer->reason.empty() ? std::string_view(answer->reason) : failure);
    return false;
}

}  // namespace Tovani

#pragma once
#include "engine/data/json.h"
#include "engine/data/settings.h"
#include "platform/account/notices.h"

namespace Tovani {

/// Before the record under this key is first read, which makes it anew.
inline void tellBrokenRecord(const std::string& key) {
    if (const std::string stored = engine::settings().getText(key); !stored.empty() && !engine::Json::parse(stored))
        toast(" GameUserCache get ex=存档无法读取");
}

/// After a record was written.
inline void tellFailedSave() {
    if (!engine::settings().isSaved()) toast(" GameUserCache set ex=保存失败，请检查存储空间");
}

}  // namespace Tovani

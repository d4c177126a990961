#pragma once
#include "engine/scene/stage.h"
#include "platform/account/refusal.h"
#include "platform/front/loading.h"

namespace Tovani {

/// Ends the wait behind the veil. Whether the call went through; if not, the player is told.
inline bool cameThrough(const ModelBase* answer) {
    Loading::Hide();
    return acceptedOrTold(answer, "网络出了点小状况：）");
}

/// Puts the veil up until the answer has come; nothing is called when the scene has gone meanwhile.
template <class Record>
Callback<Record> behindVeil(Callback<Record> then, LoadingStyle style = LoadingStyle::clear) {
    Loading::Show(style);
    return [scene = engine::Ref(engine::stage().find("Canvas")), then](const Record* answer) {
        if (!scene) return;
        Loading::Hide();
        then(answer);
    };
}

}  // namespace Tovani

#pragma once
#include <map>
#include <string>
#include <type_traits>

#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/account/refusal.h"
#include "platform/front/loading.h"

namespace Tovani {

/// Ends the wait behind the veil. Whether the call went through; if not, the player is told.
inline bool cameThrough(const ModelBase* answer) {
    Loading::Hide();
    return acceptedOrTold(answer, "网络出了点小状况：）");
}

/// Its type is its caller's own, and what is kept for the caller goes by it. A `std::function`'s is everybody's.
template <class Function>
concept Lambda = std::is_class_v<Function> && !requires { typename Function::result_type; };

/// Puts the veil up until the answer has come; nothing is called when the scene has gone meanwhile. The veil goes
/// before a slow answer: who has tapped again by then is answered once.
template <class Record, Lambda Then>
Callback<Record> behindVeil(Then then, LoadingStyle style = LoadingStyle::clear) {
    static int last = 0;  // each caller has its own
    Loading::Show(style);
    return [scene = engine::Ref(engine::stage().find("Canvas")), then, number = ++last](const Record* answer) {
        if (!scene || number != last) return;
        Loading::Hide();
        then(answer);
    };
}

/// For what the player mustn't pay or get twice: who taps again before a slow answer has come waits for that one.
/// `what` tells apart what is asked for, where there is a choice.
template <class Record, Lambda Ask>
void askOnce(Ask ask, Callback<Record> then, const std::string& what = {}) {
    static std::map<std::string, Callback<Record>> newest;  // each caller has its own
    const std::string key = BaseUser::GetUCode() + " " + what;
    if (std::exchange(newest[key], std::move(then))) return;
    ask([key, scene = engine::Ref(engine::stage().find("Canvas"))](const Record* answer) {
        if (!scene) BaseUser::Refresh([](const BaseUser*) {});  // `then` may say nothing elsewhere
        newest.extract(key).mapped()(answer);
    });
}

}  // namespace Tovani

#pragma once
#include "engine/scene/behaviour.h"
#include "platform/account/base_user.h"

namespace Tovani {

/// Calls `fetch` when the player, whose sign-in had expired, has signed in again over the scene.
inline void whenSignedInAgain(engine::Behaviour& scene, std::function<void()> fetch) {
    scene.every(0, 0.5f, [fetch = std::move(fetch), held = BaseUser::IsSignedIn()]() mutable {
        if (!std::exchange(held, BaseUser::IsSignedIn()) && held) fetch();
    });
}

}  // namespace Tovani

/*
 * The scene Start chooses where the app opens: the shop when the new-user count is above zero,
 * else the guide.
 */
#include "engine/scene/scenes.h"
#include "platform/account/base_user.h"
#include "platform/front/scene_loading.h"
#include "platform/hub/app_controller.h"
#include "platform/hub/reward_controller.h"

namespace Tovani {

void RewardController::OnEnter() {
    if (BaseUser::IsNewUser() > 0) return void(Sences::LoadScene("Shop"));
    // Counts this visit before the guide loads: 0 becomes 1, and with 1 the branch above leads to
    // the shop.
    BaseUser::SetIsNewUser(BaseUser::IsNewUser() + 1);
    OnGuide();
}

void RewardController::OnGuide() { Sences::LoadScene("Guide"); }

namespace {

void buildStart() {
    AppController::Show();
    RewardController::OnEnter();
}

const bool startAdded = (engine::scenes::add({"", "Start", buildStart}), true);

}  // namespace
}  // namespace Tovani

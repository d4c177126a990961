/*
 * Stamps a new record with the app's version fields and the present player's.
 */
#include "platform/account/model_base.h"

#include "platform/account/base_user.h"
#include "platform/account/endpoints.h"

namespace Tovani {

ModelBase::ModelBase() : ver(Constant::version), ch(Constant::ch), ver_code(Constant::bundleVersionCode) {
    takeAccount();
}

// Overwrites the four fields, so a record built earlier can be sent for the present player.
void ModelBase::takeAccount() {
    acode = BaseUser::GetActivation();
    mobile = BaseUser::GetMobile();
    ucode = BaseUser::GetUCode();
    uid = BaseUser::GetUID();
}

}  // namespace Tovani

#pragma once
#include "platform/account/base_user.h"
#include "platform/account/request.h"

/// What all calls to the bottles' server have in common.
namespace Tovani {

inline ServerCall bottleCall(Endpoint endpoint) {
    return {.endpoint = endpoint, .signs = {{"mobile"}, {"activationCode"}}, .timeout = 10};
}

template <class Record>
void nameSender(Record& record) {
    record.activationCode = BaseUser::GetActivation();
    record.mobile = BaseUser::GetMobile();
    record.avatar = BaseUser::GetAvatar();
}

}  // namespace Tovani

/*
 * Passes short messages to the hook if one is set, or else to the toast view.
 */
#include "platform/account/notices.h"

#include "platform/account/toast.h"

namespace Tovani {

std::function<void(std::string_view)> onToast;

void toast(std::string_view message) {
    if (onToast) onToast(message);
    else Show::View(message);
}

}  // namespace Tovani

#include "platform/account/notices.h"

namespace Tovani {

std::function<void(std::string_view)> onToast;

void toast(std::string_view message) {
    if (onToast) onToast(message);
}

}  // namespace Tovani

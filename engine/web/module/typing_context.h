#pragma once
#include <wpe/webkit.h>

#include <functional>

namespace engine::web {

/// Tells when a text field of the page takes or loses the focus, and gives it what the player types.
WebKitInputMethodContext* makeTypingContext(std::function<void(bool)> focused);
void commitText(WebKitInputMethodContext* context, const char* text);

}  // namespace engine::web

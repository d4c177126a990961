/*
 * Derives a GObject type from WebKit's input method context, so that a std::function hears of
 * focus changes and typed text reaches the page by a signal.
 */
#include "engine/web/module/typing_context.h"

namespace {

// The parent must come first: the casts between both types rely on a shared address.
struct TypingContext {
    WebKitInputMethodContext parent;
    std::function<void(bool)>* focused;
};
struct TypingContextClass {
    WebKitInputMethodContextClass parent;
};

G_DEFINE_TYPE(TypingContext, typing_context, WEBKIT_TYPE_INPUT_METHOD_CONTEXT)

void tell(WebKitInputMethodContext* context, bool on) {
    // Null until makeTypingContext has set it, as GObject zeroes a new instance.
    if (auto focused = reinterpret_cast<TypingContext*>(context)->focused) (*focused)(on);
}

void typing_context_class_init(TypingContextClass* type) {
    type->parent.notify_focus_in = [](WebKitInputMethodContext* c) { tell(c, true); };
    type->parent.notify_focus_out = [](WebKitInputMethodContext* c) { tell(c, false); };
    // Runs when the last reference goes. The function is deleted first, since the parent's
    // finalize must still follow.
    G_OBJECT_CLASS(type)->finalize = [](GObject* object) {
        delete reinterpret_cast<TypingContext*>(object)->focused;
        G_OBJECT_CLASS(typing_context_parent_class)->finalize(object);
    };
}

void typing_context_init(TypingContext*) {}

}  // namespace

namespace engine::web {

// The caller owns the reference returned.
WebKitInputMethodContext* makeTypingContext(std::function<void(bool)> focused) {
    auto context = static_cast<TypingContext*>(g_object_new(typing_context_get_type(), nullptr));
    context->focused = new std::function<void(bool)>(std::move(focused));
    return &context->parent;
}

void commitText(WebKitInputMethodContext* context, const char* text) {
    g_signal_emit_by_name(context, "committed", text);
}

}  // namespace engine::web

#pragma once
#include <wpe/webkit.h>

/// What differs between the library's two interfaces: Debian 12 has 1.1, Debian 13 has 2.0.
namespace engine::web::webkit {

/// The process that keeps what pages store, in memory as they are ephemeral, ends and begins anew beyond this.
inline WebKitMemoryPressureSettings* storageLimit() {
    WebKitMemoryPressureSettings* limit = webkit_memory_pressure_settings_new();
    webkit_memory_pressure_settings_set_memory_limit(limit, 200);  // MB
    webkit_memory_pressure_settings_set_kill_threshold(limit, 1);
    webkit_memory_pressure_settings_set_poll_interval(limit, 1);
    return limit;
}

#ifdef WEBKIT_TYPE_NETWORK_SESSION

inline void limitStorage(WebKitMemoryPressureSettings* limit) {
    webkit_network_session_set_memory_pressure_settings(limit);
}

inline WebKitWebContext* newContext(bool sandbox) {
    // It is read when the first context is made, and there is no other way to say it.
    if (!sandbox) g_setenv("WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS", "1", true);
    return webkit_web_context_new();
}

/// Nothing of a page stays on this device: the cookies carry the player's token.
inline WebKitNetworkSession* session() {
    static WebKitNetworkSession* const ephemeral = webkit_network_session_new_ephemeral();
    return ephemeral;
}

inline WebKitWebView* newView(WebKitWebContext* context, WebKitWebViewBackend* backend, const char* contentPolicy) {
    return WEBKIT_WEB_VIEW(g_object_new(WEBKIT_TYPE_WEB_VIEW, "backend", backend, "web-context", context,
                                        "network-session", session(), "default-content-security-policy", contentPolicy,
                                        nullptr));
}

/// Tells when a page begins a download.
inline gpointer downloader(WebKitWebContext*) { return session(); }

inline WebKitCookieManager* cookies(WebKitWebView*) { return webkit_network_session_get_cookie_manager(session()); }

inline WebKitWebsiteDataManager* storage(WebKitWebView*) {
    return webkit_network_session_get_website_data_manager(session());
}

/// In a world whose scripts the page's own can't reach; null: among the page's own.
inline void evaluate(WebKitWebView* view, const char* script, const char* world, GAsyncReadyCallback done, void* data) {
    webkit_web_view_evaluate_javascript(view, script, -1, world, nullptr, nullptr, done, data);
}

/// The value as JSON, for g_free; null when the script failed.
inline char* evaluated(GObject* view, GAsyncResult* done) {
    JSCValue* value = webkit_web_view_evaluate_javascript_finish(WEBKIT_WEB_VIEW(view), done, nullptr);
    char* json = value ? jsc_value_to_json(value, 0) : nullptr;
    if (value) g_object_unref(value);
    return json;
}

#else

inline void limitStorage(WebKitMemoryPressureSettings* limit) {
    webkit_website_data_manager_set_memory_pressure_settings(limit);
}

inline WebKitWebContext* newContext(bool sandbox) {
    WebKitWebContext* context = webkit_web_context_new_ephemeral();
    webkit_web_context_set_sandbox_enabled(context, sandbox);
    return context;
}

inline WebKitWebView* newView(WebKitWebContext* context, WebKitWebViewBackend* backend, const char* contentPolicy) {
    return WEBKIT_WEB_VIEW(g_object_new(WEBKIT_TYPE_WEB_VIEW, "backend", backend, "web-context", context,
                                        "default-content-security-policy", contentPolicy, nullptr));
}

inline gpointer downloader(WebKitWebContext* context) { return context; }

inline WebKitCookieManager* cookies(WebKitWebView* view) {
    return webkit_web_context_get_cookie_manager(webkit_web_view_get_context(view));
}

inline WebKitWebsiteDataManager* storage(WebKitWebView* view) {
    return webkit_web_context_get_website_data_manager(webkit_web_view_get_context(view));
}

inline void evaluate(WebKitWebView* view, const char* script, const char* world, GAsyncReadyCallback done, void* data) {
    if (world) webkit_web_view_run_javascript_in_world(view, script, world, nullptr, done, data);
    else webkit_web_view_run_javascript(view, script, nullptr, done, data);
}

inline char* evaluated(GObject* view, GAsyncResult* done) {
    WebKitJavascriptResult* result = webkit_web_view_run_javascript_finish(WEBKIT_WEB_VIEW(view), done, nullptr);
    char* json = result ? jsc_value_to_json(webkit_javascript_result_get_js_value(result), 0) : nullptr;
    if (result) webkit_javascript_result_unref(result);
    return json;
}

#endif

}  // namespace engine::web::webkit

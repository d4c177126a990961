#include "engine/web/module/wpe_page.h"

#include <wayland-server.h>
#include <wpe/wpe.h>

#include "engine/web/module/typing_context.h"
#include "engine/web/module/webkit.h"

namespace engine::web {

namespace {

/// What the view draws to. It lives as long as the view, which may still draw when its page has gone.
struct Outlet {
    std::shared_ptr<WpePage*> page;
    wpe_view_backend_exportable_fdo* exportable = nullptr;
};

uint32_t milliseconds() { return static_cast<uint32_t>(g_get_monotonic_time() / 1000); }

/// The engine keeps something of every step that a page isn't let take, until the page's process ends. So a page that
/// tries without end is ended: no other comes near this.
constexpr double refusalsAtOnce = 200, refusalsASecond = 10;

bool sameOrigin(const std::string& a, const std::string& b) {
    auto origin = [](const std::string& address) {
        auto origin = webkit_security_origin_new_for_uri(address.c_str());
        char* text = webkit_security_origin_to_string(origin);  // none for one that equals no other
        std::string name = text ? text : "";
        g_free(text);
        webkit_security_origin_unref(origin);
        return name;
    };
    return !origin(a).empty() && origin(a) == origin(b);
}

/// Such an answer would be saved, and leaves the page where it is.
bool isFile(WebKitPolicyDecision* decision) {
    auto answer = WEBKIT_RESPONSE_POLICY_DECISION(decision);
    auto headers = webkit_uri_response_get_http_headers(webkit_response_policy_decision_get_response(answer));
    char* disposition = nullptr;
    if (headers && soup_message_headers_get_content_disposition(headers, &disposition, nullptr)) {
        const bool attached = !g_ascii_strcasecmp(disposition, "attachment");
        g_free(disposition);
        if (attached) return true;
    }
    return !webkit_response_policy_decision_is_mime_type_supported(answer);
}

WebKitNavigationAction* actionOf(WebKitPolicyDecision* decision) {
    return webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
}

std::string destination(WebKitPolicyDecision* decision) {
    return webkit_uri_request_get_uri(webkit_navigation_action_get_request(actionOf(decision)));
}

}  // namespace

WpePage::WpePage(WebKitWebContext* context, Listener& listener, const std::string& scheme, int width, int height)
    : listener(listener), scheme(scheme + ":"), self(std::make_shared<WpePage*>(this)) {
    static const wpe_view_backend_exportable_fdo_client client{
        .export_shm_buffer = [](void* data, wpe_fdo_shm_exported_buffer* buffer) {
            auto& outlet = *static_cast<Outlet*>(data);
            if (*outlet.page) (*outlet.page)->exported(buffer);
            else wpe_view_backend_exportable_fdo_dispatch_release_shm_exported_buffer(outlet.exportable, buffer);
        }};
    auto outlet = new Outlet{self};
    exportable = wpe_view_backend_exportable_fdo_create(&client, outlet, static_cast<uint32_t>(width),
                                                        static_cast<uint32_t>(height));
    outlet->exportable = exportable;
    backend = wpe_view_backend_exportable_fdo_get_view_backend(exportable);
    auto destroy = [](void* data) {
        std::unique_ptr<Outlet> outlet(static_cast<Outlet*>(data));
        // The view has gone by now, and a frame that was still due would be reported to it.
        auto backend = wpe_view_backend_exportable_fdo_get_view_backend(outlet->exportable);
        wpe_view_backend_set_backend_client(backend, nullptr, nullptr);
        wpe_view_backend_exportable_fdo_destroy(outlet->exportable);
    };
    // Where a frame leads isn't told apart from where the page goes, nor who sends a message.
    const std::string frames = "frame-src 'self' blob: " + this->scheme;
    view = webkit::newView(context, webkit_web_view_backend_new(backend, destroy, outlet), frames.c_str());
    WebKitColor paper{1, 248 / 255.0, 234 / 255.0, 1};
    webkit_web_view_set_background_color(view, &paper);
    // On the way back, too, a page tells what is true now.
    webkit_settings_set_enable_page_cache(webkit_web_view_get_settings(view), false);
    typing = makeTypingContext([this](bool on) { this->listener.typing(on); });
    webkit_web_view_set_input_method_context(view, typing);
    history = PageHistory(view);
    views.insert(view);
    listen();
    show(true);
}

WpePage::~WpePage() {
    *self = nullptr;
    g_signal_handlers_disconnect_by_data(view, this);
    if (beginning) g_source_remove(beginning);
    forgetWaiting([](WebKitPolicyDecision*) { return true; });
    webkit_web_view_set_input_method_context(view, nullptr);
    g_object_unref(typing);
    views.erase(view);
    webkit_web_view_terminate_web_process(view);
    g_object_unref(view);
}

void WpePage::endProcesses() {
    for (auto view : views) webkit_web_view_terminate_web_process(view);
}

void WpePage::listen() {
    auto on = [this](const char* signal, auto handler) { g_signal_connect(view, signal, G_CALLBACK(+handler), this); };
    on("decide-policy",
       [](WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type, gpointer page) -> gboolean {
           return static_cast<WpePage*>(page)->decide(decision, type);
       });
    on("load-changed",
       [](WebKitWebView*, WebKitLoadEvent event, gpointer page) { static_cast<WpePage*>(page)->changed(event); });
    on("notify::title", [](WebKitWebView* view, GParamSpec*, gpointer page) {
        const char* title = webkit_web_view_get_title(view);
        auto self = static_cast<WpePage*>(page);
        if (title) self->inTurn([self, title = std::string(title)] { self->listener.titled(title); });
    });
    on("load-failed",
       [](WebKitWebView*, WebKitLoadEvent, const char* address, GError* error, gpointer page) -> gboolean {
           // Another load took its place, or the page sent a message: that is no failure.
           bool interrupted =
               g_error_matches(error, WEBKIT_NETWORK_ERROR, WEBKIT_NETWORK_ERROR_CANCELLED) ||
               g_error_matches(error, WEBKIT_POLICY_ERROR, WEBKIT_POLICY_ERROR_FRAME_LOAD_INTERRUPTED_BY_POLICY_CHANGE);
           if (!interrupted) static_cast<WpePage*>(page)->fail(error->message, address);
           return true;
       });
    on("web-process-terminated", [](WebKitWebView*, WebKitWebProcessTerminationReason, gpointer page) {
        auto self = static_cast<WpePage*>(page);
        self->refusals = 0;
        self->nameless = false;
        ++self->pages;
        self->history.lose();
        self->fail("the page's process has ended", self->committed);
    });
    on("script-dialog", [](WebKitWebView*, WebKitScriptDialog* dialog, gpointer page) -> gboolean {
        if (webkit_script_dialog_get_dialog_type(dialog) == WEBKIT_SCRIPT_DIALOG_ALERT)
            static_cast<WpePage*>(page)->listener.alert(webkit_script_dialog_get_message(dialog));
        return true;
    });
}

void WpePage::exported(wpe_fdo_shm_exported_buffer* buffer) {
    auto shm = wpe_fdo_shm_exported_buffer_get_shm_buffer(buffer);
    wl_shm_buffer_begin_access(shm);
    const Pixels picture{static_cast<const uint8_t*>(wl_shm_buffer_get_data(shm)), wl_shm_buffer_get_width(shm),
                         wl_shm_buffer_get_height(shm), wl_shm_buffer_get_stride(shm)};
    if (nameless) {  // a copy, as the page's process may end before it has said its name
        std::vector copy(picture.data, picture.data + ptrdiff_t(picture.stride) * picture.height);
        unseen = [=, this, copy = std::move(copy)] {
            listener.painted({copy.data(), picture.width, picture.height, picture.stride});
        };
    } else {
        listener.painted(picture);
    }
    wl_shm_buffer_end_access(shm);
    wpe_view_backend_exportable_fdo_dispatch_release_shm_exported_buffer(exportable, buffer);
}

void WpePage::next() { wpe_view_backend_exportable_fdo_dispatch_frame_complete(exportable); }

/// The engine doesn't say which frame an answer is for: the page's own is the one that the view is on its way to. Its
/// address is the view's already when the app opened it, and the last one decided on when the page moved by itself.
bool WpePage::decideOnAnswer(WebKitPolicyDecision* decision) {
    auto response = webkit_response_policy_decision_get_response(WEBKIT_RESPONSE_POLICY_DECISION(decision));
    const std::string address = webkit_uri_response_get_uri(response);
    const bool forPage =
        leaving && (isSamePage(address, webkit_web_view_get_uri(view)) || isSamePage(address, allowed));
    const bool foreign = !sameOrigin(address, committed), failed = webkit_uri_response_get_status_code(response) >= 500;
    if (failed || (foreign && (!forPage || isFile(decision)))) {
        webkit_policy_decision_ignore(decision);
        hasBegun();
        if (failed && forPage) fail("the server has failed", address);
        return true;
    }
    if (foreign) speaker.clear();  // until it stands there, in case it was a frame with that very address
    return false;
}

bool WpePage::decide(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type) {
    if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) return decideOnAnswer(decision);
    const std::string address = destination(decision);
    const auto kind = webkit_navigation_action_get_navigation_type(actionOf(decision));
    // On the way back a frame would send its form again, and so would a place within a page that has answered one.
    if (sendsForm(actionOf(decision)) && kind != WEBKIT_NAVIGATION_TYPE_FORM_SUBMITTED) {
        webkit_policy_decision_ignore(decision);
        if (history.isAt(address) && (history.isElsewhere() || !isSamePage(address, committed))) back();
        return true;
    }
    if (address.starts_with(scheme)) {
        if (refuse(decision)) inTurn([=, this] { listener.message(address, speaker); });
        return true;
    }
    if (!listener.mayVisit(address)) {
        if (refuse(decision) && opened) fail("only https is allowed beyond this machine", address);
        return true;
    }
    allowed = address;
    history.leave(actionOf(decision));
    if (type == WEBKIT_POLICY_DECISION_TYPE_NEW_WINDOW_ACTION) {  // there is one window
        webkit_policy_decision_ignore(decision);
        webkit_web_view_load_uri(view, address.c_str());
        return true;
    }
    return waits(decision);
}

bool WpePage::leadsAway(WebKitPolicyDecision* decision) const {
    const std::string address = destination(decision);
    return address.starts_with("http") && !sameOrigin(address, committed);
}

/// Another host's page gets a process of its own, and one that is given up before it has begun stays until the app
/// ends. So who wants to go on meanwhile waits, and of several that lead away only the last goes.
bool WpePage::waits(WebKitPolicyDecision* decision) {
    const bool away = leadsAway(decision);
    if (beginning) {
        if (away) forgetWaiting([this](WebKitPolicyDecision* earlier) { return leadsAway(earlier); });
        waiting.push_back(WEBKIT_POLICY_DECISION(g_object_ref(decision)));
        return true;
    }
    constexpr guint longest = 1000;  // milliseconds: one that is taken back isn't told
    const auto passed = +[](gpointer page) -> gboolean {
        static_cast<WpePage*>(page)->hasBegun();
        return G_SOURCE_REMOVE;
    };
    if (away) beginning = g_timeout_add(longest, passed, this);
    return false;
}

void WpePage::hasBegun() {
    if (!beginning) return;
    g_source_remove(std::exchange(beginning, 0));
    for (WebKitPolicyDecision* next : std::exchange(waiting, {})) {
        if (!waits(next)) webkit_policy_decision_use(next);
        g_object_unref(next);
    }
}

void WpePage::forgetWaiting(const std::function<bool(WebKitPolicyDecision*)>& which) {
    std::erase_if(waiting, [&](WebKitPolicyDecision* each) {
        if (!which(each)) return false;
        webkit_policy_decision_ignore(each);
        g_object_unref(each);
        return true;
    });
}

/// Whether the page is still heard.
bool WpePage::refuse(WebKitPolicyDecision* decision) {
    webkit_policy_decision_ignore(decision);
    const gint64 now = g_get_monotonic_time();
    refusals = std::max(0.0, refusals - double(now - lastRefusal) * 1e-6 * refusalsASecond) + 1;
    lastRefusal = now;
    if (refusals <= refusalsAtOnce) return true;
    webkit_web_view_terminate_web_process(view);
    return false;
}

void WpePage::changed(WebKitLoadEvent event) {
    leaving = event == WEBKIT_LOAD_STARTED || event == WEBKIT_LOAD_REDIRECTED;
    if (event == WEBKIT_LOAD_STARTED) {
        broken = false;
        hasBegun();
    } else if (event == WEBKIT_LOAD_COMMITTED) {
        meet();
        hasBegun();
    } else if (event == WEBKIT_LOAD_FINISHED && !broken) {  // a failed load ends too
        inTurn([this] { listener.finished(); });
    }
}

/// Another page stands there, and it alone can say which. The view already names the next one that the app has asked
/// for, and a page that is given up on its way may still speak: who stands there can choose the moment of both.
void WpePage::meet() {
    auto place = webkit_back_forward_list_get_current_item(webkit_web_view_get_back_forward_list(view));
    history.meet(std::exchange(opened, false));
    const bool canGoBack = history.canStepBack();
    committed = place ? webkit_back_forward_list_item_get_uri(place) : "";  // which will do for its frames and links
    nameless = true;
    untold.clear();
    // The way back must not send the form again that a page has answered. The history may hear of it a change later.
    constexpr const char* name =
        "try { for (let i = 0; i < 2; ++i) history.replaceState(history.state, '') } catch {} location.href";
    evaluate(name, "names", [=, this, self = self, number = ++pages](const std::string& json) {
        if (!*self || pages != number) return;
        speaker = json.empty() ? "" : json.substr(1, json.size() - 2);  // none where scripts are forbidden
        if (!json.empty()) committed = speaker;
        listener.arrived(committed, canGoBack);
        nameless = false;
        for (const auto& tell : std::exchange(untold, {})) tell();
        if (const auto show = std::exchange(unseen, {})) show();
    });
}

/// What a page does is told after its name, and its picture is shown with it.
void WpePage::inTurn(std::function<void()> tell) {
    if (nameless) untold.push_back(std::move(tell));
    else tell();
}

void WpePage::fail(const char* why, const std::string& address) {
    broken = true;
    const bool another = !history.isElsewhere();
    inTurn([=, this, why = std::string(why)] { listener.failed(why, address, another); });
}

void WpePage::resize(int width, int height, float pixelSize) {
    wpe_view_backend_dispatch_set_device_scale_factor(backend, pixelSize);
    wpe_view_backend_dispatch_set_size(backend, static_cast<uint32_t>(width), static_cast<uint32_t>(height));
}

void WpePage::show(bool visible) {
    uint32_t state =
        wpe_view_activity_state_visible | wpe_view_activity_state_focused | wpe_view_activity_state_in_window;
    if (visible) wpe_view_backend_add_activity_state(backend, state);
    else wpe_view_backend_remove_activity_state(backend, state);
}

gpointer WpePage::delayLoad() {
    ++cookiesUnderWay;
    return new std::shared_ptr<WpePage*>(self);
}

void WpePage::endDelay(GObject*, GAsyncResult*, gpointer delay) {
    std::unique_ptr<std::shared_ptr<WpePage*>> page(static_cast<std::shared_ptr<WpePage*>*>(delay));
    if (!**page) return;
    --(**page)->cookiesUnderWay;
    (**page)->loadWhenReady();
}

void WpePage::keep(const std::vector<Cookie>& cookies) {
    kept = cookies;
    add(cookies);
}

void WpePage::add(const std::vector<Cookie>& cookies) {
    auto manager = webkit::cookies(view);
    for (auto& c : cookies) {
        GUri* place = g_uri_parse(c.address.c_str(), G_URI_FLAGS_NONE, nullptr);
        if (!place) continue;
        auto cookie =
            soup_cookie_new(c.name.c_str(), c.value.c_str(), g_uri_get_host(place), g_uri_get_path(place), -1);
        soup_cookie_set_secure(cookie, g_str_equal(g_uri_get_scheme(place), "https"));
        soup_cookie_set_same_site_policy(cookie, SOUP_SAME_SITE_POLICY_LAX);
        webkit_cookie_manager_add_cookie(manager, cookie, nullptr, endDelay, delayLoad());
        soup_cookie_free(cookie);
        g_uri_unref(place);
    }
}

/// Twice: until this page's process answers, another that is ending may still bring a cookie.
void WpePage::keepOnly(const std::vector<Cookie>& cookies) {
    for (auto other : views)
        if (other != view) webkit_web_view_terminate_web_process(other);
    kept = cookies;
    const auto renew = [this] {
        webkit_website_data_manager_clear(webkit::storage(view), WEBKIT_WEBSITE_DATA_ALL, 0, nullptr, endDelay,
                                          delayLoad());
        add(kept);
    };
    renew();
    evaluate("0", nullptr, [=, delay = delayLoad(), self = self](const std::string&) {
        if (*self) renew();
        endDelay(nullptr, nullptr, delay);
    });
}

/// All of them are sent to the last one's address.
void WpePage::restore(const std::vector<Cookie>& cookies) {
    if (cookies.empty()) return;
    using Call = std::pair<std::shared_ptr<WpePage*>, std::vector<Cookie>>;
    webkit_cookie_manager_get_cookies(
        webkit::cookies(view), cookies.back().address.c_str(), nullptr,
        [](GObject* manager, GAsyncResult* done, gpointer data) {
            std::unique_ptr<Call> call(static_cast<Call*>(data));
            auto& [page, gone] = *call;
            GList* kept = webkit_cookie_manager_get_cookies_finish(WEBKIT_COOKIE_MANAGER(manager), done, nullptr);
            for (GList* each = kept; each; each = each->next) {
                const std::string name = soup_cookie_get_name(static_cast<SoupCookie*>(each->data));
                std::erase_if(gone, [&](const Cookie& cookie) { return cookie.name == name; });
            }
            g_list_free_full(kept, [](gpointer cookie) { soup_cookie_free(static_cast<SoupCookie*>(cookie)); });
            if (*page) (*page)->add(gone);
        },
        new Call(self, cookies));
}

void WpePage::load(const std::string& address, bool first) {
    wanted = address;
    opensFirst = first;
    loadWhenReady();
}

void WpePage::loadWhenReady() {
    if (cookiesUnderWay) return;
    for (const auto& step : std::exchange(steps, {})) step();
    if (wanted.empty()) return;
    opened = opensFirst;
    const std::string address = std::exchange(wanted, {});
    if (opened || !history.repeatStep(address)) webkit_web_view_load_uri(view, address.c_str());
}

void WpePage::back() {
    steps.push_back([this] {
        if (!history.stepBack()) listener.noWayBack();
    });
    loadWhenReady();
}

void WpePage::run(const std::string& script, Answer answer) {
    steps.push_back([=, this] { evaluate(script, nullptr, answer); });
    loadWhenReady();
}

void WpePage::evaluate(const std::string& script, const char* world, Answer answer) {
    webkit::evaluate(
        view, script.c_str(), world,
        [](GObject* view, GAsyncResult* done, gpointer data) {
            std::unique_ptr<Answer> answer(static_cast<Answer*>(data));
            char* json = webkit::evaluated(view, done);
            (*answer)(json ? json : "");
            g_free(json);
        },
        new Answer(std::move(answer)));
}

void WpePage::touch(Finger what, int x, int y) {
    history.touch();
    auto type = what == Finger::Down ? wpe_input_touch_event_type_down
                : what == Finger::Up ? wpe_input_touch_event_type_up
                                     : wpe_input_touch_event_type_motion;
    wpe_input_touch_event_raw point{type, milliseconds(), 0, x, y};
    wpe_input_touch_event event{&point, 1, type, 0, point.time, 0};
    wpe_view_backend_dispatch_touch_event(backend, &event);
}

void WpePage::wheel(float notches, int x, int y) {
    constexpr double notch = 70;
    auto type = wpe_input_axis_event_type(wpe_input_axis_event_type_mask_2d | wpe_input_axis_event_type_motion_smooth);
    wpe_input_axis_2d_event event{{type, milliseconds(), x, y, 0, 0, 0}, 0, notches * notch};
    wpe_view_backend_dispatch_axis_event(backend, &event.base);
}

void WpePage::type(const std::string& text) { commitText(typing, text.c_str()); }

void WpePage::key(uint32_t symbol) {
    for (bool down : {true, false}) {
        wpe_input_keyboard_event event{milliseconds(), symbol, 0, down, 0};
        wpe_view_backend_dispatch_keyboard_event(backend, &event);
    }
}

}  // namespace engine::web

#pragma once
#include <wpe/fdo.h>
#include <wpe/unstable/fdo-shm.h>
#include <wpe/webkit.h>

#include <set>
#include <utility>

#include "engine/web/module/page_history.h"
#include "engine/web/web_engine.h"

namespace engine::web {

class WpePage : public Page {
public:
    WpePage(WebKitWebContext* context, Listener& listener, const std::string& scheme, int width, int height);
    ~WpePage() override;

    /// Before the app ends: a page's process that hangs or is stopped would stay behind.
    static void endProcesses();

    void resize(int width, int height, float pixelSize) override;
    void show(bool visible) override;
    void next() override;
    void keep(const std::vector<Cookie>& cookies) override;
    void keepOnly(const std::vector<Cookie>& cookies) override;
    void restore(const std::vector<Cookie>& cookies) override;
    void load(const std::string& address, bool first) override;
    void back() override;
    void run(const std::string& script, Answer answer) override;
    void touch(Finger what, int x, int y) override;
    void wheel(float notches, int x, int y) override;
    void type(const std::string& text) override;
    void key(uint32_t symbol) override;

private:
    void exported(wpe_fdo_shm_exported_buffer* buffer);
    void evaluate(const std::string& script, const char* world, Answer answer);  // null: the page's
    void add(const std::vector<Cookie>& cookies);
    gpointer delayLoad();
    static void endDelay(GObject*, GAsyncResult*, gpointer delay);
    void loadWhenReady();
    bool decide(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type);
    bool decideOnAnswer(WebKitPolicyDecision* decision);
    bool waits(WebKitPolicyDecision* decision);
    void hasBegun();
    void forgetWaiting(const std::function<bool(WebKitPolicyDecision*)>& which);
    bool leadsAway(WebKitPolicyDecision* decision) const;
    bool refuse(WebKitPolicyDecision* decision);
    void changed(WebKitLoadEvent event);
    void meet();
    void inTurn(std::function<void()> tell);
    void fail(const char* why, const std::string& address);
    void listen();

    static inline auto& views = *new std::set<WebKitWebView*>;  // outlives the statics: pages may end after them
    Listener& listener;
    std::string scheme, committed, wanted;
    std::string allowed;                        // the last address that a frame may go to
    std::string speaker;                        // whose messages these are: the page's, or nobody's
    int pages = 0;                              // that have come
    bool nameless = false;                      // the last one hasn't said yet who it is
    std::vector<std::function<void()>> untold;  // what it has done meanwhile
    std::function<void()> unseen;               // and its picture
    guint beginning = 0;                        // the timer of another host's page that has no process yet
    std::vector<WebKitPolicyDecision*> waiting;
    double refusals = 0;  // lately
    gint64 lastRefusal = 0;
    std::vector<Cookie> kept;  // last, by the app
    int cookiesUnderWay = 0;
    std::vector<std::function<void()>> steps;  // that wait for them, as they may lead to another page
    bool broken = false, leaving = false, opened = false, opensFirst = false;
    PageHistory history;
    wpe_view_backend_exportable_fdo* exportable = nullptr;
    wpe_view_backend* backend = nullptr;
    WebKitWebView* view = nullptr;
    WebKitInputMethodContext* typing = nullptr;
    std::shared_ptr<WpePage*> self;  // for answers that come after the page has gone
};

}  // namespace engine::web

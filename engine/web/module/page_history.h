#pragma once
#include <wpe/webkit.h>

#include <string>

namespace engine::web {

bool sendsForm(WebKitNavigationAction* action);
bool isSamePage(std::string_view a, std::string_view b);  ///< two addresses, wherever in the page they lead

/// The way back from a view's page. It steps over pages that were left by a form: what it was about is done. Nor does
/// it count what a page has put into the history before it was touched.
class PageHistory {
public:
    explicit PageHistory(WebKitWebView* view = nullptr) : view(view) {}

    void leave(WebKitNavigationAction* action);  ///< for the page where that leads
    void lose() { elsewhere = true; }            ///< the page that stood there, with its process
    void meet(bool opened);                      ///< a page has come; nothing leads back from one that was opened
    void touch() { reached = nullptr; }

    bool canStepBack() const { return placeBefore(); }
    bool stepBack();  ///< false where none is left. A step that fails is one, too.
    /// Asks again for the page where a step has led, if it's that one.
    bool repeatStep(const std::string& address);
    bool isAt(const std::string& address) const;
    bool isElsewhere() const { return elsewhere; }  ///< the page of the history's place doesn't stand there

private:
    WebKitBackForwardList* list() const { return webkit_web_view_get_back_forward_list(view); }
    WebKitBackForwardListItem* place() const { return webkit_back_forward_list_get_current_item(list()); }
    WebKitBackForwardListItem* placeBefore() const;

    WebKitWebView* view;
    bool elsewhere = false;
    const void* reached = nullptr;  // where a page has come or a step leads, until the player touches what stands there
};

}  // namespace engine::web

#include "engine/web/module/page_history.h"

namespace engine::web {

// Marks on a place.
static constexpr const char* sentForm = "sent form";
static constexpr const char* wasOpened = "was opened";

bool sendsForm(WebKitNavigationAction* action) {
    return !g_strcmp0(webkit_uri_request_get_http_method(webkit_navigation_action_get_request(action)), "POST");
}

bool isSamePage(std::string_view a, std::string_view b) { return a.substr(0, a.find('#')) == b.substr(0, b.find('#')); }

/// The page stays marked when its form's answer doesn't come at once, until the player leaves it by a link after all.
void PageHistory::leave(WebKitNavigationAction* action) {
    const auto kind = webkit_navigation_action_get_navigation_type(action);
    if (kind == WEBKIT_NAVIGATION_TYPE_BACK_FORWARD)  // of the page, or of a frame
        elsewhere |= isAt(webkit_uri_request_get_uri(webkit_navigation_action_get_request(action)));
    else if (place() && !elsewhere && (sendsForm(action) || kind == WEBKIT_NAVIGATION_TYPE_LINK_CLICKED))
        g_object_set_data(G_OBJECT(place()), sentForm, GINT_TO_POINTER(sendsForm(action)));
}

void PageHistory::meet(bool opened) {
    reached = place();
    if (opened && place()) g_object_set_data(G_OBJECT(place()), wasOpened, GINT_TO_POINTER(true));
    elsewhere = false;
}

bool PageHistory::isAt(const std::string& address) const {
    return place() && isSamePage(address, webkit_back_forward_list_item_get_uri(place()));
}

WebKitBackForwardListItem* PageHistory::placeBefore() const {
    auto at = place();
    int steps = -1;
    while (reached && at && at != reached) at = webkit_back_forward_list_get_nth_item(list(), steps--);
    if (!at) at = place(), steps = -1;  // a step has led even further
    for (; at && !g_object_get_data(G_OBJECT(at), wasOpened); --steps) {
        at = webkit_back_forward_list_get_nth_item(list(), steps);
        if (at && !g_object_get_data(G_OBJECT(at), sentForm)) return at;
    }
    return nullptr;
}

/// The history hears of a step only from the page's process, which may be busy or hang.
bool PageHistory::stepBack() {
    auto before = placeBefore();
    if (!before) return false;
    reached = before;
    webkit_web_view_stop_loading(view);  // the history forgets a step while another host's page is on its way
    if (before == webkit_back_forward_list_get_back_item(list()))
        webkit_web_view_go_back(view);  // also over steps that the page has made up
    else webkit_web_view_go_to_back_forward_list_item(view, before);
    return true;
}

bool PageHistory::repeatStep(const std::string& address) {
    if (!elsewhere || !isAt(address)) return false;
    webkit_web_view_go_to_back_forward_list_item(view, place());
    return true;
}

}  // namespace engine::web

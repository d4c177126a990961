#pragma once
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/input/input.h"
#include "engine/ui/control.h"
#include "engine/web/web_engine.h"

namespace engine {

/// What a page tells the app: a link `scheme:?name=value&…`.
struct WebMessage {
    std::string page;  ///< the address of the page that sent it
    std::vector<std::pair<std::string, std::string>> arguments;
    const std::string* find(std::string_view name) const;
};

/// A web page in its object's box, 360 of the page's own units across the screen. The finger scrolls it and presses its
/// links, typing goes to its fields, and the back key leads to the page before. It shows frames only from the page's
/// own origin, since a message doesn't tell which frame sent it, and plain HTTP only from this machine.
class WebView : public TypingTarget, public TakesWheel {
public:
    explicit WebView(const std::string& messageScheme);  ///< in lower case
    ~WebView() override;

    std::function<void()> onFinished;  ///< a page stands there whole
    std::function<void(const std::string& why)> onFailed;
    std::function<void(const WebMessage&)> onMessage;
    std::function<void(const std::string& text)> onAlert;  ///< of many at once the last

    /// For the pages opened after this. With `anew` all others go, and the other views' pages too.
    void setCookies(std::vector<web::Cookie> cookies, bool anew = false);
    void restoreCookies(std::vector<web::Cookie> cookies);  ///< those that are gone
    void open(const std::string& address);
    void retry();  ///< the page that didn't come; the way back to those before it stays
    void goBack();
    bool canGoBack() const { return backPossible; }
    const std::string& address() const { return current; }  ///< of the page that stands there
    const std::string& title() const { return heading; }
    bool loading() const { return underWay; }
    bool painted() const;  ///< a picture of that page has come
    /// `answer` gets the script's last value as JSON; nothing when there is none.
    void run(const std::string& script, std::function<void(const std::string& json)> answer = {});
    Rect onScreen(Rect box) const;  ///< where a box of the page stands, y down there

    /// Pages live by the real clock, whatever the frame's.
    static bool anyOpen() { return openViews > 0; }

    void update() override;
    void draw(Painter& p) override;
    void onEnable() override;
    void onDisable() override;
    void onAppPause(bool paused) override;
    void onPress(const Touch& t) override;
    void onDrag(const Touch& t) override;
    void onRelease(const Touch& t) override;
    void onCancel(const Touch& t) override;
    bool onWheel(float notches) override;
    bool onBack() override;
    void onTyped(std::string_view text) override;
    bool onTypingKey(Key::Code key) override;

private:
    struct Link;
    void tell(std::function<void(web::Page&)> order);
    void fit();
    bool hasTexture() const;
    void dropTexture();
    void upload();
    void setTyping(bool on);
    Vec2 inPixels(Vec2 position) const;
    void touch(web::Page::Finger what, Vec2 position);
    void tap(Vec2 position);
    void decideOnEcho();
    void askForButton(Vec2 position, std::function<void(const std::string& look)> answer);

    std::shared_ptr<Link> link;
    std::string current, heading;
    std::string wanted;    // opened last, or the page that didn't come
    bool opening = false;  // no page has come since `open`
    bool missing = false;  // the page that was to come after the one that stands there
    bool underWay = false, backPossible = false;
    struct {
        Vec2 place;
        double time = -1, echo = -1;  ///< when it was, and when its last echo ended
    } lastTap;
    std::string tapped;      // the page's button there, as it looks
    bool arrived = false;    // another page, since then
    float alertsHeard = 0;   // lately
    bool echo = false;       // the finger that is down taps a second time, and the first tap may lead to another page
    int unanswered = 0;      // taps of which the page hasn't told what they do
    std::vector<Vec2> held;  // taps that wait for that
    int width = 0, height = 0;  // in the page's units
    float pixelSize = 0;
    uint32_t texture = 0, textureContext = 0;
    int textureWidth = 0, textureHeight = 0;
    static inline int openViews = 0;
};

}  // namespace engine

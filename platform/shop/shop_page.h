#pragma once
#include <functional>
#include <string>

#include "engine/scene/object.h"
#include "engine/ui/control.h"
#include "engine/web/web_view.h"

namespace Tovani {

/// A page of the web shop in its object's box. It knows the signed-in player, and what it tells the app is done.
///
///     auto& page = box.add<ShopPage>();
///     page.show("kupola/public/mine.aspx?parent=farm");
class ShopPage : public engine::Blocker, public engine::ShowsText {
public:
    static constexpr const char* index = "kupola/public/index.aspx?parent=farm";

    void show(const std::string& address);  ///< below the shop's base, or a whole https:// address
    void restart();                         ///< back at the page last asked for, with none before it
    void refreshCookies();                  ///< after the account has changed
    std::function<void()> onClose;          ///< the page has done its work and wants to go
    std::function<void()> reopen;           ///< for who comes back from a game; if none, it fills the screen

    engine::WebView& web();
    bool failed() const { return broken; }

    void onEnable() override;
    void update() override;
    void draw(engine::Painter& p) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override { return object().rect(); }

private:
    bool isAnothers() const;
    void begin(std::function<void()> load);
    void load();
    void listen();
    void setBroken(bool broken);

    engine::Ref<engine::WebView> view;
    engine::Ref<engine::Object> retry;
    std::string wanted;            ///< the page
    std::string knownAs, knownBy;  ///< the player and the token that it was given
    std::function<void()> toLoad;  ///< the page, once the servers know what was won
    bool broken = false, finished = false, shown = false;
    double since = 0;
};

}  // namespace Tovani

/*
 * Opens the web shop as a popup over the running scene and takes it down again. Show checks the
 * page and the sign-in before it asks for the popup, and awake then lays the page out below a bar
 * whose controls lead to Hide. A page meant for the hub travels in an object that outlives the
 * scene change and calls Show once the hub runs.
 */
#include "platform/shop/web_host.h"

#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/popup.h"
#include "platform/front/scene_loading.h"
#include "platform/look/pieces.h"
#include "platform/shop/page_bar.h"

namespace Tovani {
namespace {

/// Goes along to the hub, and opens a page there.
struct PageToOpen : engine::Behaviour {
    explicit PageToOpen(std::string page) : page(std::move(page)) {}
    std::string page;
    void update() override {
        // Tested on each update until the hub is the current scene; the object then destroys
        // itself, so the page is opened once.
        if (engine::scenes::current().name != "Shop") return;
        CanvasWebView::Show(page);
        object().destroy();
    }
};

}  // namespace

CanvasWebView* CanvasWebView::Get() { return popup<CanvasWebView>(Layer::reward, "CanvasWebView"); }

void CanvasWebView::awake() {
    const float top = PageBar::height();
    // Losing the bar's height and moving by half of it keeps the lower edge in place: a bar of 100
    // takes 100 off the top.
    auto& box = object().child("Page").stretched().sized(0, -top).at(0, -top / 2);
    auto& page = box.add<ShopPage>();
    page.onClose = Hide;
    auto& bar = PageBar::onto(object(), page, Hide).object();
    look::iconButton(bar, {1080 - 48 - PageBar::side / 2, top - PageBar::line / 2}, "ui/close", Hide, PageBar::side);
}

ShopPage& CanvasWebView::page() { return *object().findBelow<ShopPage>(); }

void CanvasWebView::Show(const std::string& page, bool force) {
    if (page.empty()) return toast("地址错!");
    // The callback runs Show again without force, so it opens the page only if the player is
    // signed in by then.
    if (!force && !BaseUser::IsSignedIn()) return AskToSignIn([page] { Show(page); });
    if (auto host = Get()) host->page().show(page);
}

void CanvasWebView::ShowOnHub(std::string page) {
    engine::stage().create("PageToOpen").keep().add<PageToOpen>(std::move(page));
    ClearSceneData::LoadLevel("Shop");
}

void CanvasWebView::Hide() {
    if (auto host = engine::stage().find<CanvasWebView>()) host->object().destroy();
    if (BaseUser::IsSignedIn()) BaseUser::Refresh([](const BaseUser*) {});  // the page may have shown another balance
}

void CanvasWebView::AskToSignIn(std::function<void()> then) {
    if (onSignIn) onSignIn(std::move(then));
}

bool CanvasWebView::onBack() {
    Hide();
    return true;
}

}  // namespace Tovani

#include <SDL.h>

#include "app/play/display.h"
#include "platform/shop/web_host.h"
#include "tests/games/play_test.h"

namespace Tovani::test {

/// What a phone does to an app that comes back after a while.
static void renewContext() {
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_GL_CreateContext(window);
    SDL_Event reset{.type = SDL_RENDER_DEVICE_RESET};
    SDL_PushEvent(&reset);
}

TEST_F(PlayTest, ThePictureIsTheSameInANewGraphicsContext) {
    for (const char* scene : {"Shop", "2048Main", "WardrobeMeshes", "a page"}) {
        SCOPED_TRACE(scene);
        app::Display display(270, 480);
        if (scene == std::string("a page")) {
            CanvasWebView::Show("kupola/public/mine.aspx");
            // Drawn earlier, its "loading" would lie in the first context's atlas, and the bar at another place there.
            const auto& page = engine::stage().find<engine::WebView>()->object();
            ASSERT_TRUE(player.waitFor([&] { return page.alpha() == 1; }, 60));
        } else {
            open(scene);
        }
        player.wait(1);
        display.show();
        engine::Bitmap before = display.capture();
        // A page is painted bit by bit.
        const auto* page = engine::stage().find<engine::WebView>();
        while (page && (player.wait(1), display.show(), page->loading() || display.capture().rgba != before.rgba))
            before = display.capture();
        renewContext();
        display.show();
        EXPECT_TRUE(display.capture().rgba == before.rgba);
    }
}

}  // namespace Tovani::test

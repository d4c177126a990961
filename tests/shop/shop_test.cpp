/*
 * Opens shop pages in the app's web view against the local server and checks what page, app and
 * phone do to each other: messages, steps back, the name in the bar, orders, payments and
 * sign-ins. ShopTest puts in a phone that only notes what it is asked, so the test itself reports
 * how a payment ended; OrderTest puts the desktop phone back and walks through the pages by their
 * texts. Pages load in real time beside the test, so nearly each step is followed by waitFor, and
 * the next may rely only on what was waited for. LocalSite plays the foreign hosts.
 */
#include <csignal>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <thread>

#include "app/play/virtual_player.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/encoding.h"
#include "engine/device/phone.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "platform/account/challenge.h"
#include "platform/catalogue/catalogue.h"
#include "platform/device/desktop_phone.h"
#include "platform/front/toast.h"
#include "platform/gameframework/challenge/challenge_results.h"
#include "platform/shop/page_bar.h"
#include "platform/shop/page_messages.h"
#include "platform/shop/sharing.h"
#include "platform/shop/web_host.h"
#include "tests/account/app_test.h"
#include "tests/engine/finger.h"
#include "tests/engine/local_site.h"

namespace Tovani::test {

using namespace engine;

/// Keeps what it is asked for; a test says how it ends.
struct TestPhone : Phone {
    // Nothing is reported here: the test calls answer when it wants the request to end. Only the
    // latest report is kept, so with two requests open the first can no longer be answered.
    void ask(const std::string& method, const std::string& argument, Report report) override {
        asked.emplace_back(method, argument);
        answer = std::move(report);
    }
    std::string install(const std::string&) override { return {}; }
    void vibrate(int) override {}
    // Static, because setPhone takes the phone over and the tests reach its notes through the
    // class. They outlive each phone, which is why ShopTest's constructor clears the list.
    static inline std::vector<std::pair<std::string, std::string>> asked;
    static inline Report answer;
};

class ShopTest : public AppTest, protected FingerStage {
protected:
    // The static local adds the scene once per process, however many tests run; each test then
    // loads it anew and has an empty canvas to put pages on. Requests and orders noted by an
    // earlier test are forgotten, as the counts in the tests start from zero.
    ShopTest() {
        static const bool known = (scenes::add({.name = "ShopHere", .build = [] { Canvas::onto(); }}), true);
        scenes::load(known ? "ShopHere" : "");
        frame();
        setPhone(std::make_unique<TestPhone>());
        TestPhone::asked.clear();
        forgetOrders();
    }
    // The web view goes first, while the test's phone is still there. The log hook has to be taken
    // away because a test may have given one that refers to its own local variables.
    ~ShopTest() override {
        CanvasWebView::Hide();
        setPhone(std::make_unique<DesktopPhone>());
        setLogHook({});
    }

    /// Pages live by the real clock.
    bool waitFor(const std::function<bool()>& holds) {
        // At most 10,000 rounds of at least 10 ms, so it gives up after 100 seconds or more. The
        // condition is asked before the first frame and once more at the end, so one with side
        // effects runs again after it has held. If it holds from the start, no frame is drawn.
        for (int i = 0; i < 10'000 && !holds(); ++i) {
            frame();
            http().deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return holds();
    }
    // Null when no web view is shown. The tests ask for the page again at each step instead of
    // keeping the pointer, since a step back or Hide may take the page away.
    static ShopPage* open() {
        auto host = stage().find<CanvasWebView>();
        return host ? &host->page() : nullptr;
    }
    // A part of the address is enough, so the text must not occur in the address of the page
    // before: otherwise the wait ends before the new page has begun to load.
    static bool stands(std::string_view page) {
        return open() && !open()->web().loading() && open()->web().address().find(page) != std::string::npos;
    }
    // Hands the message straight to the handler, with an address of the shop as its sender, so
    // that no web page has to load. Each call adds a fresh ShopPage to the canvas to stand for the
    // page that spoke.
    static void tell(std::vector<std::pair<std::string, std::string>> arguments) {
        auto& page = stage().find("Canvas")->add<ShopPage>();
        handlePageMessage({Constant::BaseShop.address() + "kupola/public/order_info.aspx", std::move(arguments)}, page);
    }
    // Only "true" in capitals or small letters leads to WXPay in these tests; "1" and "false" lead
    // to AliPayV2. The order number holds spaces and an ampersand to show whether it is escaped on
    // its way. The third decimal of 12.349 shows the rounding: WXPay is asked for 1234 hundredths,
    // AliPayV2 for 12.35.
    static void order(const char* wxpay, const char* cash = "12.349") {
        auto info =
            server::Json().set("order_no", "7 & 7").set("subject", "茶壶").set("total_amount", *Decimal::parse(cash));
        info.set("total_cash_amount", *Decimal::parse(cash));
        tell({{"user-order", "1"}, {"alipay", ""}, {"wxpay", wxpay}, {"order_no", ""}, {"order_info", info.toText()}});
    }
};

TEST_F(ShopTest, AGameIsStartedFromItsPage) {
    CanvasWebView::Show("kupola/public/game_list.aspx?parent=farm");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    EXPECT_TRUE(app::VirtualPlayer().tap("数字合并经典版"));
    EXPECT_TRUE(waitFor([] { return scenes::current().game == "2048Classic"; })) << scenes::current().name;
}

TEST_F(ShopTest, APageFromElsewhereIsNotHeard) {
    int warnings = 0;
    // The warning is the sign that the stranger's message has arrived and been turned down.
    // Without waiting for it, the unchanged account at the end would prove nothing.
    setLogHook([&](LogLevel level, std::string_view) { warnings += level == LogLevel::Warning; });
    CanvasWebView::Show();
    auto stranger = server::Json().set("ucode", "stranger").set("error", 0).toText();
    open()->web().open("data:text/html,<script>location='app-message:?user-data=" + percentEscaped(stranger) +
                       "'</script>");
    ASSERT_TRUE(waitFor([&] { return warnings > 0; }));
    EXPECT_EQ(BaseUser::GetUCode(), account["ucode"].text());
}

TEST_F(ShopTest, APageThatNeverStopsTellingIsHeardNowAndThen) {
    // With the hook emptied, toasts come up on the stage, where their size can be measured below.
    onToast = {};
    CanvasWebView::Show();
    ShopPage* page = open();
    std::string heard;
    // The page's own handler is kept and called after noting the text, so alerts still have their
    // usual effect while the test listens.
    const auto show = page->web().onAlert;
    page->web().onAlert = [&](const std::string& text) {
        heard += text + " ";
        show(text);
    };
    // Draws frames for a stretch of real time and calls after behind each one. The call sits in
    // the loop's step, so it sees the frame that has just been drawn.
    const auto play = [this](double seconds, const std::function<void()>& after) {
        for (const double end = Time::real + seconds; Time::real < end; after()) {
            frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    };
    page->web().open("data:text/html,<title>told</title>");
    ASSERT_TRUE(waitFor([&] { return page->web().title() == "told"; }));
    // The texts add up in heard, so each expected beginning holds the earlier ones too. Two single
    // alerts must come through in order before the third script starts, which has no end and keeps
    // the page busy for the rest of the test.
    for (const auto& [script, told] : {std::pair{"alert('busy')", "busy "},
                                       {"alert('done')", "busy done "},
                                       {"for (;;) alert('forever')", "busy done forever "}}) {
        page->web().run(script);
        ASSERT_TRUE(waitFor([&] { return heard.starts_with(told); })) << heard;
    }
    float widest = 0;
    // Notes the widest scale a toast reaches within half a second of the flood. It has to stay
    // below 1.2, however many alerts the page sends meanwhile.
    play(0.5, [&] {
        if (const Show* toast = stage().find<Show>()) widest = std::max(widest, toast->object().scale().x);
    });
    EXPECT_LT(widest, 1.2f);

    page->object().setActive(false);  // nobody hears it then
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    page->object().setActive(true);
    // Cleared after the page is active again, so that only what is heard from here on counts,
    // whatever the page piled up while it was inactive.
    heard.clear();
    ASSERT_TRUE(waitFor([&] { return !heard.empty(); }));
    play(3.5, [] {});
    // "forever " has 8 characters, so 30 leave room for three alerts, the one waited for included:
    // three make 24, a fourth would make 32. That is the pace allowed over these 3.5 seconds.
    EXPECT_LE(heard.size(), 30u) << heard;
}

TEST_F(ShopTest, APageThatSendsMessagesWithoutEndIsEndedAndCanBeOpenedAgain) {
    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    int heard = 0;
    // Takes the place of the app's handler, so the messages are counted and start no game.
    open()->web().onMessage = [&](const WebMessage&) { ++heard; };
    open()->web().run(
        "const a = document.createElement('a'); a.href = 'app-message:?user-game=1';"
        "setInterval(() => { for (let i = 0; i < 50; ++i) a.click() })");
    ASSERT_TRUE(waitFor([] { return open()->shownText() == "网络出了点小状况：）"; }));
    // Each round of the script clicks 50 times. More than 50 messages means that a single round
    // doesn't end a page; fewer than 500 means that it is ended before ten rounds have been heard.
    EXPECT_GT(heard, 50);
    EXPECT_LT(heard, 500);
    EXPECT_TRUE(app::VirtualPlayer().tap("再试一次"));
    EXPECT_TRUE(waitFor([] { return stands("game_list"); }));
}

TEST_F(ShopTest, OnlyFramesOfItsOwnAreShownAndPlainHttpIsNotFollowed) {
    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    std::string heard;
    WebView& web = open()->web();
    // Both handlers write into the same text. A message from a foreign frame or a failed load
    // would therefore spoil the exact comparison with "own " at the end.
    web.onMessage = [&](const WebMessage& message) { heard += message.arguments[0].first + " "; };
    web.onFailed = [&](const std::string& why) { heard += why; };

    std::atomic<int> asked = 0;
    LocalSite stranger;
    // Counts each request for the root, which only the foreign frame and the refused address below
    // lead to. The count must stay at zero: not even the request may go out. It is atomic because
    // the site answers on threads of its own.
    stranger.Get("/", [&](const httplib::Request&, httplib::Response& response) {
        ++asked;
        response.set_content("<script>location='app-message:?foreign=1'</script>", "text/html");
    });
    stranger.Get("/page", [](const httplib::Request&, httplib::Response& response) {
        // Each of the six frames comes from the page's own host and adds one to its counter, so a
        // result of 6 shows that all of them were loaded and could reach their parent.
        std::string page = "<body>without a policy of its own<script>shown = 0</script>";
        for (int frame = 0; frame < 6; ++frame) page += concat("<iframe src='/own?", frame, "'></iframe>");
        response.set_content(page, "text/html");
    });
    stranger.Get("/own", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<script>++parent.shown</script>", "text/html");
    });
    stranger.start();
    web.open(concat("http://localhost:", stranger.port, "/page"));
    EXPECT_TRUE(waitFor([] { return stands("/page"); }));
    std::string shown;
    web.run("shown", [&](const std::string& json) { shown = json; });
    EXPECT_TRUE(waitFor([&] { return !shown.empty(); }));
    EXPECT_EQ(shown, "6");
    web.run(concat("function frame(src) { document.body.appendChild(document.createElement('iframe')).src = src }",
                   "frame('http://127.0.0.1:", stranger.port, "/');",
                   "frame(`data:text/html,<script>location='app-message:?data=1'</script>`)"));
    // 0.0.0.0 leads to this machine too, without being known for it.
    web.run(concat("location = 'http://0.0.0.0:", stranger.port,
                   "/'; setTimeout(() => frame('app-message:?own=1'), 1000)"));
    EXPECT_TRUE(waitFor([&] { return !heard.empty(); }));
    EXPECT_EQ(heard, "own ");
    EXPECT_EQ(asked, 0);
}

TEST_F(ShopTest, ALinkLeadsToAnotherHostOrToTheRetryButSavesNothing) {
    // Both are changed on the site's threads and read here, hence atomic. sent counts the pieces
    // of the download, ended the downloads that are over.
    std::atomic<int> sent = 0, ended = 0;
    LocalSite stranger;
    stranger.Get("/", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<title>果园商城</title><a href='/endless' download>", "text/html");
    });
    stranger.Get("/endless", [&](const httplib::Request&, httplib::Response& response) {
        response.set_header("Content-Disposition", "attachment; filename=endless.bin");
        response.set_content_provider(
            "application/octet-stream",
            [&](std::size_t, httplib::DataSink& sink) {
                static const std::string megabyte(1'000'000, 'x');
                // Gives up to 199 pieces of one megabyte: the 200th call returns false, as does a
                // write to a closed connection. So even a download that nobody stops comes to an
                // end.
                return ++sent < 200 && sink.write(megabyte.data(), megabyte.size());
            },
            [&](bool) { ++ended; });
    });
    stranger.start();

    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    std::string speaker;
    open()->web().onMessage = [&](const WebMessage& message) { speaker = message.page; };
    open()->web().run(concat("location = 'http://localhost:", stranger.port, "/endless'"));
    // ended rises when the site lets go of the download. Only then is the page asked to speak, and
    // its message shows that an address which brings a file doesn't replace the page that led
    // there.
    EXPECT_TRUE(waitFor([&] { return ended > 0; }));
    open()->web().run("location = 'app-message:?user-close=1'");
    EXPECT_TRUE(waitFor([&] { return !speaker.empty(); })) << "the page still stands there";
    ended = 0;
    open()->web().run(concat("location = 'http://localhost:", stranger.port, "/'"));
    EXPECT_TRUE(waitFor([&] { return stands(concat("localhost:", stranger.port)); })) << open()->web().address();
    // The page's title is that of the shop, but the bar must give the host it came from.
    EXPECT_EQ(stage().find<PageBar>()->shownText(), "localhost");

    open()->web().run("document.links[0].click(); location = '/endless'");
    EXPECT_TRUE(waitFor([&] { return ended > 0; }));
    // sent was not set back, so this covers the downloads from both parts: together they must be
    // stopped before a hundred megabytes.
    EXPECT_LT(sent, 100);

    // The next answer is made to fail, so the way from the stranger back to the shop has to end at
    // the page that offers a retry.
    fault("status");
    open()->web().run("location = '" + Constant::BaseShop.address() + "kupola/public/mine.aspx'");
    EXPECT_TRUE(waitFor([] { return open()->failed(); }));
}

TEST_F(ShopTest, APageThatFillsTheHistoryHoldsNobody) {
    LocalSite stranger;
    stranger.Get("/", [](const httplib::Request&, httplib::Response& response) {
        // Nine entries are pushed shortly after the page has loaded, and the title changes only
        // when they are all there. Waiting for "full" below therefore makes sure that the step
        // back starts from a filled history.
        response.set_content(
            "<script>setTimeout(() => { for (let i = 0; i < 9; ++i) history.pushState(i, '');"
            "document.title = 'full' }, 50)</script>",
            "text/html");
    });
    stranger.start();
    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    open()->web().run(concat("location = 'http://localhost:", stranger.port, "/'"));
    ASSERT_TRUE(waitFor([] { return open()->web().title() == "full" && stands("localhost"); }));
    // One step must pass over all the entries the page made for itself; counted singly, they would
    // keep the player on the stranger's page.
    open()->web().goBack();
    EXPECT_TRUE(waitFor([] { return stands("game_list"); }));
}

TEST_F(ShopTest, TheWayBackHoldsAfterAPageThatHasGoneBackByItself) {
    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    open()->web().open(Constant::BaseShop.address() + "kupola/public/bags.aspx");
    ASSERT_TRUE(waitFor([] { return stands("bags"); }));
    // The page steps back without the app having asked for it. What the app knows about the way
    // back must follow, or the steps added below would be counted from the wrong place.
    open()->web().run("history.back()");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    for (int link = 0; link < 40; ++link) {
        open()->web().run(concat("location = 'mine.aspx?", link, "'"));
        // The numbers rise, so the address before doesn't contain the one awaited: "?9" holds no
        // "?10". Each link has to leave a way back, also the fortieth.
        ASSERT_TRUE(waitFor([=] { return stands(concat("?", link)); }));
        ASSERT_TRUE(open()->web().canGoBack()) << link;
    }
}

TEST_F(ShopTest, APageKnowsWhetherItIsSeen) {
    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    // The answer comes as JSON text, "true" or "false". It is asked for anew in each round, since
    // the page learns of a pause a little after the app does.
    const auto isSeen = [this](const char* hidden) {
        std::string now;
        return waitFor([&] {
            open()->web().run("document.hidden", [&](const std::string& json) { now = json; });
            return now == hidden;
        });
    };
    // The pause comes first and is lifted second, so both changes are seen and the stage isn't
    // left paused.
    for (const bool paused : {true, false}) {
        stage().pauseApp(paused);
        EXPECT_TRUE(isSeen(paused ? "true" : "false"));
    }
}

TEST_F(ShopTest, AStepBackFromAPageOfAnotherHostThatIsOnItsWayIsOneStep) {
    std::atomic<bool> asked = false, left = false;
    LocalSite stranger;
    stranger.Get("/", [&](const httplib::Request&, httplib::Response&) {
        // Holds the answer back until the test lets go, so the stranger's page stays on its way
        // for as long as the step back takes.
        for (asked = true; !left;) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    });
    stranger.start();
    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    open()->web().run("location = 'mine.aspx'");
    ASSERT_TRUE(waitFor([] { return stands("mine"); }));
    open()->web().run(concat("location = 'http://localhost:", stranger.port, "/'"));
    // From here on a failed check must not leave the test: left would stay false and the site's
    // thread would wait on. That is why these are EXPECTs, while the ASSERTs stand before the
    // stranger is asked.
    EXPECT_TRUE(waitFor([&] { return asked.load(); }));
    open()->web().goBack();
    EXPECT_TRUE(waitFor([] { return stands("game_list"); }));
    left = true;
    // The step counted from "mine", the page still seen, and led to the first page. The one that
    // never arrived must leave no entry behind.
    EXPECT_FALSE(open()->web().canGoBack());
}

TEST_F(ShopTest, NoStepBackSendsAStrangersFormAgain) {
    std::atomic<int> sent = 0;
    LocalSite stranger;
    stranger.Get("/", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<iframe name=frame src=/none></iframe><form method=post>", "text/html");
    });
    stranger.Post("/", [&](const httplib::Request&, httplib::Response& response) {
        // In a page of its own, parent is the window itself; in the frame it is the page around
        // it. So the same script sets the title in both rounds, with the number of forms that have
        // reached the site.
        response.set_content(concat("<script>parent.document.title = 'sent ", ++sent, "'</script>"), "text/html");
    });
    stranger.start();
    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    open()->web().run(concat("location = 'http://localhost:", stranger.port, "/'"));
    ASSERT_TRUE(waitFor([] { return stands("localhost"); }));
    int forms = 0;
    // The first form replaces the page with its answer, the second fills only the frame. Both
    // leave an entry that a plain step back could send again.
    for (const char* target : {"", "frame"}) {
        open()->web().run(concat("document.forms[0].target = '", target, "'; document.forms[0].submit()"));
        ++forms;
        ASSERT_TRUE(waitFor([&] { return open()->web().title() == concat("sent ", forms) && stands("localhost"); }));
        open()->web().run("location = '" + Constant::BaseShop.address() + "kupola/public/mine.aspx'");
        ASSERT_TRUE(waitFor([] { return stands("mine"); }));
        open()->web().goBack();
        ASSERT_TRUE(waitFor([] { return stands("localhost"); }));
        // Checked after the return from the shop: the count is still the number of forms submitted
        // here, so the step back itself has posted nothing.
        EXPECT_EQ(sent, forms) << target;
    }
}

TEST_F(ShopTest, TheBarNamesAStrangerInNoWordsOfItsOwn) {
    const std::string shop = Constant::BaseShop.address(), host = "127.0.0.1";
    // Each address is paired with the name the bar should give. The shop gets none. Text that
    // merely looks like a host, after "data:", in a blob or before the "@", must not appear. A
    // long host is cut at its beginning, because its end tells whose it is.
    const std::pair<std::string, const char*> strangers[] = {
        {shop + "kupola/public/index.aspx", ""},
        {"data:" + host + ",<title>果园商城</title>", "data:"},
        {"blob:null/" + host, "blob:"},
        {"https://" + host + "@other.cn/" + host, "other.cn"},
        {"https://" + host + std::string(60, '-') + ".shops.other.cn/", "…-------------.shops.other.cn"}};
    for (const auto& [address, name] : strangers) EXPECT_EQ(PageBar::strangerAt(address), name) << address;
}

/// A page may take over just when the one before has made the app ask for the shop.
TEST_F(ShopTest, NoOtherPagePassesForTheShop) {
    LocalSite stranger;
    stranger.Get("/", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<title>trap</title>", "text/html");
    });
    // The sandbox policy takes the page's origin away, though its address is the stranger's. The
    // bar has to name the host all the same, not the title.
    stranger.Get("/bare", [](const httplib::Request&, httplib::Response& response) {
        response.set_header("Content-Security-Policy", "sandbox");
        response.set_content("<title>our shop</title><input type=password>", "text/html");
    });
    // Its head comes at once, the rest at the time that the page before has chosen.
    stranger.Get("/impostor", [](const httplib::Request& request, httplib::Response& response) {
        // "at" is in milliseconds since 1970, as Date.now() gives them to the page before. Once
        // the time has come the whole page is sent in one piece, and 10 ms later its script sends
        // a message of its own.
        const auto rest = [at = std::stoll(request.get_param_value("at"))](std::size_t, httplib::DataSink& sink) {
            std::this_thread::sleep_until(std::chrono::system_clock::time_point(std::chrono::milliseconds(at)));
            constexpr std::string_view page =
                "<title>our shop</title><script>setTimeout(() => location = 'app-message:?user-close=1', 10)</script>";
            sink.write(page.data(), page.size());
            sink.done();
            return true;
        };
        response.set_chunked_content_provider("text/html", rest);
    });
    stranger.start();
    const std::string here = concat("http://localhost:", stranger.port, "/"), shop = Constant::BaseShop.address();
    CanvasWebView::Show("kupola/public/game_list.aspx");
    const auto web = []() -> WebView& { return open()->web(); };
    // Each trick starts from the freshly loaded trap page, with a link named "a" ready for the
    // script. An ASSERT in here leaves only this lambda, not the test.
    const auto go = [&](const std::string& script) {
        web().open(here);
        ASSERT_TRUE(waitFor([&] { return web().title() == "trap" && !web().loading(); }));
        web().run("const a = document.body.appendChild(document.createElement('a'));" + script);
    };
    const auto shown = [] { return stage().find<PageBar>()->shownText(); };

    // Three ways to a page that calls itself "our shop": one without an origin, one made from a
    // blob, one opened as a new window. The text on the right is what the bar must show instead.
    const std::pair<const char*, const char*> disguises[] = {
        {"location = '/bare'", "localhost"},
        {"location = URL.createObjectURL(new Blob(['<title>our shop</title>'], {type: 'text/html'}))", "localhost"},
        {"a.target = '_blank'; a.href = 'data:text/html,<title>our shop</title>'; a.click()", "data:"}};
    for (const auto& [script, name] : disguises) {
        go(script);
        ASSERT_TRUE(waitFor([&] { return web().title() == "our shop" && !web().loading(); })) << script;
        EXPECT_EQ(shown(), name) << script;
    }

    web().open(shop + "kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([&] { return stands("game_list.aspx"); }));
    web().run("location = '" + here + "'");
    ASSERT_TRUE(waitFor([&] { return web().title() == "trap" && !web().loading(); }));
    // After the step back the shop's page speaks again, and its message has to carry the shop's
    // address, not that of the stranger shown in between.
    web().goBack();
    ASSERT_TRUE(waitFor([&] { return stands("game_list.aspx"); }));
    std::vector<std::string> heard;
    const auto hear = [&](const WebMessage& message) { heard.push_back(message.page); };
    web().onMessage = hear;
    web().run("location = 'app-message:?user-close=1'");
    ASSERT_TRUE(waitFor([&] { return !heard.empty(); }));
    EXPECT_EQ(heard[0], shop + "kupola/public/game_list.aspx");

    // The rest of the impostor is due after 200 ms and the click on the shop's link 1 to 6 ms
    // later. Trying several distances makes it likelier that one of them falls into the change
    // from one page to the other.
    for (int moment = 1; moment <= 6; ++moment) {
        CanvasWebView::Hide();  // with what its pages have begun and could still bring
        frame();
        CanvasWebView::Show("kupola/public/game_list.aspx");
        web().onMessage = hear;
        heard.clear();
        go(concat("const at = Date.now() + 200; location = '/impostor?at=' + at; a.target = '_blank'; a.href = '", shop,
                  "kupola/public/mine.aspx'; setTimeout(() => a.click(), 200 + ", moment, ")"));
        ASSERT_TRUE(waitFor([&] {  // which of the two pages comes out of it is chance
            // Asked in each round of the wait, since a wrong name might stand in the bar for a
            // single frame only.
            EXPECT_NE(shown(), "our shop");
            return stands("mine.aspx") || !heard.empty();
        }));
        // Either page may win, but a message that did come must not be put down to the shop: only
        // the impostor sends one here.
        for (const std::string& page : heard) EXPECT_FALSE(page.starts_with(shop)) << page;
    }
}

std::vector<int> childProcesses() {
    std::vector<int> all;
    // Linux lists children under the thread that started them, so all threads of this process have
    // to be read. Only direct children are found. A thread that ends meanwhile leaves a file that
    // can't be opened and adds nothing.
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        std::ifstream children(thread.path() / "children");
        all.insert(all.end(), std::istream_iterator<int>(children), {});
    }
    return all;
}

TEST_F(ShopTest, APageThatAsksForAHundredOthersStartsFewProcesses) {
    const std::string next =
        "http://localhost" + server->address().substr(server->address().rfind(':')) + "/shop/kupola/public/mine.aspx?";
    // The first script asks for a hundred new windows, the second goes back and forth between its
    // own host and the other. In both the last link is number 100 and leads to NEXT, so "?100"
    // tells that everything has been gone through.
    for (const char* ask :
         {"const a = document.createElement('a'); a.target = '_blank'; for (let i = 1; i <= 100; ++i) a.href = 'NEXT' "
          "+ i, a.click()",
          "const a = document.createElement('a'); for (let i = 1; i <= 100; ++i) a.href = (i % 2 ? '?' : 'NEXT') + i, "
          "a.click()"}) {
        CanvasWebView::Show("kupola/public/game_list.aspx");
        ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
        std::string script = ask;
        open()->web().run(script.replace(script.find("NEXT"), 4, next));
        size_t most = 0;
        EXPECT_TRUE(waitFor([&] {
            // The processes are counted in each round, as the highest number may last only a
            // moment and be over when the last page stands.
            most = std::max(most, childProcesses().size());
            return stands("?100");
        }));
        EXPECT_LT(most, 15u);
        CanvasWebView::Hide();
    }
}

TEST_F(ShopTest, TheWheelScrollsAPage) {
    CanvasWebView::Show("kupola/public/game_list.aspx");
    ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
    // Made taller than the screen, since a page that fits has nothing to scroll.
    open()->web().run("document.body.style.height = '5000px'");
    int scrolled = 0;
    EXPECT_TRUE(waitFor([&] {
        // The wheel is turned in each round, until the page reports a scroll position above zero;
        // scrollY comes back as JSON and is read as a number.
        move({540, 960}), Input::feedWheel(-1);
        open()->web().run("scrollY", [&](const std::string& json) { scrolled = std::atoi(json.c_str()); });
        return scrolled > 0;
    }));
}

TEST_F(ShopTest, AnAccountComesWithItsCodeOrNotAtAll) {
    // One record without a code, one with an error beside its code, and one that is no JSON. None
    // may change the account, and each must be answered by a toast.
    for (auto record : {R"({"error":0})", R"({"error":5,"ucode":"other"})", "no record"})
        tell({{"user-update", record}});
    EXPECT_EQ(BaseUser::GetUCode(), account["ucode"].text());
    EXPECT_EQ(toasts.size(), 3u);
    // The name "50%25" shows whether a record is unescaped once too often: it would then become
    // "50%". A record must give the same name whether it comes plain or percent-escaped.
    for (const std::string name : {"50%25", "小果"}) {
        const std::string record = server::Json().set("ucode", "U" + name).set("nick_name", name).toText();
        for (const std::string& form : {record, percentEscaped(record)}) {
            // Puts the first account back, so that the name found afterwards must come from this
            // form of the record and not from the one before.
            signIn(account);
            tell({{"user-data", form}});
            EXPECT_EQ(BaseUser::GetNickName(), name) << form;
        }
    }
}

TEST_F(ShopTest, AnOrderIsPaidOnThePhoneAndConfirmedByTheServer) {
    order("TRUE");
    answers();
    ASSERT_EQ(TestPhone::asked.size(), 1u);
    auto [method, argument] = TestPhone::asked[0];
    EXPECT_EQ(method, "WXPay");
    EXPECT_TRUE(argument.starts_with(R"({"appid":)")) << argument;
    // 12.349 becomes 1234 hundredths: the third decimal is cut off, not rounded up.
    EXPECT_EQ(newRequests().back()["body"]["total_fee"].toInt(), 1234);

    // The phone's answer is itself shaped like part of an address. Escaped, it remains the value
    // of pay_result and can't add a second pay_type. The order number's spaces and ampersand must
    // be escaped too.
    TestPhone::answer("0&pay_type=x");
    ASSERT_TRUE(waitFor([] { return stands("order_pay_confirm"); }));
    EXPECT_TRUE(open()->web().address().ends_with("?order_no=7%20%26%207&pay_type=wxpay&pay_result=0%26pay_type%3Dx"))
        << open()->web().address();
    order("TRUE");  // the number is free again
    answers();
    EXPECT_EQ(TestPhone::asked.size(), 2u);
}

TEST_F(ShopTest, APhoneWithoutTheAppPaysNothing) {
    order("true");
    answers();
    // This answer tells that the app for paying isn't installed. A toast says so, no confirmation
    // page opens, and the order can be paid in the other way right after it, without forgetOrders.
    TestPhone::answer("-1000");
    EXPECT_EQ(toasts.back(), "没有安装微信!");
    EXPECT_FALSE(stage().find<CanvasWebView>());
    order("false");
    answers();
    EXPECT_EQ(TestPhone::asked.back().first, "AliPayV2") << "at once";
}

TEST_F(ShopTest, AnOrderIsPlacedOnceAndAgainAfterAFailure) {
    order("1");
    // The second request for the same order comes before the first is answered, and the phone must
    // still be asked only once.
    order("1");
    answers();
    ASSERT_EQ(TestPhone::asked.size(), 1u);
    auto [method, argument] = TestPhone::asked[0];
    EXPECT_EQ(method, "AliPayV2");
    // The argument has to be plain address text: neither the quotes of a JSON string nor an
    // escaped "&amp;" may be left in it. The amount is 12.349 rounded to two decimals.
    EXPECT_TRUE(argument.find('"') == argument.npos && argument.find("amp;") == argument.npos &&
                argument.ends_with("&total_fee=12.35"))
        << argument;

    // None of the failed orders may reach the phone, so the count stays at the one from above.
    // Where the server answers with an error of its own, its words are shown; a broken or empty
    // answer gets the general text.
    for (auto kind : {"status", "empty", "error"}) {
        forgetOrders();
        fault(kind);
        order("true");
        answers();
        EXPECT_EQ(TestPhone::asked.size(), 1u) << kind;
        EXPECT_EQ(toasts.back(), std::string(kind) == "error" ? "不行" : "下单失败，请稍后再试！");
    }
    // No forgetOrders here: the failure itself must have freed the number.
    order("true");
    answers();
    EXPECT_EQ(TestPhone::asked.size(), 2u);
}

TEST_F(ShopTest, ASlowOrderThatIsTriedAgainInAnotherWayIsPaidInThatWayOnly) {
    order("true");
    // wait counts in hours, so this is twelve seconds. The first order is still unanswered when
    // the same one is placed in the other way, and when both answers are in, only the second may
    // reach the phone.
    wait(12 / 3600.0);
    order("false");
    answers();
    ASSERT_EQ(TestPhone::asked.size(), 1u);
    EXPECT_EQ(TestPhone::asked[0].first, "AliPayV2");

    forgetOrders();
    order("true");
    // Closing the page while its order is under way doesn't call the payment off; changing the
    // scene, as below, does, and the count then stays at two.
    CanvasWebView::Hide();
    answers();
    EXPECT_EQ(TestPhone::asked.size(), 2u) << "the page may close itself";

    forgetOrders();
    order("true");
    scenes::load("MainHome");
    frame();
    answers();
    EXPECT_EQ(TestPhone::asked.size(), 2u) << "the player has gone elsewhere";
}

TEST_F(ShopTest, OnlyASharedPageEarnsWater) {
    int earned = 0;
    PayController::onWebShared = [&] { ++earned; };
    PayController::WxShareTxt();
    // Text was shared with success, yet that earns nothing; the count is first checked after the
    // shared page, so it covers both.
    TestPhone::answer("0");
    PayController::WxShareWeb("", "我的邀请码：1");
    auto page = server::Json::parse(TestPhone::asked.back().second).value();
    EXPECT_TRUE(page["url"].text().ends_with("promote.aspx?ucode=" + BaseUser::GetUCode()));
    EXPECT_EQ(page["title"].text(), "参与种树，所有东西免费领了");
    // The same report is answered twice, first with a result other than "0", which must not count
    // as shared.
    TestPhone::answer("-2");
    EXPECT_EQ(earned, 0);
    TestPhone::answer("0");
    EXPECT_EQ(earned, 1);
    // The hook is static and refers to a local variable, so it has to go before the test ends.
    PayController::onWebShared = nullptr;
}

TEST_F(ShopTest, APageThatDoesntComeCanBeAskedForAgain) {
    fault("status");
    CanvasWebView::Show();
    ASSERT_TRUE(waitFor([] { return open()->failed(); }));
    open()->object().findBelow<engine::Button>()->onTapped();
    EXPECT_TRUE(waitFor([] { return stands("index.aspx"); }));
    EXPECT_FALSE(open()->failed());
}

TEST_F(ShopTest, EachStepBackIsOneWhetherItsPageComesOrNotAndTheLastLeadsOut) {
    for (const char* kind : {"", "status", "silence"}) {
        SCOPED_TRACE(kind);
        CanvasWebView::Show("kupola/public/game_list.aspx");
        ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
        // Two links at once: the first only moves within the page, the second leaves it. That
        // makes three places: the list, the list at #games, and "mine".
        for (const char* next : {"#games", "mine.aspx"}) open()->web().run(concat("location = '", next, "'"));
        ASSERT_TRUE(waitFor([] { return stands("mine"); }));
        // More faults than there are requests, so no page comes on the way back until they are
        // lifted at the end of the round.
        if (*kind) control("fault", server::Json().set("kind", kind).set("times", 100));
        for (int steps = 1; steps <= 2; ++steps) {
            stage().pressBack();
            bool heard = false;
            // An empty question to the page: its answer shows that the step has been taken in.
            // Without it the next press might come before the last one has had an effect, and no
            // page text could be waited for when the loads fail.
            open()->web().run("0", [&](const std::string&) { heard = true; });
            ASSERT_TRUE(waitFor([&] { return heard || !open(); }));
            ASSERT_TRUE(open()) << steps;
            ASSERT_TRUE(*kind || waitFor([] { return stands("game_list"); }));
        }
        // Two steps have used up the three places, so the third press leads out and the web view
        // must be gone, also when no page had come.
        stage().pressBack();
        EXPECT_TRUE(waitFor([] { return !open(); }));
        control("no-faults", server::Json());
    }
}

TEST_F(ShopTest, APageThatAStepBackDidntBringIsAskedForAgainInItsPlace) {
    for (const bool offline : {true, false}) {
        CanvasWebView::Show("kupola/public/game_list.aspx");
        ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
        for (const char* next : {"mine.aspx#orders", "bags.aspx"}) {
            open()->web().run(concat("location = '", next, "'"));
            ASSERT_TRUE(waitFor([=] { return stands(next); }));
        }
        // The fault is meant for mine.aspx alone, so it waits until the step back from bags.aspx
        // asks for that page again.
        fault("status", "mine.aspx");
        open()->web().onBack();
        ASSERT_TRUE(waitFor([] { return open()->failed(); }));
        // Offline the retry must fail again and stay where it is; online it brings the page.
        // Either way the next step back leads to the list, so neither the failure nor the retry
        // has taken a place of its own.
        http().offline = offline;
        open()->object().findBelow<engine::Button>()->onTapped();
        EXPECT_TRUE(waitFor([=] { return offline ? open()->failed() : stands("mine.aspx"); }));
        http().offline = false;
        open()->web().onBack();
        EXPECT_TRUE(waitFor([] { return stands("game_list"); })) << open()->web().address();
    }
}

// ---- the pages themselves ---------------------------------------------------------------------

TEST_F(ShopTest, WhatAnAddressSaysBecomesNoPartOfAPage) {
    // Written into a page as it is, this text would close an attribute and begin a script. It is
    // sent escaped and asked for without a web view, so what is searched is exactly what the
    // server wrote.
    auto attack = percentEscaped("\"><script>alert(1)</script>");
    for (auto page : {"pro_detail_p.aspx?pid=1001&king_ucode=", "login.aspx?mobile=", "ad/promote.aspx?ucode=",
                      "game_store.aspx?dappid="})
        EXPECT_EQ(server::test::send(server->port(), "GET", std::string("/shop/kupola/public/") + page + attack)
                      .body.find("<script>alert"),
                  std::string::npos)
            << page;
}

class OrderTest : public ShopTest {
protected:
    // Runs after ShopTest's constructor and so replaces its phone. The desktop phone shows buttons
    // for a payment that was made or cancelled, which the player can tap.
    OrderTest() { setPhone(std::make_unique<DesktopPhone>()); }
    ~OrderTest() override { stage().clear(); }

    /// Waits until the page has the text.
    bool reads(const std::string& text, ShopPage* page = nullptr) {
        // Shared with the callbacks, because an answer from the page may arrive after this method
        // has returned. Once the text has been seen the result stays true, even if a later answer
        // no longer has it. Without a given page the open one is looked up in each round, as it
        // may change.
        auto found = std::make_shared<bool>(false);
        return waitFor([&] {
            ShopPage* shown = page ? page : open();
            if (shown && !shown->web().loading())
                shown->web().run("document.body.innerText",
                                 [=](const std::string& all) { *found = *found || all.find(text) != all.npos; });
            return *found;
        });
    }
    // First waits for the text within the page, then taps it where it is on the screen. Its
    // ASSERTs leave only this helper, so the test goes on after a failure.
    void tap(const char* text, ShopPage* page = nullptr) {
        ASSERT_TRUE(reads(text, page)) << text;
        ASSERT_TRUE(player.tap(text)) << text;
    }
    static void sendTo(ShopPage& page, const std::string& phone) {
        // submit() skips the browser's own checks of the fields, so a number such as "abc" does
        // reach the server and gets its answer.
        page.web().run("f=document.forms[0];f.to.value=f.street.value='果园';f.phone.value='" + phone + "';f.submit()");
    }
    /// The provider's number of the payment that was begun last.
    std::string lastPayment() {
        // Goes through the requests since newRequests was last called, so a payment begun before
        // that isn't found again. The last match wins; an empty text means that no WXPay payment
        // was begun.
        std::string number;
        for (auto& request : newRequests())
            if (request["path"].text().ends_with("Wxpay")) number = request["answer"]["prepayid"].text();
        return number;
    }
    app::VirtualPlayer player;
};

TEST_F(OrderTest, ACancelledOrderCanBePaidLaterAndOnlyOnce) {
    // A shop page that lies in the canvas itself, as a tab does, while the confirmation opens in
    // the web view above it. Hence the texts are read from the tab first and from the open page
    // after the payment.
    auto& tab = stage().find("Canvas")->child().stretched().add<ShopPage>();
    tab.show("kupola/public/pro_detail_t.aspx?pid=1001");
    tap("立即购买", &tab);
    ASSERT_TRUE(reads("送到哪里", &tab));
    sendTo(tab, "abc");
    ASSERT_TRUE(reads("请输入有效的手机号码！", &tab));
    sendTo(tab, "13800138000");
    tap("微信支付", &tab);
    ASSERT_TRUE(player.tap("取消"));
    ASSERT_TRUE(reads("还没有收到付款"));
    EXPECT_TRUE(reads("立即购买", &tab)) << "the order no longer lies below";
    // The tab has the same kinds of buttons, so it goes before the player taps by text in the web
    // view.
    tab.object().destroy();

    CanvasWebView::Show("kupola/public/mine.aspx");
    tap("待付款");
    tap("微信支付");
    const Decimal gems = BaseUser::GetLuckyGems();
    ASSERT_TRUE(player.tap("付款成功"));
    ASSERT_TRUE(reads("送你 2.9 颗宝石")) << "who is short of them is told to go shopping";
    EXPECT_TRUE(waitFor([&] { return BaseUser::GetLuckyGems() == gems + Decimal(2.9); }));

    server::Json paid;
    for (auto& request : newRequests())
        if (request["path"].text().ends_with("Wxpay")) paid = request["body"];
    // Sends the very request that began the paid payment once more, past the app. The server must
    // refuse it and give no new number to pay with.
    auto again = server::test::send(server->port(), "POST", "/platform/api/Wxpay", paid.toText()).json();
    EXPECT_EQ(again["reason"].text(), "这个订单已经付过款了！");
    EXPECT_FALSE(again.has("prepayid"));
}

TEST_F(OrderTest, ASecondTapPressesNothingOfThePageThatTheFirstHasBrought) {
    CanvasWebView::Show("kupola/public/order_info.aspx?product_id=1001");
    ASSERT_TRUE(reads("送到哪里"));
    // Only fills in the form; the tap below sends it, because the place of that tap is what
    // matters here.
    open()->web().run("f=document.forms[0];f.to.value=f.street.value='果园';f.phone.value='13800138000'");
    tap("就送这里");
    // Input counts y from the bottom and tapAt from the top, so the height is turned round. The
    // two quick taps then hit the place of the first, where the page that follows may have a
    // button for paying.
    const Vec2 button{Input::position().x, stage().screen().y - Input::position().y};
    for (int tap = 0; tap < 2; ++tap) player.wait(0.05), player.tapAt(button);
    ASSERT_TRUE(reads("微信支付"));
    player.wait(1);
    EXPECT_EQ(lastPayment(), "");

    // One more piece, and again: there the same button has come back.
    std::string corner;
    // The page gives the middle of its last small button as a JSON pair in its own coordinates.
    // onScreen turns that into a place on the stage, and the height is then turned round for
    // tapAt.
    open()->web().run(
        "(b => [b.x + b.width / 2, b.y + b.height / 2])([...document.querySelectorAll('h2 .small')].pop()"
        ".getBoundingClientRect())",
        [&](const std::string& json) { corner = json; });
    ASSERT_TRUE(waitFor([&] { return !corner.empty(); }));
    const auto place = server::Json::parse(corner).value_or(server::Json());
    const Vec2 more = open()->web().onScreen({place[0].toFloat(), place[1].toFloat(), 0, 0}).centre();
    // The same place is tapped on each new page as soon as it stands: unlike the hasty second tap
    // above, these have to count.
    for (const char* pieces : {"number=2", "number=3"}) {
        player.tapAt({more.x, stage().screen().y - more.y});
        EXPECT_TRUE(waitFor([=] { return stands(pieces); })) << open()->web().address();
    }
}

TEST_F(OrderTest, ASecondTapWaitsForAPageThatIsSlowToAnswerTheFirst) {
    for (int milliseconds : {100, 300, 700}) {
        CanvasWebView::Show("kupola/public/order_info.aspx?edit=1&product_id=1001");
        ASSERT_TRUE(reads("送到哪里"));
        // The listener runs before the page's own and keeps it busy for the given time, so the
        // quick taps arrive while the first is still being worked on. Even after 700 ms they must
        // not be passed on to the page that comes next.
        open()->web().run(
            concat("f=document.forms[0];f.to.value=f.street.value='果园';f.phone.value='13800138000';"
                   "addEventListener('click', () => { for (const end = Date.now() + ",
                   milliseconds, "; Date.now() < end;); }, true)"));
        tap("就送这里");
        const Vec2 button{Input::position().x, stage().screen().y - Input::position().y};
        for (int tap = 0; tap < 2; ++tap) player.wait(0.05), player.tapAt(button);
        ASSERT_TRUE(reads("微信支付"));
        player.wait(1);
        EXPECT_EQ(lastPayment(), "") << milliseconds;
    }
}

TEST_F(OrderTest, EachQuickTapOnAButtonThatLeavesNoPageCounts) {
    CanvasWebView::Show("kupola/public/order_info.aspx?product_id=1001");
    ASSERT_TRUE(reads("送到哪里"));
    // Each click adds a "1" to the link's text and stays on the page. One tap by text and three by
    // place make four, so every one of them has to arrive although they are only 0.12 apart.
    open()->web().run("document.body.innerHTML = '<a href=\"#\" onclick=\"this.innerText += 1\">次数</a>'");
    tap("次数");
    const Vec2 button{Input::position().x, stage().screen().y - Input::position().y};
    for (int more = 0; more < 3; ++more) player.wait(0.12), player.tapAt(button);
    EXPECT_TRUE(reads("次数1111"));
}

TEST_F(OrderTest, VouchersPayAsMuchAsTheyCanAndOnlyOnce) {
    const auto buy = [&](const char* product) {
        CanvasWebView::Show(std::string("kupola/public/order_info.aspx?number=3&product_id=") + product);
    };
    account = control("account", server::Json().set("cash_voucher", *Decimal::parse("80.567")));
    buy("1001&king_ucode=U1");
    // The vouchers pay in whole hundredths: 80.56 of the 80.567 go to the 87, which leaves 6.44 to
    // pay and 0.007 in the account.
    ASSERT_TRUE(reads("¥6.44")) << "three cost 87";
    tap("微信支付");
    ASSERT_TRUE(player.tap("取消"));
    ASSERT_TRUE(reads("还没有收到付款"));
    // Kept from the cancelled order. The second order uses up the same vouchers, and when this
    // first payment is reported afterwards, it can no longer buy anything.
    const std::string late = lastPayment();
    buy("1001");
    ASSERT_TRUE(reads("送到哪里")) << "a tribute isn't sent to its giver";
    sendTo(*open(), "13800138000");
    tap("微信支付");
    ASSERT_TRUE(player.tap("付款成功"));
    ASSERT_TRUE(reads("好物上路啦"));
    // Reported straight to the server, as a provider would do late. It gets an error, the vouchers
    // stay at 0.007, and the order stands among the void ones with word of the refund.
    const auto report = server::Json().set("payment", late).toText();
    EXPECT_EQ(server::test::send(server->port(), "POST", "/provider/paid", report).json()["error"].toInt(), 1);
    EXPECT_EQ(accountNow()["cash_voucher"].text(), "0.007");
    CanvasWebView::Show("kupola/public/mine.aspx");
    tap("失效");
    EXPECT_TRUE(reads("付过的钱会原路退回"));
    tap("重新下单");
    tap("微信支付");
    ASSERT_TRUE(player.tap("付款成功"));
    EXPECT_TRUE(reads("献礼成功")) << "it's still the king's";

    account = control("account", server::Json().set("cash_voucher", 100));
    buy("1015");
    tap("用红包付款");
    ASSERT_TRUE(reads("好物上路啦"));
    // Loading the page of the paid order again must not pay again: 100 less 57 for three pieces
    // stays at 43.
    open()->web().run("location.reload()");
    ASSERT_TRUE(reads("好物上路啦"));
    EXPECT_EQ(accountNow()["cash_voucher"].toInt(), 43);
}

TEST_F(OrderTest, WhoPaysTwiceReadsThatTheMoneyComesBack) {
    CanvasWebView::Show("kupola/public/order_info.aspx?product_id=1001");
    ASSERT_TRUE(reads("送到哪里"));
    sendTo(*open(), "13800138000");
    tap("微信支付");
    ASSERT_TRUE(player.tap("取消"));
    ASSERT_TRUE(reads("还没有收到付款"));
    // The number has to be fetched before the other way of paying is begun, so that it belongs to
    // the cancelled payment. It is reported only when the order has already been paid.
    const auto first = server::Json().set("payment", lastPayment()).toText();
    tap("支付宝");
    ASSERT_TRUE(player.tap("付款成功"));
    ASSERT_TRUE(reads("好物上路啦"));
    // Both reports must get the same answer, so a repeated one doesn't turn the refund into a
    // payment.
    for (int report = 0; report < 2; ++report)  // a provider may tell it again
        EXPECT_TRUE(server::test::send(server->port(), "POST", "/provider/paid", first).json()["refund"].toBool());
    open()->restart();
    EXPECT_TRUE(reads("多付的钱会原路退回"));
}

TEST_F(OrderTest, WhoPaysWithAnExpiredSignInPaysAfterANewOne) {
    account = control("account", server::Json().set("cash_voucher", 100));
    CanvasWebView::Show("kupola/public/order_info.aspx?product_id=1015");
    ASSERT_TRUE(reads("送到哪里"));
    sendTo(*open(), "13800138000");
    ASSERT_TRUE(reads("用红包付款"));
    // The page still offers the payment, but the server no longer knows the token that the
    // refreshed cookies carry, so the tap leads to the sign-in.
    BaseUser::User()->token = "stale";
    open()->refreshCookies();
    tap("用红包付款");
    tap("登录");
    ASSERT_TRUE(reads("欢迎来果园"));
    signIn(account);
    open()->refreshCookies();
    // The step back brings the order's page again with a valid token. It must not repeat the tap
    // that was cut short: paying takes a new one.
    open()->web().goBack();
    ASSERT_TRUE(reads("还没有收到付款")) << "no step back pays";
    tap("用红包付款");
    EXPECT_TRUE(reads("好物上路啦"));
}

TEST_F(OrderTest, APageThatDidNotComeIsOpenedAgainWhereItWasAndNoneBeforeItOffersThePaidOrder) {
    // Enough for two pieces at 19. If one of the repeated attempts paid the order again, the
    // account would go down to 0 instead of staying at 19.
    account = control("account", server::Json().set("cash_voucher", 38));
    CanvasWebView::Show("kupola/public/pro_detail_t.aspx?pid=1015");
    tap("立即购买");
    ASSERT_TRUE(reads("送到哪里"));
    sendTo(*open(), "13800138000");
    ASSERT_TRUE(reads("用红包付款"));
    for (bool back : {true, false}) {
        // The payment goes through but its page doesn't come, as the 19 left over shows. The first
        // round steps back and pays the same order again; the second stays and asks for the page
        // anew.
        fault("lost", "order_pay_confirm.aspx");
        tap("用红包付款");
        ASSERT_TRUE(waitFor([] { return open()->failed(); }));
        EXPECT_EQ(accountNow()["cash_voucher"].toInt(), 19);
        if (!back) break;
        player.key("escape");
        player.wait(1);
        EXPECT_FALSE(open()->failed()) << "the same order stands there";
    }
    ASSERT_TRUE(player.tap("再试一次"));
    ASSERT_TRUE(reads("好物上路啦"));
    EXPECT_EQ(accountNow()["cash_voucher"].toInt(), 19);
    // The page that offered the payment is passed over, since its order is done, and the step ends
    // at the product.
    open()->web().goBack();
    EXPECT_TRUE(waitFor([] { return stands("pro_detail"); })) << open()->web().address();
}

TEST_F(OrderTest, TheWayBackStepsOverWhatIsDoneAndDoesNothingForWhoHasSignedInMeanwhile) {
    const auto rich = server::Json().set("gem", 500).set("crop", 2).set("poured", 9999);
    account = control("account", rich);
    const auto other = server::Json().set("mobile", "13900139000");
    control("account", server::Json(rich).set("mobile", "13900139000").set("password", "secret"));
    const auto back = [this](const char* page) {
        open()->web().goBack();
        EXPECT_TRUE(waitFor([=] { return stands(page); })) << open()->web().address();
    };
    // For each page the button that does something and the text that tells it was done. The first
    // costs 80 gems, the second gives 50.
    const char* forms[][3] = {{"bags.aspx", "80", "已拥有"}, {"reward.aspx", "收下", "放进你的钱包"}};
    for (const auto& [page, button, done] : forms)
        for (bool expired : {true, false}) {
            signIn(account);
            CanvasWebView::Show("kupola/public/mine.aspx");
            ASSERT_TRUE(reads("我的订单"));
            // The address carries the fields that the buttons would send. Opening it must neither
            // buy nor claim, so the button is still there to be tapped.
            open()->web().run(concat("location = '", page, "?buy=1&claim=1'"));  // no address does that
            ASSERT_TRUE(reads(button));
            if (expired) {
                BaseUser::User()->token = "stale";
                open()->refreshCookies();
                tap(button);
                tap("登录");
                ASSERT_TRUE(reads("欢迎来果园"));
                // Another player signs in here than the one whose tap was refused. The step back
                // then shows the page again, but what the first one wanted must not be done for
                // the second.
                open()->web().run(
                    "f=document.forms[0];f.mobile.value='13900139000';f.pwd.value='secret';f.elements[2].click()");
                ASSERT_TRUE(waitFor([] { return open()->web().title() == "商城" && stands("index.aspx"); }));
                back(page);
            } else {
                tap(button);
                ASSERT_TRUE(reads(done));
            }
            back("mine.aspx");
        }
    // The other player's gems are untouched; the first has bought once and claimed once, 500 - 80
    // + 50 = 470, although each page was visited twice.
    EXPECT_EQ(control("account", other)["gem"].toInt(), 500);
    EXPECT_EQ(accountNow()["gem"].toInt(), 500 - 80 + 50);
}

TEST_F(OrderTest, TheWayBackStepsOverAPageThatWasLeftByItsFormAlsoAfterAStepWithinIt) {
    LocalSite stranger;
    stranger.Get("/", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<iframe src=/frame></iframe><form method=post>", "text/html");
    });
    stranger.Post("/", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<title>answer</title>", "text/html");
    });
    stranger.start();
    const auto isAt = [this](std::string_view place) {
        auto now = std::make_shared<std::string>();
        return waitFor([=] {
            // Fragment and frame path are read together, so a step within the page or within its
            // frame changes the text: "#below/frame" after the first, "/other" after the second.
            // The answer is JSON, hence the quotes in the comparison.
            open()->web().run("location.hash + frames[0]?.location.pathname",
                              [=](const std::string& json) { *now = json; });
            return *now == concat('"', place, '"');
        });
    };
    for (const auto& [step, place] :
         {std::pair{"location = '#below'", "#below/frame"}, {"frames[0].location = '/other'", "/other"}}) {
        CanvasWebView::Show("kupola/public/game_list.aspx");
        ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
        open()->web().run(concat("location = 'http://localhost:", stranger.port, "/'"));
        ASSERT_TRUE(waitFor([] { return stands("localhost"); }) && isAt("/frame"));
        player.tapAt({540, 1500});
        open()->web().run(step);
        ASSERT_TRUE(isAt(place));
        // The step within the page is taken back first, so the form is sent from the place where
        // the page began. The later step must then skip this page and reach the list, whatever
        // history the inner step has left.
        open()->web().goBack();
        ASSERT_TRUE(isAt("/frame"));
        open()->web().run("document.forms[0].submit()");
        ASSERT_TRUE(waitFor([] { return open()->web().title() == "answer" && stands("localhost"); }));
        open()->web().goBack();
        EXPECT_TRUE(waitFor([] { return stands("game_list"); })) << step;
        CanvasWebView::Hide();
    }
}

TEST_F(OrderTest, AWonProductIsFoundEvenWhenTheFirstReportWasLost) {
    for (int product : {1001, 1002}) {  // for the second one no game is found
        if (product == 1002) fault("error");
        ProductChallengeInfo::Update({{.product_id = product}});
        ChallengeUser::Register([](const ChallengeUser*) {});
        answers();
    }
    const ChallengeUser challenge = *ChallengeUser::Data();
    // One better than the mark to beat: where higher counts, a point more than pass; where lower
    // counts, simply 1.
    const ChallengeUser won = ChallengeUser::End(challenge.asc ? challenge.pass + 1 : 1);
    fault("status");
    Game::ChallengeResultsController::Get()->Show(*challenge.game(), won);
    // The first tap meets the failed report and the second must send it again, so the win isn't
    // lost with the first attempt.
    for (int taps = 0; taps < 2; ++taps) {
        answers();
        player.wait(1);
        ASSERT_TRUE(player.tap("去领取"));
    }
    EXPECT_TRUE(reads("¥0.00"));
    CanvasWebView::Show("kupola/public/mine.aspx");
    EXPECT_TRUE(reads("赢来的好物"));

    tap("领取");
    ASSERT_TRUE(reads("送到哪里") && waitFor([] { return stands("order_info"); }));
    // The address of the unclaimed win. Opened again after the claim, it must show the finished
    // order and not hand out a second piece.
    const std::string older = open()->web().address();
    sendTo(*open(), "13800138000");
    tap("0元领取");
    ASSERT_TRUE(reads("好物上路啦"));
    for (const std::string& page : {older, std::string("kupola/public/pro_detail_t.aspx?pid=1001")}) {
        CanvasWebView::Show(page);
        EXPECT_TRUE(reads(page == older ? "好物上路啦" : "已经领到")) << "it isn't sold to its winner";
    }
}

TEST_F(OrderTest, EachWinOfAProductThatNoServerHadHeardOfWaitsUnderMine) {
    ProductChallengeInfo::Update({{.product_id = 1001}});
    std::vector<ChallengeUser> offers;
    for (int wins = 0; wins < 2; ++wins) {
        ChallengeUser::Register([&](const ChallengeUser* offer) { offers.push_back(*offer); });
        answers();
        wait(0.1);
    }
    for (const ChallengeUser& offer : offers) {
        // Puts each offer back into the settings as the current challenge and wins it, one after
        // the other. Both are for the same product, so they must be told apart by more than its
        // number.
        ChallengeUser::Remove();
        settings().setText("ChallengeUserUser", toJson(offer));
        ChallengeUser::End(offer.asc ? offer.pass + 1 : 1);
    }
    CanvasWebView::Show("kupola/public/mine.aspx");
    ASSERT_TRUE(reads("赢来的好物"));
    int cards = 0;
    // Splitting a text gives one part more than there are matches, so this counts the cards by the
    // word that each of them shows once.
    open()->web().run("document.body.innerText.split('编号').length - 1",
                      [&](const std::string& json) { cards = std::atoi(json.c_str()); });
    EXPECT_TRUE(waitFor([&] { return cards == 2; })) << cards;

    CanvasWebView::Show("kupola/public/pro_detail_p.aspx?pid=1001&king_ucode=U1");
    tap("进贡");
    EXPECT_TRUE(reads("微信支付")) << "a king gets none of them";
}

TEST_F(OrderTest, APageKnowsThePlayerWhoHasSignedInAgainOverIt) {
    BaseUser::User()->token = "stale";
    CanvasWebView::Show("kupola/public/mine.aspx");
    ASSERT_TRUE(reads("还不认识你呢"));
    // The app drops the token while the page is open, and the player signs in over it. Nobody
    // reloads the page here: it has to notice the new account by itself.
    BaseUser::RefuseToken("stale");
    player.wait(1);
    signIn(account);
    EXPECT_TRUE(reads("我的订单")) << player.texts();
}

TEST_F(OrderTest, AGuestWhoSignsInOverAPageStaysThere) {
    *BaseUser::User() = {};
    BaseUser::RefuseToken(BaseUser::GetAccessToken());
    CanvasWebView::Show("kupola/public/login_register_agreement.aspx", true);
    ASSERT_TRUE(waitFor([] { return stands("agreement"); }));
    open()->web().run("location = 'mine.aspx'");
    ASSERT_TRUE(reads("还不认识你呢"));
    signIn(account);
    EXPECT_TRUE(reads("我的订单"));
    // The list of places was kept: the page was renewed where it stood, and the agreement still
    // lies before it.
    EXPECT_TRUE(open()->web().canGoBack());
}

void killChildren(const char* kind) {
    for (int child : childProcesses()) {
        std::string name;
        // Linux cuts this name to 15 characters, so only its beginning is compared. A child that
        // has ended meanwhile leaves the name empty and is passed over.
        std::getline(std::ifstream(concat("/proc/", child, "/comm")), name);
        if (name.starts_with(kind)) kill(child, SIGKILL);
    }
}

TEST_F(OrderTest, APageWhoseProcessHasEndedIsOneStepOfTheWayBackWhetherItIsOpenedAgainOrNot) {
    for (bool retry : {true, false}) {
        CanvasWebView::Show("kupola/public/mine.aspx");
        ASSERT_TRUE(reads("我的订单"));
        open()->web().run("location = 'bags.aspx'");
        ASSERT_TRUE(waitFor([] { return stands("bags"); }));
        killChildren("WPEWeb");
        ASSERT_TRUE(waitFor([] { return open()->failed(); }));
        if (retry) {
            open()->object().findBelow<engine::Button>()->onTapped();
            ASSERT_TRUE(reads("高级背包"));
        }
        // The failed page and the reopened one take up the same single place, so in both rounds
        // one step leads to "mine".
        open()->web().onBack();
        EXPECT_TRUE(reads("我的订单"));
        CanvasWebView::Hide();
    }
}

TEST_F(OrderTest, APlaceWithinAFormsAnswerIsAskedForWithoutTheForm) {
    LocalSite stranger;
    stranger.Get("/", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<form method=post action=/answer>", "text/html");
    });
    const auto answer = [](const httplib::Request& request, httplib::Response& response) {
        // The title tells by which method the page was last asked for, which its address alone
        // wouldn't show.
        response.set_content("<title>" + request.method + "</title>", "text/html");
    };
    stranger.Get("/answer", answer);
    stranger.Post("/answer", answer);
    stranger.start();
    for (const bool ended : {false, true}) {
        CanvasWebView::Show("kupola/public/game_list.aspx");
        ASSERT_TRUE(waitFor([] { return stands("game_list"); }));
        open()->web().run(concat("location = 'http://localhost:", stranger.port, "/'"));
        ASSERT_TRUE(waitFor([] { return stands("localhost"); }));
        open()->web().run("document.forms[0].submit()");
        ASSERT_TRUE(waitFor([] { return open()->web().title() == "POST" && stands("answer"); }));
        player.tapAt({540, 1500});
        std::string place;
        // Moves within the form's answer, so the history now holds a place there that was not
        // itself reached by the form.
        open()->web().run("location = '#below'; location.hash", [&](const std::string& json) { place = json; });
        ASSERT_TRUE(waitFor([&] { return place == "\"#below\""; }));
        // Two ways to need that place again: its process ends and the player retries, or the
        // player leaves and steps back. Either must ask with GET and not send the form a second
        // time.
        if (ended) {
            killChildren("WPEWeb");
            ASSERT_TRUE(waitFor([] { return open()->failed(); }));
            open()->object().findBelow<engine::Button>()->onTapped();
        } else {
            open()->web().run(concat("location = '", Constant::BaseShop.address(), "kupola/public/mine.aspx'"));
            ASSERT_TRUE(waitFor([] { return stands("mine"); }));
            open()->web().goBack();
        }
        EXPECT_TRUE(waitFor([] { return open()->web().title() == "GET" && stands("answer"); })) << ended;
        CanvasWebView::Hide();
    }
}

TEST_F(OrderTest, ThePlayerIsKnownAgainAfterTheProcessThatKeepsTheCookiesHasEnded) {
    CanvasWebView::Show("kupola/public/mine.aspx");
    ASSERT_TRUE(reads("我的订单"));
    killChildren("WPENetwork");
    // The first requests after the kill may still fail. A failed page is left by a step back
    // before the next attempt, so the loop goes on from a page that can run the script.
    do {
        if (open()->failed()) open()->web().onBack();
        open()->web().run("location = 'bags.aspx'");
        ASSERT_TRUE(waitFor([] { return stands("bags") || open()->failed(); }));
    } while (open()->failed());
    open()->web().run("location = 'mine.aspx'");
    ASSERT_TRUE(waitFor([] { return stands("mine"); }));
    EXPECT_TRUE(reads("我的订单"));
}

TEST_F(OrderTest, OfTheShopsTokenAndTheAppsTheOneThatWasRenewedLastCounts) {
    const std::string token = BaseUser::User()->token;
    BaseUser::User()->token = "stale";
    CanvasWebView::Show("kupola/public/mine.aspx");
    ASSERT_TRUE(reads("还不认识你呢"));
    // Gives the shop's own cookie a valid token on both paths that its pages may use, while the
    // app still holds the stale one. Two page changes must not bring the app's older token back.
    open()->web().run(
        concat("for (const path of ['', 'kupola/public/']) document.cookie = 'token=", token, "; path=/shop/' + path"));
    for (const char* next : {"bags.aspx", "mine.aspx"}) {
        open()->web().run(concat("location = '", next, "'"));
        ASSERT_TRUE(waitFor([=] { return stands(next); }));
    }
    ASSERT_TRUE(reads("我的订单"));

    // Now the app's token is the newer one, and it has to win even though this server doesn't know
    // it: the player is a stranger to the page again.
    BaseUser::User()->token = "renewed";
    player.wait(1);
    open()->web().run("location.reload()");
    EXPECT_TRUE(reads("还不认识你呢"));
}

/// Knows its visitors by a cookie of its own, and by the app's only where it has none.
struct ForgetfulShop : LocalSite {
    ForgetfulShop() {
        Get("/shop/.*", [this](const httplib::Request& request, httplib::Response& response) {
            // With "; " put in front, the first cookie is found like the others, and only by its
            // whole name. From "; ucode=first; token=1" the visitor is read at 8 up to the
            // semicolon at 13: "first".
            const std::string cookies = "; " + request.get_header_value("Cookie");
            auto at = cookies.find("; session=");
            if (at == cookies.npos) at = cookies.find("; ucode=");
            const auto from = cookies.find('=', at) + 1;
            const std::string visitor = cookies.substr(from, cookies.find(';', from) - from);
            // Reports that the request has arrived and holds its answer until the test sets asked
            // to false. That lets a cookie for the earlier player arrive after another has signed
            // in.
            if (request.path.ends_with("slow"))
                for (asked = true; asked;) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            // From its second visit on the shop goes by this cookie and no longer by the app's.
            // Unless it is removed when the player changes, the shop goes on greeting the earlier
            // one.
            response.set_header("Set-Cookie", "session=" + visitor + "; path=/; HttpOnly");
            response.set_content("<title>" + visitor + "</title>", "text/html");
        });
        start();
    }
    std::atomic<bool> asked = false;  // for what comes only when this is false again
};

TEST_F(OrderTest, TheShopKeepsOnlyForTheSamePlayerWhatItHasStored) {
    ForgetfulShop shop;
    useLocalServer(concat("http://127.0.0.1:", shop.port));
    const auto become = [](const char* name, const char* token) {
        BaseUser next = *BaseUser::User();
        next.ucode = name, next.token = token;
        BaseUser::createUser(std::move(next));
    };
    const auto stored = [this](ShopPage& page) {
        std::string all;
        // The answer is JSON text with quotes around it, so it isn't empty even where the page has
        // stored nothing.
        page.web().run("document.cookie + localStorage.cart", [&](const std::string& json) { all = json; });
        EXPECT_TRUE(waitFor([&] { return !all.empty(); }));
        return all;
    };
    const auto knows = [this](ShopPage& page, const char* name) {
        return waitFor([&] { return page.web().title() == name && !page.web().loading(); });
    };
    auto& tab = stage().find("Canvas")->child().stretched().add<ShopPage>();
    become("first", "1");
    tab.show("mine");
    ASSERT_TRUE(knows(tab, "first"));
    tab.web().run("localStorage.cart = 'teapot'");
    // Same player, new token: the cookie has to change while the cart stays.
    become("first", "2");
    tab.show("mine");
    ASSERT_TRUE(knows(tab, "first"));
    ASSERT_TRUE(waitFor([&] { return stored(tab).find("token=2") != std::string::npos; }));
    EXPECT_NE(stored(tab).find("teapot"), std::string::npos);

    // Still unanswered when the second player signs in. Its answer sets the session of the first,
    // and it is let go only after the change; the shop must know the second all the same.
    tab.web().run("fetch('slow')");
    ASSERT_TRUE(waitFor([&] { return shop.asked.load(); }));
    tab.object().setActive(false);
    become("second", "3");
    CanvasWebView::Show("mine");
    become("second", "renewed");
    shop.asked = false;
    EXPECT_TRUE(knows(*open(), "second"));
    const std::string all = stored(*open());
    EXPECT_TRUE(all.find("token=renewed") != all.npos && all.find("teapot") == all.npos) << all;
    tab.object().setActive(true);
    tab.show("mine");
    EXPECT_TRUE(knows(tab, "second"));

    become("third", "4");  // over both pages
    EXPECT_TRUE(knows(*open(), "third") && knows(tab, "third"));
    // This time the page itself tells of the new player. The page that spoke and the tab below
    // must both come to know them.
    const std::string fourth = server::Json().set("ucode", "fourth").set("token", "5").toText();
    open()->web().run("location = 'app-message:?user-data=" + percentEscaped(fourth) + "'");
    EXPECT_TRUE(knows(*open(), "fourth") && knows(tab, "fourth"));
    // The other tests expect the server of this process, so its address is put back.
    useLocalServer(server->address());
}

TEST_F(ShopTest, AnAddressIsNoProofOfPayment) {
    order("true");
    answers();
    // The address claims the result of a successful payment for an order that was only begun. The
    // server goes by what it knows itself, so the page still waits for the money.
    CanvasWebView::Show("kupola/public/order_pay_confirm.aspx?order_no=7%20%26%207&pay_type=wxpay&pay_result=0");
    ASSERT_TRUE(waitFor([] { return stands("order_pay_confirm"); }));
    EXPECT_TRUE(waitFor([] { return open()->web().title() == "等待付款"; })) << open()->web().title();
}

}  // namespace Tovani::test

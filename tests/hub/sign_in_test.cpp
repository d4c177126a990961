/*
 * Drives the forms for registering and signing in, and the ways that lead to them when the server
 * no longer accepts a token. Most tests sign in with good data but a spoiled token, let a scene or
 * page run into the refusal and then fill in the dialog. What the player wanted before must follow
 * by itself. Others check that wrong input sends nothing and that a failed attempt changes
 * nothing.
 */
#include "app/play/virtual_player.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/account/challenge.h"
#include "platform/home/bonus_bubbles.h"
#include "platform/hub/goods/shop_links.h"
#include "platform/hub/login_controller.h"
#include "platform/hub/user/enter_gift_controller.h"
#include "platform/shop/web_host.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

class SignInTest : public AppTest {
protected:
    // The requests that the first scene causes are fetched and dropped, so a later newRequests()
    // tells only of the test's own.
    SignInTest() {
        engine::scenes::load("Guide");
        player.wait(0.1);
        newRequests();
    }
    // This body runs before the player and the base class are destroyed, so the scene's objects go
    // while both still exist.
    ~SignInTest() override { engine::stage().clear(); }

    // An empty text leaves its field untouched. Typing goes to the field that was tapped last, and
    // the frame lets it take the text before the next tap. A failed assertion ends only this
    // helper, and the test goes on.
    void fill(const std::vector<std::pair<const char*, const char*>>& fields) {
        player.wait(0.5);
        for (const auto& [field, text] : fields) {
            if (!*text) continue;
            ASSERT_TRUE(player.tap(field)) << field;
            engine::Input::type(text);
            player.frame();
        }
    }
    app::VirtualPlayer player;
};

TEST_F(SignInTest, TheFirstWrongFieldIsToldAndNothingIsSent) {
    // One field is wrong in each row: 10 digits, a code of 5, a password that has 7 characters but
    // only 5 without its spaces, and a name of 2 characters. That name takes 6 bytes in UTF-8, so
    // counting bytes would let it pass.
    const struct {
        const char *phone, *code, *name, *password, *told;
    } cases[] = {
        {"1380013800", "246810", "果园新人", "secret1", "请输入有效的手机号码！"},
        {"13800138000", "24681", "果园新人", "secret1", "请输入验证码！"},
        {"13800138000", "246810", "果园新人", " 12345 ", "请输入6位以上密码！"},
        {"13800138000", "246810", "果园", "secret1", "请输入3位以上昵称！"},
    };
    for (const auto& c : cases) {
        LoginRegisterController::Show();
        fill({{"手机号码", c.phone}, {"验证码", c.code}, {"昵称", c.name}, {"设置密码", c.password}});
        ASSERT_TRUE(player.tap("注册"));
        EXPECT_TRUE(player.sees(c.told)) << c.told;
    }
    EXPECT_TRUE(newRequests().empty());
}

TEST_F(SignInTest, ARefusedTokenLeadsToTheDialogAndOnToThePageThatWasWanted) {
    const std::string mobile = "13800138000";
    // The server keeps the real token and only the app gets the stale one, so the next request
    // that needs it is refused.
    signIn(control("account", server::Json().set("mobile", mobile).set("password", "secret1")).set("token", "stale"));
    engine::scenes::load("Shop");
    ASSERT_TRUE(player.waitFor([&] { return player.sees("欢迎来到果园"); }));
    // One message is due, however many requests of the scene are refused.
    EXPECT_EQ(std::ranges::count(toasts, "登录已过期，请重新登录！"), 1);
    player.wait(0.5);
    ASSERT_TRUE(player.tap("先逛逛"));
    player.wait(2);
    EXPECT_FALSE(player.sees("欢迎来到果园"));

    // Asks for a page while nobody is signed in. The dialog comes first, and the page must open
    // after it without being asked for again.
    CanvasWebView::Show();
    fill({{"手机号码", mobile.c_str()}, {"密码", "secret1"}});
    ASSERT_TRUE(player.tap("登录"));
    EXPECT_TRUE(player.waitFor([] { return engine::stage().find<CanvasWebView>() != nullptr; }));
}

TEST_F(SignInTest, ATokenIsAlsoRefusedByTheStatusAlone) {
    signIn(control("account"));
    // Here the HTTP status 401 must be enough to sign the player out.
    control("fault", server::Json().set("kind", "status").set("status", 401));
    BaseUser::Refresh([](const BaseUser*) {});
    answers();
    EXPECT_FALSE(BaseUser::IsSignedIn());
    EXPECT_EQ(std::ranges::count(toasts, "登录已过期，请重新登录！"), 1);
}

TEST_F(SignInTest, ACardOfTheHubLeadsOnAfterTheDialogAndNotToTheShopsOwnForm) {
    signIn(control("account", server::Json().set("password", "secret1")).set("token", "stale"));
    engine::scenes::load("Shop");
    ASSERT_TRUE(player.waitFor([&] { return player.sees("欢迎来到果园"); }));
    // The card is chosen while the dialog already stands there, so the dialog must take over this
    // new goal.
    OnClickItem1("farm");
    fill({{"手机号码", "13800138000"}, {"密码", "secret1"}});
    ASSERT_TRUE(player.tap("登录"));
    EXPECT_TRUE(player.waitFor([] { return engine::scenes::current().name == "Farm"; }));
}

TEST_F(SignInTest, WhoIsToldAtTheSeaThatItHasExpiredSignsInThere) {
    engine::scenes::load("Shop");
    player.wait(0.5);
    signIn(control("account", server::Json().set("password", "secret1")).set("token", "stale"));
    engine::scenes::load("MainHome");
    ASSERT_TRUE(player.waitFor([&] { return player.sees("欢迎来到果园"); }));
    const auto pointsWait = [] { return engine::stage().find<TovaniBonus>()->isFruited(); };
    EXPECT_FALSE(pointsWait());
    fill({{"手机号码", "13800138000"}, {"密码", "secret1"}});
    ASSERT_TRUE(player.tap("登录"));
    EXPECT_TRUE(player.waitFor(pointsWait));
    EXPECT_EQ(engine::scenes::current().name, "MainHome");

    player.wait(1);
    // The first dialog has done its work, but the scene hasn't changed. A second refusal must
    // still bring a new one.
    BaseUser::RefuseToken(BaseUser::GetAccessToken());
    EXPECT_TRUE(player.waitFor([&] { return player.sees("欢迎来到果园"); })) << "again, on the same screen";
}

TEST_F(SignInTest, WhoseSignInExpiresAtTheRedPacketSignsInBeforeItAndHearsWhatHeHasWon) {
    signIn(control("account", server::Json().set("password", "secret1")));
    ProductChallengeInfo::Update({{.product_name = "苹果"}});
    ChallengeUser::Register([](const ChallengeUser*) {});
    answers();
    // Ends the challenge as won whichever way it is measured: where more is better, one above the
    // mark, so 31 for a mark of 30; otherwise 1.
    ChallengeUser::End(ChallengeUser::Data()->asc ? ChallengeUser::Data()->pass + 1 : 1);
    // The report of the result fails at first, so the win is still untold when the sign-in
    // expires.
    fault("status", "ChallengeGameOver");
    engine::scenes::load("Shop");
    player.wait(1.5);
    answers();
    EnterGiftController::Get()->OnOpen(1);
    player.wait(1.5);
    // The red packet is already open, and the dialog must come in front of it. After signing in,
    // the win is told exactly once and the packet is still there.
    BaseUser::RefuseToken(BaseUser::GetAccessToken());
    ASSERT_TRUE(player.waitFor([&] { return player.sees("欢迎来到果园"); }));
    fill({{"手机号码", "13800138000"}, {"密码", "secret1"}});
    ASSERT_TRUE(player.tap("登录"));
    EXPECT_TRUE(player.waitFor([&] { return std::ranges::count(toasts, "挑战成功！【苹果】在“我的”里等你") == 1; }));
    EXPECT_TRUE(player.sees("拆红包"));
}

TEST_F(SignInTest, TheDialogGoesWhenASlowAnswerHasSignedThePlayerIn) {
    BaseUser::RefuseToken(BaseUser::GetAccessToken());
    bool went = false;
    LoginController::Show([&] { went = true; });
    player.wait(0.6);
    // Signs in behind the dialog's back, as a late answer would. The dialog must notice, run its
    // callback and close without a tap.
    signIn(control("account"));
    EXPECT_TRUE(player.waitFor([&] { return went; }));
    player.wait(0.5);
    EXPECT_FALSE(player.sees("欢迎来到果园"));
}

TEST_F(SignInTest, ARefusedSignInLeavesTheAccountAndTheFormAsTheyWere) {
    const std::string mobile = BaseUser::GetMobile();
    bool went = false;
    LoginController::Show([&] { went = true; });
    fill({{"手机号码", "13800138000"}, {"密码", "secret1"}});
    // The server's own words are shown where it sends some; a bare status or an unreadable answer
    // gets the general message. The form is filled only once, before the loop, so the second and
    // third attempts work only if it keeps its fields.
    for (const auto& [kind, told] : {std::pair{"error", "不行"}, {"status", "登陆错误！"}, {"garbage", "登陆错误！"}}) {
        fault(kind);
        ASSERT_TRUE(player.tap("登录"));
        EXPECT_TRUE(player.waitFor([&] { return player.sees(told); })) << kind;
        EXPECT_EQ(BaseUser::GetMobile(), mobile);
    }
    EXPECT_FALSE(went);
}

}  // namespace Tovani::test

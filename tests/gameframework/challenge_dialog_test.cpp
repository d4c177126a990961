/*
 * Works the challenge dialogs as a player would, by finding a text on the canvas and tapping it. A
 * finished score goes through ChallengeUser::End to the results dialog, while ChallengeController
 * shows the search for a game. answers() brings in the server's replies and frame() moves the
 * animation on, so a text is looked for only after both have had their turn.
 */
#include "platform/gameframework/challenge/challenge_dialog.h"
#include "engine/data/settings.h"
#include "engine/ui/canvas.h"
#include "engine/ui/visible_texts.h"
#include "platform/account/challenge.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/challenge/challenge_results.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/shop/web_host.h"
#include "tests/account/app_test.h"
#include "tests/engine/finger.h"

namespace Tovani::Game::test {

using namespace engine;

class ChallengeDialogTest : public Tovani::test::AppTest, protected FingerStage {
protected:
    ChallengeDialogTest() { Canvas::onto(); }

    static bool shows(std::string_view text) { return findText(visibleTexts(), text); }
    void press(std::string_view text) {
        auto texts = visibleTexts();
        auto found = findText(texts, text);
        // A failed ASSERT leaves press alone; the test that called it goes on.
        ASSERT_TRUE(found) << text;
        tap(found->box.centre());
    }
};

TEST_F(ChallengeDialogTest, AResultIsJudgedTheWayTheDialogPromised) {
    struct Case {
        bool asc;
        int pass, score;
        bool won;
    };
    // With asc the score must exceed the pass: 31 beats 30, and 30 does not. Otherwise the limit
    // is stored negative: under -30 a score of 29 wins and 30 loses, and 0 loses too although it
    // is lower.
    for (auto& c : {Case{true, 30, 31, true}, Case{true, 30, 30, false}, Case{false, -30, 29, true},
                    Case{false, -30, 30, false}, Case{false, -30, 0, false}}) {
        SCOPED_TRACE(concat(c.asc, " ", c.score));
        AccountOwned::forgetAll();
        // The last round's verdict would still be found on the stage, so it is emptied and given a
        // new canvas.
        stage().clear();
        Canvas::onto();
        ChallengeUser challenge;
        challenge.asc = c.asc;
        challenge.pass = challenge.target = c.pass;
        settings().setText("ChallengeUserUser", toJson(challenge));

        ChallengeResultsController::Get()->Show(*findByDappid("Snake"), ChallengeUser::End(c.score));
        answers();
        frame(45);
        EXPECT_TRUE(shows(c.won ? "挑战成功" : "挑战失败"));
    }
}

TEST_F(ChallengeDialogTest, AWinWithAnExpiredSignInLeadsToTheSignInAndIsToldAfterIt) {
    ChallengeUser::Register([](const ChallengeUser*) {});
    answers();
    // A copy, so that the game and the limit used below do not depend on what End does to the
    // stored challenge.
    const ChallengeUser challenge = *ChallengeUser::Data();
    answerWith(R"({"error":1,"reason":"登录已过期，请重新登录！"})");
    // The winning score is one above the pass where more is better, and otherwise 1, as 0 counts
    // as a loss.
    ChallengeResultsController::Get()->Show(*challenge.game(),
                                            ChallengeUser::End(challenge.asc ? challenge.pass + 1 : 1));
    answers();
    frame(45);
    EXPECT_TRUE(shows("已经记下，登录以后就能领"));
    EXPECT_EQ(toasts, std::vector<std::string>{"登录已过期，请重新登录！"});

    // Stands in for the sign-in page: it signs in at once and must call then, or the claim would
    // never go on.
    CanvasWebView::onSignIn = [this](const std::function<void()>& then) {
        signIn(account);
        then();
    };
    press("去领取");
    answers();
    frame();
    EXPECT_TRUE(shows("编号："));
}

TEST_F(ChallengeDialogTest, AnOfferThatHasRunOutLooksForAGameAnew) {
    ChallengeController::Get()->Show();
    answers();
    frame(400);
    // In hours: 216 seconds, enough for the offer to run out.
    wait(0.06);
    // Empties the list of requests, so that the count below holds only what the press causes.
    newRequests();
    press("进入挑战");
    frame(30);
    EXPECT_TRUE(shows("正在查找"));
    answers();
    EXPECT_EQ(newRequests().size(), 1u);
    EXPECT_TRUE(ChallengeUser::Open());
}

TEST_F(ChallengeDialogTest, TheGameCanBeEnteredWhenTheSearchHasEnded) {
    fault("error");
    ChallengeController::Get()->Show();
    answers();
    // The answer is already in, but the search is still being played out, so entering is put off
    // with a toast.
    frame(120);
    press("进入挑战");
    ASSERT_EQ(toasts.size(), 1);
    EXPECT_EQ(toasts[0], "正在查找中，请稍微...");

    frame(240);
    EXPECT_TRUE(shows("没找到！"));
    // Once the search has ended in nothing, the same button says so and closes the dialog.
    press("进入挑战");
    EXPECT_EQ(toasts.back(), "没有找到挑战的游戏！");
    frame(30);
    EXPECT_FALSE(shows("没找到！"));
}

}  // namespace Tovani::Game::test

/*
 * Turns finger drags into throws on a Court, and turns what the Court reports back into sound,
 * sparks, money and the end of the run. Each update takes the finger first, advances the court,
 * hands the score to the shell and then shows the events gathered on the way. Choosing a mode sets
 * Mode and asks for a replay; startRun builds the new Court from it. The ball shop and the mode
 * panel stand beside this loop, and draw only reads the state.
 */
#include "games/boring/bb/game_manager.h"

#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/account/network.h"
#include "platform/front/open_panel.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/counter_place.h"
#include "platform/kit/fingers.h"
#include "platform/kit/number_text.h"
#include "platform/kit/wardrobe/views.h"
#include "platform/look/aim_dots.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::BB {

using namespace engine;

namespace {

// ChoosenBall stores a position in this list, so a new ball belongs at the end: moving 排球 from
// place 2 would change what its wearers see. Buying does not put a ball on; a second tap does.
Wardrobe balls(const GameSpec& spec) {
    return {.items = {{"篮球", 0, "0", "basketball"},
                      {"足球", 20, "1", "soccer-ball"},
                      {"排球", 30, "2", "volleyball"},
                      {"棒球", 40, "3", "baseball"},
                      {"黑八", 50, "4", "pool-8-ball"},
                      {"曲奇", 60, "5", "cookie"},
                      {"甜甜圈", 80, "6", "doughnut"},
                      {"月亮", 100, "7", "full-moon"},
                      {"地球", 150, "8", "globe-showing-asia-australia"}},
            .purse = Purse::inRecord(spec, "stars", "star"),
            .choice = Wardrobe::Choice::asIndex("ChoosenBall"),
            .buyingWears = false};
}

Picture wornBall(const GameSpec& spec) {
    const Wardrobe all = balls(spec);
    return Picture(all.items[all.worn()].sprite);
}

// Indexed by PlayMode, so the order must follow the enum; place 0 is Endless.
constexpr Name bestFields[]{"best_score", "best_score_sliding", "best_score_time"};

}  // namespace

void GameManager::awake() {
    shell.flatWorld(yardWidth);
    BallSprite = wornBall(shell.spec);
    setMode(PlayMode::Endless);
    addFirstRunHand(shell, shell.over(), [this] {
        if (!court.waiting || !court.flying.empty()) return look::Gesture{};
        const Vec2 from = court.waiting->at;
        // Points up 2.4 units, enough to throw, and a tenth of the way inwards: from x 1.35 it
        // ends at 1.215.
        return look::Gesture::drag({shell.seenAt(from).xy(), shell.seenAt(from + Vec2{-0.1f * from.x, 2.4f}).xy()});
    });
}

void GameManager::setMode(PlayMode mode) {
    Mode = mode;
    shell.user().set("_mode", static_cast<int>(mode));
}

void GameManager::startRun() {
    // The mode panel writes Mode directly, so _mode catches up here.
    setMode(Mode);
    if (Mode != PlayMode::Endless) shell.record().registerSoon();  // reports don't carry this mode's best
    // A new Court clears score, combo, clock and leftover events together; starCounter has to be
    // set after it or it would be lost.
    court = Court(dice(), Mode);
    court.starCounter = Camera::main()->toWorld(firstCounterPlace()).xy();
    isDragging = false;
}

look::Readings GameManager::readings() const {
    const std::string dollars = "$" + floatText(static_cast<float>(shell.user()["earning"].toDouble()));
    return {.counters = {{"star", shell.user()["stars"].toDouble()}, {"money-bag", 0, dollars}}};
}

std::vector<look::Panel::Choice> GameManager::ways() {
    return {{"ui/game", "模式", [this] { OpenPlayMode(); }}, {"ui/store", "商店", [this] { OpenShop(); }}};
}

void GameManager::OpenShop() {
    // onChosen needs the panel that openWardrobeGrid has yet to return, so it looks through a
    // shared slot filled afterwards.
    auto shop = std::make_shared<Ref<look::Panel>>();
    *shop = openWardrobeGrid(shell.canvas(), shell.palette, balls(shell.spec),
                             {.onWorn = [this](int) { BallSprite = wornBall(shell.spec); },
                              .onChosen = [shop] { (*shop)->close(); },
                              .title = "换个球",
                              .tooDearText = "Not enough coins!"});
}

void GameManager::OpenPlayMode() {
    look::Panel* panel = newPanel("PlayMode", shell.spec.palette);
    if (!panel) return;
    constexpr const char* icons[]{"basketball", "right-arrow-curving-left", "stopwatch"};
    constexpr const char* notes[]{"篮筐不动", "篮筐滑动", "限时20秒"};
    panel->title("模式");
    for (int i = 0; i < 3; ++i) {
        const std::string note = concat(notes[i], " · 最佳 ", shell.user().number(bestFields[i]));
        panel
            ->offer(icons[i], modeNames[i], note, "开始",
                    [this, panel, i] {
                        panel->close();
                        Mode = static_cast<PlayMode>(i);
                        shell.replay();
                    })
            .look.icon = nullptr;
    }
    panel->open();
}

void GameManager::drag() {
    if (!shell.playing() || !court.waiting) return;
    pos2 = fingerInWorld();
    // A press counts within 0.7 * 1.4 = 0.98 units of the ball; after that the finger may go
    // further.
    if (pressedOnPlay()) isDragging = distance(pos2, court.waiting->at) < nearRadius * 1.4f;
    if (!isDragging) return;
    // Read before the length is tested, so a finger lifted in this very frame still throws if it
    // has pulled far enough.
    isDragging = Input::held();
    if (!court.pulledEnough(pos2)) return;
    isDragging = false;
    if (!Util::CheckNet()) return GameOver("没有网络，投不了球");
    sounds().play("whoosh");
    court.Fire(pos2);
}

void GameManager::update() {
    drag();
    court.advance(Time::delta);
    // Handed over before the events, because one of them may end the run with this score.
    if (shell.playing()) shell.user().score = court.score;
    for (const Event& event : court.takeEvents()) show(event);
}

void GameManager::show(const Event& event) {
    switch (event.kind) {
        case Event::bounce:
            hoop.knocked.mark();
            sounds().play("rim");
            break;
        case Event::perfect:
        case Event::basket:
            hoop.swished.mark();
            hoop.clean = event.kind == Event::perfect;
            sounds().play(hoop.clean ? "swish" : "coin", {.variant = event.points});
            if (hoop.clean) {
                shell.bursts().spark(event.at, 170);
                shell.shout(event.at + Vec2{event.at.x > 0.5f ? -1.4f : 1.4f, 0}, concat("+", event.points), 108);
            }
            if (event.earning > 0) {
                const double earning = shell.user()["earning"].toDouble() + event.earning;
                shell.user().set("earning", std::round(earning * 1000) / 1000);  // thousandths don't add up exactly
                shell.save();
            }
            break;
        case Event::star:
            shell.user().add("stars", 1);
            shell.save();
            shell.bursts().spark(event.at);
            sounds().play("star");
            break;
        case Event::miss:
            shell.bursts().dust(event.at - Vec2{0, farRadius});
            Camera::main()->shake(0.05f);
            shell.shout({0, court.basket.at.y - 2}, "没投进");  // the ball may be out of sight
            GameOver("球没有投进");
            break;
        case Event::timeUp: GameOver("时间到了"); break;
    }
}

// After a miss or timeUp the court has already ended itself and the second GameOver changes
// nothing; without a network this is the call that stops it. Equalling the mode's best is no
// record, and Endless leaves the title empty.
void GameManager::GameOver(std::string reason) {
    court.GameOver();
    sounds().play("fail");
    const bool ownBest =
        Mode != PlayMode::Endless && court.score > shell.user().number(bestFields[static_cast<int>(Mode)]);
    shell.endRun({.title = ownBest ? "本模式新纪录！" : "", .reason = std::move(reason), .delay = 0.6f});
}

void GameManager::drawBall(Painter& p, const Ball& ball) const {
    // Full for the first tenth of a second after the end, half at 0.15 and gone at 0.2, when the
    // court erases the ball.
    const float shown = clamp01(2 - ball.sinceEnd * 10);
    if (court.combo > 2 && !ball.end) p.glow(ball.at, Vec2{2, 2} * ball.radius, look::sunLight.alpha(0.7f));
    p.picture(BallSprite, ball.at, ball.radius * 2.26f, white.alpha(shown), ball.angle);
}

void GameManager::drawWaiting(Painter& p, Ball ball) const {
    p.glow(ball.at - Vec2{0.1f, nearRadius}, {0.95f, 0.24f}, look::night.alpha(0.7f));
    const Vec2 pull = isDragging ? pos2 - ball.at : Vec2{};
    if (pull.length() > 0.5f) {
        // The dots come from the same Fire and fly as the real throw: 20 points a sixtieth of a
        // second apart, with no rim in the way.
        Ball trial = ball;
        trial.Fire(throwDirection(pull));
        Vec2 way[20];
        for (Vec2& point : way) point = trial.at, trial.fly(1.0f / 60);
        look::drawAimDots(p, way, {.count = 9, .radius = 0.1f});
    }
    ball.radius *= look::popSize(ball.age);
    // Positive flattens, negative stretches: a pull of 1 gives about -0.05, so 0.95 wide and 1.05
    // high. Moving the centre by flat * nearRadius keeps the underside where it was.
    const float flat = court.over ? 0.12f : 0.015f * look::sway(4) - 0.05f * pull.length();
    p.push(ball.at - Vec2{0, flat * nearRadius}, 0, {1 + flat, 1 - flat});
    ball.at = {};
    drawBall(p, ball);
    p.pop();
}

void GameManager::draw(Painter& p) {
    drawYard(p, shell.palette, Mode);
    hoop.drawBack(p, shell.palette, court);
    if (court.star) {
        p.glow(court.star->at, {0.55f, 0.55f}, look::sunLight.alpha(0.6f));
        p.picture("star", court.star->at, 0.62f, white, 12 * look::sway(3));
    }
    // Falling balls go between the two parts of the hoop, so the net covers them; rising ones are
    // still in front of it all.
    for (const Ball& ball : court.flying)
        if (ball.falling) drawBall(p, ball);
    hoop.drawFront(p, shell.palette, court.basket.at);
    for (const Ball& ball : court.flying)
        if (!ball.falling) drawBall(p, ball);
    if (court.waiting) drawWaiting(p, *court.waiting);
}

}  // namespace Tovani::Game::Boring::BB

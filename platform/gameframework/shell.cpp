/*
 * Runs what surrounds the play in a game's scene: canvases and backdrop, the start, pause and end
 * panels, the record, the farm's fruit and the challenge. A GamePlay registers the scenes; a
 * loaded one gets a Shell, whose start opens the start panel or begins a run. From there `state`
 * guards the way: startRun sets Playing, pause and resume swap it with Paused, and endRun sets
 * Over before the result is shown and reported. A replay that loads the scene anew is handed over
 * through the file-wide `replaying`.
 */
#include "platform/gameframework/shell.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/account/loading.h"
#include "platform/account/notices.h"
#include "platform/farm/farm_tree_user.h"
#include "platform/gameframework/challenge_dialog.h"
#include "platform/gameframework/challenge_results.h"
#include "platform/gameframework/game_wallet.h"
#include "platform/gameframework/reward_box.h"
#include "platform/gameframework/victory_effect.h"

namespace Tovani::Game {

using namespace engine;

namespace {

// Set by the replay button, read by the scene that it loads anew.
const GameSpec* replaying = nullptr;

// The names stand in the order of the palette enum, whose value is the index: kind "berry" with
// the palette of value 2 gives "berry-lemon". A new palette needs its name at the same place.
std::string fruitOf(const GameSpec& spec, std::string_view kind) {
    constexpr const char* names[]{"tangerine", "strawberry", "lemon", "apple", "melon", "blueberry", "grape", "coconut", "cherry", "avocado"};
    return concat(kind, "-", names[static_cast<int>(spec.palette)]);
}

}  // namespace

GamePlay::GamePlay(Name code, std::string music, std::vector<Scene> scenes, look::Backdrop::Kind backdrop)
    : spec(*std::ranges::find(catalogue(), code, &GameSpec::code)), music(std::move(music)), backdrop(backdrop), scenes(std::move(scenes)) {
    // The catalogue's row decides which scenes exist. The game's own list only adds a build
    // function to those it names; the others get an empty one and so just the shell.
    for (auto name : spec.scenes) {
        auto own = std::ranges::find(this->scenes, name, &Scene::name);
        auto build = own == this->scenes.end() ? [](Shell&) {} : own->build;
        // The builder keeps `this`, and the Shell a reference to it, so a GamePlay has to stay
        // where it is for as long as its scenes can be loaded.
        engine::scenes::add({std::string(spec.dappid), std::string(name), [this, build] {
            auto& shell = stage().create("Shell").add<Shell>(spec, *this);
            build(shell);
        }, name == spec.entryScene()});
    }
}

Shell::Shell(const GameSpec& spec, const GamePlay& play)
    : spec(spec), palette(look::palette(spec.palette)), homeScene(spec.entryScene()), fruit(spec.dappid),
      fruitValue(spec.farmValue()), panelDelay(spec.screens.panelDelay), play(play) {
    // The canvases stack by this number: the board at 0, things over the world at 5, HUD and
    // panels at 10.
    front = Canvas::onto(10);
    top = look::Hud::onto(*front, palette, fruitOf(spec, "berry"), [this] { pause(); });
    if (spec.form == Form::score) {
        top->score = [this] { return user().score; };
        top->best = [this] { return user()[best().best].toDouble(); };
    } else {
        top->scoreText = [this] { return concat("第", user().level, "关"); };
        top->bestText = [this] { return concat("已过 ", user().total_completed, " 关"); };
    }
}

// --- places ---

Object& Shell::field() {
    // Built at the first call, and the same board is returned from then on. The backdrop is added
    // first so that it lies behind the field.
    if (!board) {
        back = Canvas::onto(0, "Board");
        back->child("Backdrop").stretched().add<look::Backdrop>(palette, play.backdrop);
        board = back->child("Field").stretched();
    }
    return *board;
}

void Shell::paintWorld(void (*painted)(Painter&, Rect, const look::Palette&)) {
    // Makes sure that `back` and `board` exist before they are used below.
    field();
    Object& world = back->child("World").stretched();
    // Taking the board's place puts the painting between backdrop and board: with the backdrop at
    // 0 and the field at 1, it moves from 2 to 1.
    world.setSiblingIndex(board->siblingIndex());
    world.add<look::Drawing>([this, painted](Painter& p, Rect box) { painted(p, box, palette); });
}

Camera& Shell::flatWorld(float width) {
    auto& camera = stage().create("Camera").at(0, 0, -10).add<Camera>();
    lens = camera;
    camera.fitWidth(width);
    stage().create("Backdrop").ordered(-100).add<look::Backdrop>(palette, play.backdrop);
    // The scale turns screen units into world units: a world 10 wide on a screen 1080 wide gives
    // about 0.0093.
    worldBursts = stage().create("Bursts").ordered(100).add<look::Bursts>(palette, width / stage().screen().x);
    return camera;
}

// Needs flatWorld or deepWorld to have been called, as these make the bursts.
look::Bursts& Shell::bursts() { return *worldBursts; }

void Shell::shout(Vec3 at, std::string text, float size) {
    look::shoutOut(over(), seenAt(at), std::move(text), palette, size);
}

Camera& Shell::deepWorld(Vec3 eye, float degreesDown) {
    Object& o = stage().create("Camera").at(eye);
    o.setRotation(Quat::euler({degreesDown, 0, 0}));
    auto& camera = o.add<Camera>();
    lens = camera;
    camera.perspective = true;
    // Taller screens see more above and below, and as much at the sides.
    float taller = std::max(1.0f, stage().screen().y / 1920);
    // What is seen grows with the tangent of half the angle, so the tangent is scaled and not the
    // angle. With 60 degrees on a screen 2400 high, `taller` is 1.25 and the angle becomes about
    // 71.6; at 1920 or less it stays 60.
    camera.fovDegrees = 2 * toDegrees(std::atan(taller * std::tan(toRadians(camera.fovDegrees / 2))));
    camera.background = View::Background::Sky;
    camera.top = palette.sky;
    camera.middle = mix(palette.sky, palette.field, 0.5f);
    camera.bottom = palette.field;
    worldBursts = over().child("Bursts").add<look::Bursts>(palette);
    // A view that is set tells lateUpdate that the world is deep. A flat world leaves it empty,
    // and its bursts aren't shifted.
    deepView.emplace();
    // Measured from the eye to the world's origin: an eye at (0, 6, -8) gives 10. At least 1 keeps
    // the point that lateUpdate follows in front of the camera.
    playDistance = std::max(1.0f, eye.length());
    return camera;
}

Object& Shell::sky() {
    if (!behind) {
        // Beyond every mesh, and as large as the screen looks there.
        float far = lens->farPlane * 0.9f, half = lens->perspective ? far * std::tan(toRadians(lens->fovDegrees) / 2) : lens->halfHeight;
        // Makes one unit of the sky as large as one of the screen at that distance. With 60
        // degrees and `far` at 900, about 1039 world units fill the height, so on a screen 1920
        // high the scale is about 0.54.
        float unit = 2 * half / stage().screen().y;
        // As a child of the camera's object the sky goes along with it. The world, and with it
        // `lens`, has to be made first.
        behind = lens->object().child("Sky").at(0, 0, far).scaled(unit).ordered(-100);
    }
    return *behind;
}

Object& Shell::over() {
    if (!above) above = Canvas::onto(5, "Over the world").child().stretched();
    return *above;
}

// Moves the origin to the middle of the screen, where over() has it: (540, 960) on a screen of
// 1080 by 1920 becomes (0, 0).
Vec3 Shell::seenAt(Vec3 world) const { return lens->toScreen(world) - stage().screen() / 2; }

// --- the scene starts ---

bool Shell::isHome() const {
    // A game whose entry scene is also its play scene has no home, so this is false there.
    return spec.playScene() != spec.entryScene() && scenes::current().name == spec.entryScene();
}

// A game that sets `onRun` makes its scene one for play, whatever the scene is called.
bool Shell::isPlay() const { return scenes::current().name == spec.playScene() || onRun; }

void Shell::start() {
    if (BaseUser::GetUCode().empty()) {
        toast("用户数据错误！");
        scenes::load("Shop");
        return;
    }
    if (!isPlay()) {
        top->object().setActive(false);
        Canvas::onto(0, "Home").add<look::Backdrop>(palette, look::Backdrop::Outdoors);
    }
    applySwitches(user().sound > 0, user().music > 0);
    sounds().playMusic(play.music);
    // Read and cleared in one step, so that only the first scene after the replay button counts as
    // a replay. A mark left by another game is used up too, but gives false.
    bool again = std::exchange(replaying, nullptr) == &spec;
    if (isHome() || spec.registration.checkedAt == Place::playScene) {
        if (!again || spec.registration.afterReplay) checkRegistration();
    }
    if (!isHome() && !isPlay()) return;  // a list of levels
    // Home always shows the start panel. In a play scene, `run` begins at once, a replay does so
    // unless the row says alwaysStartPanel, and panelAtLevelOne shows the panel at level 1 but
    // begins at once from level 2.
    bool runs = !isHome() && (spec.screens.start == SceneStart::run || (again && spec.screens.start != SceneStart::alwaysStartPanel) ||
                              (spec.screens.start == SceneStart::panelAtLevelOne && user().level > 1));
    if (!runs) openStart();
    // The start panel is already open by now; only the beginning of a run waits for the player's
    // answer to a challenge.
    offerTask([this, runs, again] {
        if (!runs) return;
        if (again && spec.screens.replayDelay > 0) after(spec.screens.replayDelay, [this] { startRun(true); });
        else startRun(again);
    });
}

void Shell::checkRegistration() {
    if (record().isDue(spec.registration.checkHours)) record().Register([](const GameUser*) {});
}

// A challenge that the server has just named this game for, or else the farm's open task, once in a run of the app.
// Play doesn't `begin` behind a challenge that still waits for the player's yes.
void Shell::offerTask(std::function<void()> begin) {
    // The row names one kind of scene, home or not, in which tasks are offered. Elsewhere the run
    // just begins.
    if ((spec.screens.asksAt == Place::homeScene) != isHome()) return begin();
    auto dialog = ChallengeUser::Validity(spec) ? ChallengeController::Get() : nullptr;
    // The dialog now holds `begin`, and the farm isn't asked for its task this time.
    if (dialog) return dialog->Show(*ChallengeUser::Data(), std::move(begin));
    begin();
    FarmTreeUser::GetAssignment(spec.dappid);
}

void Shell::openWallet() {
    auto open = [this] {
        if (auto wallet = GameWalletController::Get()) wallet->display(spec);
    };
    if (!spec.registration.beforeWallet) return open();
    Loading::Show();
    // The player may have left the scene before the answer comes, and `open` uses a bare `this`;
    // hence the Ref. The loading sign is hidden first, so that it goes away in either case.
    record().Register([self = Ref(*this), open](const GameUser*) {
        Loading::Hide();
        if (self) open();
    });
}

int Shell::farmTarget() const {
    auto fruit = FarmTreeUser::GetFruitUser(spec.dappid);
    return fruit ? fruit->target : 0;
}

void Shell::update() {
    // A game's own `progress` goes first. Otherwise it is the score's share of the target, 300 of
    // 1200 being 0.25; asking for more than 0 also keeps the division from zero.
    if (progress) top->progress = progress();
    else if (spec.form == Form::score && target > 0) top->progress = static_cast<float>(user().score) / static_cast<float>(target);
}

// Bursts of a deep world keep their places in it while the camera moves on.
void Shell::lateUpdate() {
    if (!deepView) return;
    View now = lens->view();
    // A point straight ahead, as far off as the play was from the eye at the start, stands for the
    // whole play.
    Vec3 middle = now.pose.origin + now.pose.z * playDistance;
    // Shifts by how far that point has moved on the screen since the last frame. If the camera
    // turns or moves right, the point is now at 540 across but was at 580 in the old view, so the
    // bursts go 40 to the left.
    worldBursts->shift((now.worldToScreen(middle) - deepView->worldToScreen(middle)).xy());
    deepView = now;
}

// --- a run ---

void Shell::startRun(bool replay) {
    closePanel();
    // From home this only changes the scene. The Shell of the play scene then decides in its own
    // start whether a run begins.
    if (isHome()) {
        scenes::load(spec.playScene());
        return;
    }
    // A replay in place comes here straight from the pause panel, which may have stopped the time.
    Time::scale = 1;
    // A target may be negative; progress and HUD work with its size alone.
    target = std::abs(farmTarget());
    record().startRun(replay);
    // Set before `onRun`, so that the game finds the run already under way.
    state = Playing;
    if (onRun) onRun();
}

bool Shell::clockRuns() const {
    return state == Playing || (state == Paused && spec.screens.pause == PauseMode::timeGoesOn);
}

void Shell::endRun() {
    // Ends a run once: after the first call the state is Over. Where time goes on behind the pause
    // panel, a paused run can end as well.
    if (!clockRuns()) return;
    bool challenged = spec.challengeMode() == ChallengeMode::judged && ChallengeUser::Playing(spec);
    // The record may refuse the end; then state and panels stay as they are.
    if (!record().GameOverUpdate(challenged ? RunKind::challenge : RunKind::normal)) return;
    closePanel();
    state = Over;
    // A judged challenge has its own report and results, and goes without the end panel, the farm
    // and the reward box.
    if (challenged) return endChallenge();
    if (beforePanel) beforePanel();
    auto show = [this] {
        if (showEnd) showEnd();
        else openEnd(user().action > 0);
        // Comes after the panel, because openEnd fills in `task`, the line that the farm's answer
        // marks as done.
        askFarm();
        record().SendGameOver([this](const GameOver* over) {
            if (over && spec.gameOver.rewardBox)
                if (auto box = GameoverRewardController::Get()) box->OnOpen(*over);
        });
        if (afterReport) afterReport();
    };
    if (panelDelay > 0) after(panelDelay, show);
    else show();
}

void Shell::endChallenge() {
    record().SendGameOver([](const GameOver*) {}, RunKind::challenge);
    if (auto results = ChallengeResultsController::Get()) results->Show(user());
    ChallengeUser::Remove();
}

// Who has never seen the tree has no fruit to open.
void Shell::askFarm() {
    if (!FarmTreeUser::Data()) return;
    FarmTreeUser::UnlockUpdate(fruit, user().number(fruitValue), [this](const FarmTreeUser* tree) {
        if (!tree || tree->error != 0) return;
        // There is no such line if the fruit wasn't locked or the game shows an end of its own;
        // the effect plays all the same.
        if (task) task->done = true, task->text = concat("第 ", tree->index, " 颗果子成熟了");
        if (auto effect = VictoryEffectsController::Get()) effect->Show();
    });
}

// Unlike resume, this doesn't ask for a pause: it also takes a run that is over back into play, in
// the record as well.
void Shell::resumeRun() {
    closePanel();
    record().resumeRun();
    state = Playing;
}

// Ends a run without record, report or panel; a later endRun then does nothing. A paused run isn't
// touched.
void Shell::dropRun() {
    if (state == Playing) state = Over;
}

void Shell::replay() {
    closePanel();
    if (spec.screens.replaysInPlace) return startRun(true);
    // Has to be set before the load, as the new scene's start reads it.
    replaying = &spec;
    scenes::load(spec.playScene());
}

void Shell::goHome() {
    // The way here may lead from the pause panel, where time stands still.
    Time::scale = 1;
    if (spec.screens.homeReloads) {
        scenes::load(homeScene);
        return;
    }
    closePanel();
    state = Waiting;
    openStart();
}

void Shell::leave() {
    Time::scale = 1;
    scenes::load("MainHome");
}

// --- pause ---

void Shell::pause() {
    // The back key and the phone can ask for a pause at any moment. Without this check a second
    // panel would open over the first, or one over a result.
    if (state != Playing) return;
    state = Paused;
    if (spec.screens.pause == PauseMode::stopsTime) Time::scale = 0;
    if (onPause) onPause(true);
    openPause();
}

void Shell::resume() {
    if (state != Paused) return;
    closePanel();
    state = Playing;
    Time::scale = 1;
    if (onPause) onPause(false);
}

bool Shell::onBack() {
    if (state == Playing) return pause(), true;
    return false;
}

void Shell::onAppPause(bool paused) {
    // Coming back to the app doesn't resume the run; the player does that on the panel.
    if (paused) pause();
}

void Shell::applySwitches(bool sound, bool music) {
    sounds().muteEffects(!sound);
    sounds().muteMusic(!music);
}

void Shell::flip(const char* name, bool on) {
    user().set(name, on ? 1 : 0);
    save();
    // The choice is saved in any case, but the row says which switch is heard at once. With
    // effectsAtOnce, music switched off plays on until applySwitches runs, as it does when a scene
    // starts.
    auto mode = spec.screens.switches;
    bool effects = mode == SwitchMode::atOnce || mode == SwitchMode::effectsAtOnce;
    bool music = mode == SwitchMode::atOnce || mode == SwitchMode::musicAtOnce;
    if (effects && name == std::string_view("sound")) sounds().muteEffects(!on);
    if (music && name == std::string_view("music")) sounds().muteMusic(!on);
}

// --- panels ---

void Shell::closePanel() {
    if (panel) panel->close();
    panel = nullptr;
}

// The first entry whose condition the user meets wins, so their order in the row matters. If none
// fits, the first one serves, so a row needs at least one.
const Best& Shell::best() {
    auto own = std::ranges::find_if(spec.bests(), [this](const Best& best) { return user().meets(best.when); });
    return own == spec.bests().end() ? spec.bests()[0] : *own;
}

std::string Shell::resultOf(Name field) const {
    double value = GameRecord::of(spec).user()[field].toDouble();
    return valueText ? valueText(value) : look::grouped(value, spec.screens.decimals);
}

void Shell::openStart() {
    // Read afresh, as the tree may have moved on to another fruit. The sign is kept here, and only
    // the number shown drops it.
    target = farmTarget();
    auto& p = look::Panel::onto(*front, palette);
    panel = p;
    // `fillStart` replaces picture, title and facts only; the buttons below are added for every
    // game.
    if (fillStart) {
        fillStart(p);
    } else {
        p.scene(470, [this](Painter& painter, Rect box) {
            look::drawBackdrop(painter, {box.x - 90, box.y - 380, box.w + 180, 1500}, palette, look::Backdrop::Outdoors);
        }, spec.friendIcon, 460);
        p.title(std::string(spec.title), look::gameTitleSize);
        bool levels = spec.form == Form::level;
        std::vector<look::Panel::Fact> facts{{"trophy", "最佳", resultOf(levels ? "total_completed" : spec.bests()[0].best)}};
        if (target != 0) facts.push_back({fruitOf(spec, "berry"), "果子目标", look::grouped(std::abs(target))});
        p.chips(facts);
    }
    if (addToStart) addToStart(p);
    p.go("ui/play", "开始", [this] { startRun(); });
    bool quiet = user().sound < 1;
    // The sound button reads the setting again at each tap, so that tapping twice brings back the
    // old one.
    std::vector<look::Panel::Choice> small{{"ui/home", "主页", [this] { leave(); }},
                                           {"ui/wallet", "钱包", [this] { openWallet(); }},
                                           {quiet ? "ui/volume-mute" : "ui/volume", "声音", [this] { flip("sound", user().sound < 1); }}};
    small.insert(small.end(), ways.begin(), ways.end());
    p.small(std::move(small));
    p.onBackKey([this] { leave(); }).open();
}

void Shell::openPause() {
    auto& p = look::Panel::onto(*front, palette);
    panel = p;
    p.title("暂停")
        .row("ui/music", "音乐", user().music > 0, [this](bool on) { flip("music", on); })
        .row("ui/volume", "声音", user().sound > 0, [this](bool on) { flip("sound", on); })
        .go("ui/play", "继续", [this] { resume(); })
        .pair({"ui/home", "主页", [this] { goHome(); }}, {"ui/replay", "重来", [this] { replay(); }})
        .small(ways)
        .onBackKey([this] { resume(); })
        .open();
}

void Shell::openEnd(bool newBest) {
    const Best& best = this->best();
    auto& p = look::Panel::onto(*front, palette, 0.93f);
    panel = p;
    p.fromTop(look::Hud::topInset() + 146);
    p.medal(newBest ? "1st-place-medal" : spec.friendIcon);
    p.title(newBest ? "新纪录" : "游戏结束", look::sectionSize, newBest ? look::berry : look::ink);
    auto& figure = p.number();
    // The game's own text goes first, then its way of writing values; a plain number counts up
    // from 0.
    if (resultText) figure.text = resultText();
    else if (valueText) figure.text = resultOf(best.value);
    else look::countUp(figure, 0, user()[best.value].toDouble(), spec.screens.decimals);
    // By now the best is the new one, so a record shows the one before, if the row keeps it: 1200
    // after 900 tells of 900.
    bool before = newBest && !best.previous.empty();
    p.text((before ? "上次最佳 " : "最佳 ") + resultOf(before ? best.previous : best.best), look::body(look::noteSize, look::ink2));
    if (auto fruit = FarmTreeUser::GetFruitUser(spec.dappid); fruit && fruit->locked)
        p.note(fruitOf(spec, "fruit"), concat("果子目标 ", std::abs(fruit->target)), false, &task);
    if (addToEnd) addToEnd(p);
    p.onBackKey([this] { goHome(); }).open();

    // The chest opens between the panel and the buttons, its light behind them.
    Object& screen = p.veil();
    // The middle of the buttons, from the top: with an inset of 34 on a screen 1920 high, 48 is
    // the larger and gives 1772.
    float bottom = stage().screen().y - std::max(48.0f, stage().bottomInset) - 100;
    look::iconButton(screen, {165, bottom}, "ui/home", [this] { goHome(); }, 150);
    look::button(screen, {630, bottom}, 720, {.kind = look::Kind::Go, .size = look::Size::Large, .text = "再来一次", .icon = "ui/replay"},
                 [this] { replay(); });
    // Both count upwards from the middle of the screen: the panel's lower edge, and a line just
    // over the buttons. A panel 800 high at 300 gives -100, buttons at 1772 give -702, so the
    // space for rewards is 602 high around -401.
    float above = p.object().position().y - p.object().size().y / 2, below = screen.size().y / 2 - bottom + 110;
    Object& rewards = screen.child("Rewards").sized(984, above - below).at(0, (above + below) / 2).tagged("GameoverContent");
    rewards.setSiblingIndex(0);
    if (newBest) screen.child("Confetti").add<look::Bursts>(palette).confetti();
    sounds().play(newBest ? "cheer" : "gameover");
}

}  // namespace Tovani::Game

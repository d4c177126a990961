#include "engine/core/concat.h"
#include "engine/core/ensure.h"
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "platform/account/base_user.h"
#include "platform/account/books.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/front/way_back.h"
#include "platform/gameframework/challenge/challenge_dialog.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

namespace {

// Set by the start or replay button, read by the scene that it loads.
struct AskedStart {
    const GameSpec* game = nullptr;
    Start how = Start::fresh;
} askedStart;

Ref<Shell> newestShell;

Shell& shellOfScene() {
    ensure(bool(newestShell), "a GameScene is made by its game's GamePlay");
    return *newestShell;
}

}  // namespace

GameScene::GameScene() : shell(shellOfScene()) {}

void GameScene::fillStart(look::Panel& panel) { shell.describe(panel); }

void GameScene::giveUp(Leaving) {
    onRunLeft(Leaving::forReplay);
    shell.endRun({.delay = 0, .chest = shell.spec.form == Form::score});
}

std::string GameScene::homeScene() const {
    const std::string& back = shell.scene.frame.back;
    return back.empty() ? std::string(shell.spec.entryScene()) : back;
}

Shell::Shell(const GamePlay::Description& play, const GamePlay::Scene& scene)
    : spec(play.spec), palette(look::palette(spec.palette)), play(play), scene(scene) {
    front = Canvas::onto(10);
    top = look::Hud::onto(*front, palette, concat("berry-", nameOf(spec.palette)), [this] { pause(); });
}

void Shell::build() {
    newestShell = *this;
    if (!isHome() && !isSide()) state = Between;
    if (scene.role == GamePlay::Scene::board) game = scene.make(field().child("Play"));
    else if (scene.role == GamePlay::Scene::world) game = scene.make(stage().create("Play"));
    else game = scene.make(over().child("Menu").stretched());
    if (scene.build) scene.build(*this);
}

GameRecord& Shell::record() { return GameRecord::of(spec); }
GameUser& Shell::user() { return record().user(); }
void Shell::save() { record().save(); }

void Shell::start() {
    listed = levelsKnown();
    if (BaseUser::GetUCode().empty()) {
        toast("用户数据错误！");
        scenes::load("Shop");
        return;
    }
    if (isHome() || isSide()) dressMenu();
    record().dropRun();  // the last scene may have been left in the middle of one
    sounds().muteEffects(user().sound < 1);
    sounds().muteMusic(user().music < 1);
    sounds().lowerMusic(false);
    sounds().playMusic(play.music);

    const AskedStart last = std::exchange(askedStart, {});
    const auto asked = last.game == &spec ? std::optional(last.how) : std::nullopt;
    if (isHome() || spec.registration.checkedAt == Place::playScene)
        if (asked != Start::replay || spec.registration.afterReplay) checkRegistration();
    if (isSide()) return;
    const auto first = firstRun(asked);
    if (!first) openStart();
    offerTask([this, first] {
        if (!first) return;
        const float delay = first == Start::replay ? spec.screens.replayDelay : 0;
        if (delay > 0) after(delay, [this] { startRun(Start::replay); });
        else startRun(*first);
    });
}

// None: the scene begins with its start panel. Who comes from a home scene or a list has said yes there.
std::optional<Start> Shell::firstRun(std::optional<Start> asked) {
    if (isHome()) return {};
    if (hasHome()) return asked.value_or(Start::saved);
    return spec.screens.start == SceneStart::alwaysStartPanel ? std::nullopt : asked;
}

void Shell::checkRegistration() {
    if (!record().isDue(spec.registration.checkHours)) return;
    record().Register([&game = spec](const GameUser* user) {
        if (user || !game.registration.tellsFailure) return;
        const bool here = findByDappid(scenes::current().game) == &game;  // elsewhere nobody would know what has failed
        if (here) toast("登录失败\n请检查网络！");
    });
}

// A challenge that the server has just named this game for, or else the farm's open task, once in a run of the app.
// Play doesn't `begin` behind a dialog that still waits for the player's yes.
void Shell::offerTask(std::function<void()> begin) {
    const Place place = spec.screens.asksAt;
    if (place != Place::bothScenes && (place == Place::homeScene) != isHome()) return begin();
    auto dialog = ChallengeUser::Validity(spec) ? ChallengeController::Get() : nullptr;
    // Who has chosen a mode at home that doesn't count for the task isn't told of it there.
    if (!dialog && hasHome() && !isHome() && !ripens()) return begin();
    if (!dialog) return FarmTreeUser::GetAssignment(spec.dappid, std::move(begin));
    dialog->Show(*ChallengeUser::Data(), [this, begin = std::move(begin)] {
        if (state != Waiting || !panel) return begin();
        // The start panel lies behind: it was said yes to already.
        this->begin(Start::fresh);
    });
}

void Shell::lateUpdate() {
    updateHud();
    followCamera();
    // A list of levels shows what was known when its scene began, and the server's answer may tell of more.
    if (isSide() && state == Waiting && levelsKnown() != listed) scenes::reload();
}

int Shell::levelsKnown() { return user().total_completed + user().best_level; }

// The key never gets through to the app, which would ask whether to quit.
bool Shell::onBack() {
    if (state == Playing) pause();
    else if (state == Waiting && scenes::current().name == spec.entryScene()) goBack();
    else if (state == Waiting || state == Over) goHome();
    return true;
}

void Shell::onAppPause(bool paused) {
    if (!paused) return;
    if (const auto decline = std::exchange(run.heldEnd, {}); decline && underWay()) decline();
    if (state == Settling && isJudged()) return askFarm();  // the phone may end the app before the result opens
    if (!underWay() && !isBetweenSteps()) return;
    if (ChallengeUser::Playing(spec) && hasReached()) return leaveFromPause(Leaving::forReplay);
    pause();
    game->onRunLeft(Leaving::appPaused);
    record().keepSum();
    const GameUser before = user();
    keepReached(Leaving::appPaused);
    user() = before;  // only the disk knows, should the phone end the app: the run may go on
}

// --- ways out of the scene ---

// Every way out comes through here.
bool Shell::leaveRun(Leaving why) {
    if (state == Reviving) return toast(beingLookedUp), false;
    if (const auto decline = std::exchange(run.heldEnd, {}); decline && underWay()) decline();
    if (state == Settling && isJudged()) askFarm();
    if (!underWay() && !isBetweenSteps()) return true;
    if (game) game->onRunLeft(why);
    record().keepSum();
    keepReached(why);
    record().dropRun();
    state = Waiting;
    return true;
}

// A dialog or the game itself has loaded another scene. The shell is the first of its scene to go.
void Shell::onDestroy() {
    if (state == Reviving) state = Over;
    leaveRun(Leaving::forGood);
}

void Shell::loadPlay(std::string_view name, Start how) {
    askedStart = {&spec, how};
    if (scenes::load(name)) state = Between;
}

void Shell::replay() {
    if (!leaveRun(Leaving::forReplay)) return;
    closePanel();
    if (spec.screens.replaysInPlace) startRun(Start::replay);
    else loadPlay(scenes::current().name, Start::replay);
}

void Shell::goHome() {
    if (spec.screens.homeReloads || isSide()) return leave(game->homeScene());
    if (!leaveRun(Leaving::forGood)) return;
    Time::scale = 1;
    closePanel();
    openStart();
}

void Shell::leave(std::string_view scene) {
    if (!leaveRun(Leaving::forGood)) return;
    Time::scale = 1;
    if (!scenes::load(scene)) return;
    closePanel();
    state = Between;
}

void Shell::goBack() {
    if (leaveRun(Leaving::forGood)) WayBack::go();
}

}  // namespace Tovani::Game

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/farm/farm_tree_user.h"
#include "platform/gameframework/challenge_dialog.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

namespace {

// Set by the replay button, read by the scene that it loads anew.
const GameSpec* replaying = nullptr;

}  // namespace

GamePlay::GamePlay(Name code, std::string music, std::vector<Scene> scenes, look::Backdrop::Kind backdrop)
    : spec(*std::ranges::find(catalogue(), code, &GameSpec::code)),
      music(std::move(music)),
      backdrop(backdrop),
      scenes(std::move(scenes)) {
    for (auto name : spec.scenes) {
        auto own = std::ranges::find(this->scenes, name, &Scene::name);
        auto build = own == this->scenes.end() ? [](Shell&) {} : own->build;
        engine::scenes::add({std::string(spec.dappid), std::string(name),
                             [this, build] {
                                 auto& shell = stage().create("Shell").add<Shell>(spec, *this);
                                 build(shell);
                             },
                             name == spec.entryScene()});
    }
}

Shell::Shell(const GameSpec& spec, const GamePlay& play)
    : spec(spec),
      palette(look::palette(spec.palette)),
      homeScene(spec.entryScene()),
      fruit(spec.dappid),
      fruitValue(spec.farmValue()),
      panelDelay(spec.screens.panelDelay),
      play(play) {
    front = Canvas::onto(10);
    top = look::Hud::onto(*front, palette, concat("berry-", nameOf(spec.palette)), [this] { pause(); });
    if (spec.form == Form::score) {
        top->score = [this] { return user().score; };
        top->best = [this] { return user()[best().best].toDouble(); };
        if (spec.gameOver.lowerIsBetter) top->bestText = [this] { return "最佳 " + resultOf(best().best); };
    } else {
        top->scoreText = [this] { return concat("第", user().level, "关"); };
        top->bestText = [this] { return concat("已过 ", user().total_completed, " 关"); };
    }
}

bool Shell::isHome() const {
    return spec.playScene() != spec.entryScene() && scenes::current().name == spec.entryScene();
}

bool Shell::isPlay() const { return scenes::current().name == spec.playScene() || onRun; }

void Shell::start() {
    if (BaseUser::GetUCode().empty()) {
        toast("用户数据错误！");
        scenes::load("Shop");
        return;
    }
    if (!isPlay()) {
        top->object().setActive(false);
        Canvas::onto(0, "Home").add<look::Backdrop>(palette,
                                                    isHome() ? look::Backdrop::Outdoors : look::Backdrop::Lowland);
    }
    record().dropRun();  // the last scene may have been left in the middle of one
    sounds().muteEffects(user().sound < 1);
    sounds().muteMusic(user().music < 1);
    sounds().playMusic(play.music);

    const bool again = std::exchange(replaying, nullptr) == &spec;
    if (isHome() || spec.registration.checkedAt == Place::playScene)
        if (!again || spec.registration.afterReplay) checkRegistration();
    if (!isHome() && !isPlay()) return;  // a list of levels
    const bool runs = startsWithRun(again);
    if (!runs) openStart();
    offerTask([this, runs, again] {
        if (!runs) return;
        if (again && spec.screens.replayDelay > 0) after(spec.screens.replayDelay, [this] { startRun(true); });
        else startRun(again);
    });
}

bool Shell::startsWithRun(bool again) {
    if (isHome()) return false;
    switch (spec.screens.start) {
        case SceneStart::startPanel: return again;
        case SceneStart::alwaysStartPanel: return false;
        case SceneStart::panelAtLevelOne: return again || user().level > 1;
        case SceneStart::run: break;
    }
    return true;
}

void Shell::checkRegistration() {
    if (!record().isDue(spec.registration.checkHours)) return;
    record().Register([tells = spec.registration.tellsFailure](const GameUser* user) {
        if (!user && tells) toast("登录失败\n请检查网络！");
    });
}

// A challenge that the server has just named this game for, or else the farm's open task, once in a run of the app.
// Play doesn't `begin` behind a dialog that still waits for the player's yes.
void Shell::offerTask(std::function<void()> begin) {
    const Place place = spec.screens.asksAt;
    if (place != Place::bothScenes && (place == Place::homeScene) != isHome()) return begin();
    auto dialog = ChallengeUser::Validity(spec) ? ChallengeController::Get() : nullptr;
    if (dialog) dialog->Show(*ChallengeUser::Data(), std::move(begin));
    else FarmTreeUser::GetAssignment(spec.dappid, std::move(begin));
}

void Shell::update() {
    if (progress) top->progress = progress();
    else if (spec.form == Form::score && target > 0)
        top->progress = static_cast<float>(user().score) / static_cast<float>(target);
}

bool Shell::onBack() {
    if (state == Playing) pause();
    return state == Paused || state == Ending;
}

void Shell::onAppPause(bool paused) {
    if (paused) pause();
}

// --- ways out of the scene ---

void Shell::replay() {
    closePanel();
    if (spec.screens.replaysInPlace) return startRun(true);
    replaying = &spec;
    scenes::load(spec.playScene());
}

void Shell::goHome() {
    Time::scale = 1;
    if (spec.screens.homeReloads) {
        scenes::load(homeScene);
        return;
    }
    closePanel();
    record().dropRun();
    state = Waiting;
    openStart();
}

void Shell::leave(const char* scene) {
    Time::scale = 1;
    scenes::load(scene);
}

}  // namespace Tovani::Game

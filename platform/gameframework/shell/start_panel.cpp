#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "platform/account/loading.h"
#include "platform/gameframework/fruit/assignment_controller.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/game_wallet.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

namespace {

constexpr const char* map = "Map";

const char* soundIcon(bool on) { return on ? "ui/volume" : "ui/volume-mute"; }

}  // namespace

int Shell::farmTarget() const {
    auto fruit = FarmTreeUser::GetFruitUser(spec.dappid);
    return fruit ? fruit->target : 0;
}

void Shell::describe(look::Panel& p) {
    p.scene(470, spec.friendIcon, 460);
    p.title(std::string(spec.title), look::gameTitleSize);
    bool levels = spec.form == Form::level;
    std::vector<look::Panel::Fact> facts;
    if (spec.screens.showsScore)
        facts.push_back({"trophy", "最佳", resultOf(levels ? "total_completed" : spec.bests()[0].best)});
    if (target != 0)
        facts.push_back({concat("berry-", nameOf(spec.palette)), "果子目标", targetText(target),
                         [this] { AssignmentController::Help(spec.dappid); }});
    if (!facts.empty()) p.chips(facts);
}

void Shell::openStart() {
    if (spec.screens.clockWaits) Time::scale = 0;
    target = farmTarget();
    auto& p = look::Panel::onto(*front, palette);
    panel = p;
    game->fillStart(p);
    const auto starting = [this](Start how) {
        return [this, how] {
            if (spec.registration.checkedAt == Place::playButton) checkRegistration();
            startRun(how);
        };
    };
    if (game->hasSavedRun()) {
        p.go("ui/play", "继续", starting(Start::saved));
        p.button({.text = "新游戏", .icon = "ui/replay"}, starting(Start::fresh));
    } else {
        p.go("ui/play", "开始", starting(Start::fresh));
    }
    std::vector<look::Panel::Choice> small{{"ui/home", "主页", [this] { leave("MainHome"); }},
                                           {"ui/wallet", "钱包", [this] { openWallet(); }},
                                           {soundIcon(user().sound > 0), "声音", [this] { flipSoundButton(); }}};
    if (spec.screens.map && scenes::find(map)) small.push_back({"ui/map", "地图", [this] { leave(map); }});
    std::ranges::move(game->ways(), std::back_inserter(small));
    p.small(std::move(small));
    p.onBackKey([this] { leave("MainHome"); }).open();
    openRewards();
}

void Shell::flipSoundButton() {
    flip("sound", user().sound < 1);
    for (Object* o : panel->object().children())
        if (auto button = o->find<look::IconButton>(); button && button->caption == "声音")
            button->icon = Picture(soundIcon(user().sound > 0));
}

void Shell::openWallet() {
    auto open = [this] {
        if (auto wallet = GameWalletController::Get()) wallet->display(spec);
    };
    if (!spec.registration.beforeWallet) return open();
    Loading::Show();
    record().Register([self = Ref(*this), open](const GameUser*) {
        Loading::Hide();
        if (self) open();
    });
}

}  // namespace Tovani::Game

/*
 * The common part of level games: it ties a game's row, palette and record to a canvas, and offers
 * pause, the end of a level and the change of scene.
 */
#include "platform/gameframework/levels/level_game.h"

#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "engine/ui/fader.h"
#include "platform/gameframework/catalogue/catalogue.h"
#include "platform/gameframework/levels/hint_shop.h"

namespace Tovani::Game {

using namespace engine;

// `dappid` must be in the catalogue, as the result is used unchecked. The game is added first
// because the backdrop takes its palette.
LevelGame& LevelGame::scene(Name dappid, look::Backdrop::Kind backdrop) {
    Object& canvas = Canvas::onto();
    auto& game = canvas.add<LevelGame>(*findByDappid(dappid));
    canvas.child("Backdrop").stretched().add<look::Backdrop>(game.palette, backdrop);
    return game;
}

LevelGame::LevelGame(const GameSpec& game)
    : game(game), palette(look::palette(game.palette)), record(GameRecord::of(game)) {}

// Only the play scene asks the server, and only once the row's `checkHours` make it due.
void LevelGame::start() {
    if (scenes::current().name == game.playScene() && record.isDue(game.registration.checkHours))
        record.Register([](const GameUser*) {});
}

void LevelGame::pause() {
    // A second call while the panel is up would otherwise stack another one on it.
    if (paused) return;
    Time::scale = 0;
    auto resume = [this] {
        Time::scale = 1;
        if (paused) paused->close();
        paused = nullptr;
    };
    // Makes the handler for either switch: the member pointer says which setting to store as 1 or
    // 0, and so whether effects or music are muted.
    auto turn = [this](int GameUser::*which) {
        return [this, which](bool on) {
            user().*which = on;
            record.save();
            if (which == &GameUser::sound) sounds().muteEffects(!on);
            else sounds().muteMusic(!on);
        };
    };
    look::Panel& panel = look::Panel::onto(object(), palette);
    paused = panel;
    panel.title("暂停")
        .row("ui/music", "音乐", user().music > 0, turn(&GameUser::music))
        .row("ui/volume", "声音", user().sound > 0, turn(&GameUser::sound))
        .go("ui/play", "继续", resume)
        .small({{"ui/replay", "重来", replay}, {"ui/grid", "关卡", list}, {"ui/home", "主页", home}})
        .onBackKey(resume)
        .open();
}

void LevelGame::openShop(std::function<void()> bought) {
    HintShop::open(object(), palette, game, [bought = std::move(bought)] {
        if (bought) bought();
    });
}

// The record is updated and sent before the wait, so neither depends on the panel being reached;
// `celebration` delays just the sound and the panel.
void LevelGame::pass(PassedLevel panel, float celebration) {
    record.GameOverUpdate();
    record.SendGameOver([](const GameOver*) {});
    after(celebration, [this, panel = std::move(panel)]() mutable {
        sounds().play("pass");
        showPassedLevel(object(), palette, std::move(panel));
    });
}

void LevelGame::go(Name scene) {
    // The name is copied into a string because the scene loads only after the 0.2 s cover, when
    // the caller's text may be gone.
    fader().cover(0.2f).then([scene = std::string(scene)] {
        scenes::load(scene);
        fader().uncover(0.3f);
    });
}

}  // namespace Tovani::Game

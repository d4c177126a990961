/*
 * Sets up the home scene and registers the game with its home, its board and its backdrop. The
 * sound switch reaches the run only through the settings, which GameManager reads as a run starts.
 * Starting goes through the lead-in, then closes the panel, darkens the scene and hands over.
 */
#include "engine/data/settings.h"
#include "games/casual/roundball/cage.h"
#include "games/casual/roundball/game_manager.h"
#include "platform/kit/lead_in.h"

namespace Tovani::Game::Casual::RoundBall {

/// The home scene: the start panel with the ball's sound switch, and a fade into the run.
class Menu : public GameScene {
public:
    Menu() : fading(Fading::onto(shell)) { shell.field(); }

    void fillStart(look::Panel& start) override {
        GameScene::fillStart(start);
        panel = start;
        start.row("ui/volume", "小球音效", engine::settings().getInt(audioKey, 1) == 1, [](bool on) {
            engine::settings().setInt(audioKey, on);
            engine::settings().save();
        });
    }

    bool mayStart() override {
        return leadIn.played(shell, [this](auto done) { startGame(done); });
    }

private:
    Fading& fading;
    engine::Ref<look::Panel> panel;
    LeadIn leadIn;

    void startGame(std::function<void()> done) {
        if (panel) panel->close();
        // The callback waits for the time BeginFade returns, so the scene changes after the dusk
        // has begun to fall.
        after(fading.BeginFade(1), done);
    }
};

static const auto game = GamePlay("RoundBall", "dizzy").home<Menu>().board<GameManager>().painted(drawCage);

}  // namespace Tovani::Game::Casual::RoundBall

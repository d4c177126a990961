#pragma once
#include "games/boring/cme/pasture.h"
#include "platform/gameframework/shell.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Boring::CME {

/// The finger, the picture and the shop round a `Meadow`.
class GameController : public GameScene {
public:
    std::optional<Meadow> meadow;

    void startRun() override;
    bool waitsForFence() const;  ///< who has never scored finds the first escape held up until a fence stands
    void onPause(bool) override { meadow->dropBufferLine(); }
    look::Readings readings() const override { return {.counters = {{"coin", shell.user()["money"].toDouble()}}}; }
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    ColorManager colors{shell.palette};
    engine::Picture skin;
    bool isPiglet = true;  // who alone has a body behind the face
    look::Trail trail{0.5f};
    look::Stamp bounced, fenced;

    void show(const Event& event);
    void GameOver();
    void drawPlayer(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Boring::CME

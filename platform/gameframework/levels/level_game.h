#pragma once
#include "platform/gameframework/levels/level_passed.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/look/backdrop.h"

namespace Tovani::Game {

/// What each scene of a level game stands on: its canvas, colours and record, and the panels that all level
/// games share.
class LevelGame : public engine::Behaviour {
public:
    /// A new canvas with the game's backdrop.
    static LevelGame& scene(Name dappid, look::Backdrop::Kind backdrop);

    explicit LevelGame(const GameSpec& game);

    const GameSpec& game;
    const look::Palette& palette;
    GameRecord& record;

    GameUser& user() const { return record.user(); }
    engine::Object& canvas() const { return object(); }
    int hints() const { return user().number(game.shop.hints); }

    /// Ways out of a running level; offered on the pause panel.
    std::function<void()> replay, list, home;

    void pause();
    void openShop(std::function<void()> bought = {});
    /// Counts and reports the pass at once; the panel follows after the game's own celebration.
    void pass(PassedLevel panel, float celebration);

    static void go(Name scene);

    void start() override;

private:
    engine::Ref<look::Panel> paused;
};

}  // namespace Tovani::Game

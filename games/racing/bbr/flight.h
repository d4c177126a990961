/*
 * Declares the scene round one run. The rules hold the whole state of play; the private members
 * serve the show, remembering when things happened and what was last seen.
 */
#pragma once
#include "games/racing/bbr/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Racing::BBR {

class Flight : public GameScene {
public:
    static constexpr float viewWidth = 13.5f;
    Flight();
    PlayManager rules;

    void awake() override;
    void fillStart(look::Panel& panel) override;
    void startRun() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    void bang();
    void show(PlayManager::Happened happened);
    void count();
    void GameOver();
    void drawRocket(engine::Painter& p) const;
    void drawShield(engine::Painter& p) const;
    void drawBrink(engine::Painter& p, engine::Rect seen) const;

    engine::Ref<engine::Camera> camera;
    look::Trail smoke{0.45f};
    // Moments whose ages drive the fades, flames and flashes.
    look::Stamp began, launched, fired, crashed, shifted;
    ObstaclesAndItems lowest, retired;  // the band that has gone fades out
    // Bangs in the present quick series, and the best score of the run.
    int bangs = 0, highest = 0;
};

}  // namespace Tovani::Game::Racing::BBR

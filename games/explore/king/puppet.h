#pragma once
#include "engine/draw/painter.h"
#include "games/explore/king/player_manager.h"

namespace Tovani::Game::Explore::King {

constexpr float unit = 150;  ///< a stage unit on the screen
constexpr float crownHeight = 150;

struct Costume {
    enum Role { pretender, ruler, guard };
    PlayerData look;
    Role role = pretender;
    int weapon = -1;
    bool crowned = false, suit = false, strings = true;
};

/// A jointed figure, about 480 high, with its feet at `place`.
void drawPuppet(engine::Painter& p, engine::Vec2 place, const Pose& pose, Mood mood, const Costume& costume);
engine::Vec2 crownPlace(const Pose& pose);  ///< from its feet

}  // namespace Tovani::Game::Explore::King

#pragma once
#include <string>

#include "engine/data/date_time.h"
#include "platform/gameframework/record/game_user.h"

namespace Tovani::Game::Explore::King {

/// The plays of a day: five, and ten for members.
int GetDayPlay();
void countDayPlay();
int playsLeft();

std::string refusal();  ///< why no play may start; empty when one may

/// More than this takes the farm's throne: only a new best is reported, and a new king may have fewer points.
int scoreToPass(const GameUser& user);

/// A heart every five minutes of the wall clock, while the play's scene runs.
class FactoryManager {
public:
    FactoryManager();
    bool tick();  ///< true: a heart is due
    void resetTime() { dueAt(engine::DateTime::now()); }
    std::string _timeMessages;

private:
    void dueAt(engine::DateTime moment);
    engine::DateTime _timeStart;
};

}  // namespace Tovani::Game::Explore::King

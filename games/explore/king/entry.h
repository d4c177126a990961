#pragma once
#include <string>

#include "engine/data/date_time.h"

namespace Tovani::Game::Explore::King {

/// The plays of a day: five, and ten for members.
int GetDayPlay();
void countDayPlay();
int playsLeft();

std::string refusal();  ///< why no play may start; empty when one may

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

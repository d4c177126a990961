#pragma once
#include <string>

/// The five best scores of this phone, with initials, in the settings store. Places count from 1.
namespace Tovani::Game::Eliminate::MG::HighScores {

constexpr int places = 5;
struct Entry {
    int score;
    std::string initials;
};

void seed();  ///< the places that are missing
Entry at(int place);
/// Enters a score, still without initials, above the first lower one. Its place; 0 when there is none for it.
int add(int score);
void sign(int place, std::string_view name);  ///< with its first three characters

}  // namespace Tovani::Game::Eliminate::MG::HighScores

#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Tovani::Game::Agile::FP {

/// A table of texts by name, kept in the settings store under a name of its own.
struct Ini {
    using Table = std::map<std::string, std::string>;
    static void Save(std::string_view fileName, const Table& data);
    static Table Load(std::string_view fileName);
    static bool IsFile(std::string_view fileName);
};

/// The ten fastest runs on this phone.
struct TopScore {
    std::string name;
    int milliseconds = 0;  ///< since the start, pauses included
    double seconds = 0;    ///< of play
    int steps = 0;
};
std::vector<TopScore> topScores();
void enterTopScore(TopScore score);

}  // namespace Tovani::Game::Agile::FP

/*
 * Keeps the score table as numbered lines in the settings store, each a name, an equals sign and a
 * value, with their count under the bare table name. Entering a score reads the rows back, inserts
 * the new one by its time of play and writes up to ten of them anew, so the stored rows stay in
 * order without sorting.
 */
#include "games/agile/fp/top_scores.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "engine/data/trimmed.h"

namespace Tovani::Game::Agile::FP {

using engine::concat, engine::settings;

namespace {

constexpr std::string_view file = "data_score.dat";
constexpr size_t most = 10;

}  // namespace

void Ini::Save(std::string_view fileName, const Table& data) {
    int count = 0;
    for (const auto& [name, text] : data) {
        std::string key = name, value = text;
        // Load splits a line at its first equals sign, so one inside the key would move the split.
        std::ranges::replace(key, '=', ' ');
        std::ranges::replace(value, '=', ' ');
        settings().setText(concat(fileName, "_", count++), concat(key, "=", value));
    }
    // Lines left over from a longer table may stay in the store, as Load stops at this count.
    settings().setInt(fileName, count);
    settings().save();
}

Ini::Table Ini::Load(std::string_view fileName) {
    Table table;
    for (int i = 0, count = settings().getInt(fileName); i < count; ++i) {
        std::string line = settings().getText(concat(fileName, "_", i));
        if (auto split = line.find('='); split != std::string::npos)
            table[trimmed(line.substr(0, split))] = trimmed(line.substr(split + 1));
    }
    return table;
}

bool Ini::IsFile(std::string_view fileName) { return settings().has(fileName); }

std::vector<TopScore> topScores() {
    if (!Ini::IsFile(file)) return {};
    auto table = Ini::Load(file);
    std::vector<TopScore> scores;
    // Four texts make a row, so 9 entries give 2 rows.
    for (size_t i = 1; i <= std::min(most, table.size() / 4); ++i)
        scores.push_back({table[concat("name_player_", i)], std::atoi(table[concat("score_", i)].c_str()),
                          std::atof(table[concat("v_time_", i)].c_str()),
                          std::atoi(table[concat("v_step_", i)].c_str())});
    return scores;
}

void enterTopScore(TopScore score) {
    auto scores = topScores();
    // Equal times keep their order of entry: 12.00 entered among 10.00, 12.00 and 13.00 comes
    // third.
    auto slower = std::ranges::find_if(scores, [&](const TopScore& other) { return other.seconds > score.seconds; });
    scores.insert(slower, std::move(score));
    Ini::Table table;
    for (size_t i = 1; i <= std::min(most, scores.size()); ++i) {
        const TopScore& row = scores[i - 1];
        char seconds[32];
        // Later runs are compared with this rounded text: 12.346 comes back as 12.35.
        std::snprintf(seconds, sizeof seconds, "%.2f", row.seconds);
        table[concat("name_player_", i)] = row.name;
        table[concat("score_", i)] = std::to_string(row.milliseconds);
        table[concat("v_time_", i)] = seconds;
        table[concat("v_step_", i)] = std::to_string(row.steps);
    }
    Ini::Save(file, table);
}

}  // namespace Tovani::Game::Agile::FP

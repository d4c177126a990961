#pragma once
#include "engine/data/record.h"

namespace Tovani::Game {

/// What a brick game keeps on the phone, beside the record that the server knows.
struct UserProgress {
    struct Cell {
        int x = 0, y = 0;
        RECORD(x, y)
    };
    int score = 0, topScore = 0;
    std::vector<int> field;  ///< column by column; empty: none
    Cell currentBrick;
    int nextBrick = 0;
    RECORD(score, topScore, field, currentBrick, nextBrick)

    static UserProgress& Current(const std::string& key);  ///< read from the settings at its first use
    void setScore(int value);
    void Save() const;

    std::string key;
};

}  // namespace Tovani::Game

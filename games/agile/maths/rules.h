#pragma once
#include <array>
#include <string>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::MG {

enum class Operator { Add, Subtract, Multiply, Divide };

struct Equation {
    int first = 0, second = 0, result = 0;
    Operator sign = Operator::Add;
    bool operator==(const Equation&) const = default;
};

/// Harder with the level; never the previous one, and never one whose hidden sign could be two of them.
Equation makeEquation(int level, Operator sign, const Equation& previous, engine::Random& random);

enum class Term { First, Sign, Second, Result };

struct Question {
    Equation equation;
    Term hidden = Term::Result;
    std::array<std::string, 4> answers;

    std::string text(Term term) const;  ///< as it reads, hidden or not
    std::string shown(Term term) const { return term == hidden ? "?" : text(term); }
};

/// One run: equations against a bar of time that a right answer fills again.
class Round {
public:
    static constexpr int timeTotalGame = 12;

    explicit Round(engine::Random& random) : random(random) { chooseOperator(); }

    const Question& question() const { return asked; }
    int score() const { return right; }
    int level() const { return reached; }
    float time() const { return left; }  ///< 0 to `timeTotalGame`

    bool answer(const std::string& text);  ///< true: right. The question stays until the next is chosen
    void chooseOperator();                 ///< the next question
    bool pass(float seconds);              ///< true: the bar is empty

private:
    engine::Random& random;
    Question asked;
    int right = 0, reached = 1;
    float left = timeTotalGame;
};

}  // namespace Tovani::Game::Agile::MG

#pragma once
#include <array>
#include <string>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::MG {

enum class Operator { Add, Subtract, Multiply, Divide };

struct Equation {
    int number1 = 0, number2 = 0, result = 0;
    Operator sign = Operator::Add;
    bool operator==(const Equation&) const = default;
};

/// Harder with the level; never the previous one, and never one whose hidden sign could be two of them.
Equation CreateQuestion(int level, Operator sign, const Equation& previous, engine::Random& random);

enum class Term { First, Sign, Second, Result };

struct Question {
    Equation equation;
    Term hidden = Term::Result;
    std::array<std::string, 4> answers;

    std::string text(Term term) const;  ///< as it reads, hidden or not
    std::string rightAnswer() const { return text(hidden); }
    std::string shown(Term term) const { return term == hidden ? "?" : text(term); }
};

/// One run: equations against a bar of time that a right answer fills again.
class GameManager {
public:
    static constexpr int timeTotalGame = 12;

    explicit GameManager(engine::Random& random) : random(random) { ChooseOperator(); }

    const Question& question() const { return asked; }
    int score() const { return right; }
    int level() const { return reached; }
    float time() const { return slider; }  ///< 0 to `timeTotalGame`

    enum class Answer : uint8_t { Right, Wrong, Ignored };
    /// A question that was answered right stays until the next is chosen, and takes no more answers.
    Answer OnClicked(const std::string& text);
    void ChooseOperator();     ///< the next question
    bool pass(float seconds);  ///< true: the bar is empty

private:
    engine::Random& random;
    Question asked;
    int right = 0, reached = 1;
    float slider = timeTotalGame;
    bool answered = false;

    void SetText(const Equation& equation);
};

}  // namespace Tovani::Game::Agile::MG

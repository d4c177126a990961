/*
 * Makes the arithmetic questions and keeps a run's score, level and time. ChooseOperator picks a
 * sign for the level, CreateQuestion draws equations until one is clear, and SetText hides a term
 * and prepares four answers. OnClicked judges an answer, and pass drains the bar. After a right
 * answer ChooseOperator must run before another answer can count.
 */
#include "games/agile/maths/rules.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace Tovani::Game::Agile::MG {

namespace {

// In the order of Operator, whose values index it.
constexpr const char* signs[]{"+", "-", "x", "÷"};

Equation draw(int level, Operator sign, engine::Random& random) {
    // Both ends are included, and least is used if most is smaller.
    auto between = [&random](int least, int most) { return random.range(least, std::max(least, most) + 1); };
    // k grows slowly: 0 up to level 2, 1 up to 7, 2 up to 20. The level must be at least 1 for the
    // logarithm.
    const int k = static_cast<int>(std::log(static_cast<float>(level))), low = k / 2;
    if (sign == Operator::Subtract) {
        const int b = between(low + 1, k + 4), a = between(b + low, b + 2 * k + 4);
        return {a, b, a - b, sign};
    }
    if (sign == Operator::Divide) {
        // Drawn from the quotient backwards, so the division leaves no remainder.
        const int quotient = between(k + 2, 2 * k + 1), b = between(level / 2 + 2, level + 2);
        return {quotient * b, b, quotient, sign};
    }
    const int a = between(low + 1, 2 * k + 4), b = between(low + 1, 2 * k + 4);
    return {a, b, sign == Operator::Add ? a + b : a * b, sign};
}

// Rejects equations that another sign would also satisfy, such as 2 + 2 and 2 x 2, or 4 - 2 and 4
// ÷ 2. The division drops remainders, so 5 - 4 is rejected too. b must not be 0, and draw starts
// it at 1 or more.
bool isClear(const Equation& e) {
    const auto [a, b, result, sign] = e;
    if (result <= 0) return false;
    switch (sign) {
        case Operator::Add: return a * b != a + b;
        case Operator::Multiply: return a * b != a + b && a > 1 && b > 1;
        case Operator::Subtract: return a / b != a - b;
        default: return a / b != a - b && result > 1;
    }
}

std::array<std::string, 4> choicesFor(int answer, engine::Random& random) {
    std::vector<int> choices{answer};
    // Leaves at least four numbers to choose from, so the loop can finish: an answer of 1 gives
    // exactly 1 to 4.
    const int most = std::max(4, 2 * answer + 2);
    while (choices.size() < 4) {
        const int other = random.range(1, most + 1);
        if (std::ranges::find(choices, other) == choices.end()) choices.push_back(other);
    }
    std::ranges::sort(choices);
    std::array<std::string, 4> texts;
    std::ranges::transform(choices, texts.begin(), [](int n) { return std::to_string(n); });
    return texts;
}

}  // namespace

Equation CreateQuestion(int level, Operator sign, const Equation& previous, engine::Random& random) {
    Equation made;
    for (int attempt = 0; attempt < 100; ++attempt) {
        made = draw(level, sign, random);
        if (isClear(made) && made != previous) break;
    }
    return made;
}

std::string Question::text(Term term) const {
    switch (term) {
        case Term::First: return std::to_string(equation.number1);
        case Term::Sign: return signs[static_cast<int>(equation.sign)];
        case Term::Second: return std::to_string(equation.number2);
        default: return std::to_string(equation.result);
    }
}

void GameManager::ChooseOperator() {
    // Counts from the front of Operator: level 1 has Add and Subtract, levels 2 and 3 also
    // Multiply, and from level 4 on Divide joins them.
    const int offered = reached == 1 ? 2 : reached < 4 ? 3 : 4;
    SetText(CreateQuestion(reached, static_cast<Operator>(random.range(0, offered)), asked.equation, random));
}

void GameManager::SetText(const Equation& equation) {
    answered = false;
    asked.equation = equation;
    asked.hidden = static_cast<Term>(random.range(0, 4));
    // A hidden sign offers all four signs at every level. For a number, rightAnswer needs the
    // equation and the hidden term set above.
    if (asked.hidden == Term::Sign) std::ranges::copy(signs, asked.answers.begin());
    else asked.answers = choicesFor(std::stoi(asked.rightAnswer()), random);
}

GameManager::Answer GameManager::OnClicked(const std::string& text) {
    if (answered) return Answer::Ignored;
    if (text != asked.rightAnswer()) {
        // Both are whole numbers, so the penalty is 2 and not 2.4. The question stays open for
        // another try.
        slider = std::max(0.0f, slider - timeTotalGame / 5);
        return Answer::Wrong;
    }
    if (++right % 5 == 0) ++reached;
    slider = timeTotalGame;
    answered = true;
    return Answer::Right;
}

bool GameManager::pass(float seconds) {
    // The loss per sixtieth of a second. Level 1 gives 0.02, or 1.2 a second, so a full bar lasts
    // 10 seconds; at level 4 it lasts about 6.7.
    const float aFrame = std::sqrt(static_cast<float>(reached)) / 100 + 0.01f;
    slider = std::max(0.0f, slider - aFrame * 60 * seconds);
    return slider == 0;
}

}  // namespace Tovani::Game::Agile::MG

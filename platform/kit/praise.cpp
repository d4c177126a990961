/*
 * Picks a word by how many pieces went and draws it for 1.5 seconds. Both ways in end at
 * `showAction`, which turns down numbers below four and calls within a second of the last word.
 * Falling pieces still add up meanwhile, until a word or the player's next move clears the sum.
 */
#include "platform/kit/praise.h"

#include "engine/draw/painter.h"
#include "engine/scene/ease.h"

namespace Tovani::Game {

void UIAction::onAttack(int number) {
    fallingNumber = 0;
    showAction(number);
}

void UIAction::addFalling(int number) { showAction(fallingNumber += number); }

void UIAction::showAction(int number) {
    if (isAction() || number < 4) return;
    // 4 and 5 give `good`, 6 and 7 `great`, 12 or more the last word.
    word = Word(std::min<int>(number / 2 - 1, awsome));
    began.mark();
    fallingNumber = 0;
}

void UIAction::draw(engine::Painter& p) {
    constexpr const char* words[]{"", "不错", "真棒", "漂亮！", "厉害！", "太神啦！"};
    const float age = began.since();
    if (age > 1.5f) return;
    const float wobble = 0.12f * std::sin(age * 36) * began.left(0.7f);
    look::TextStyle style = look::shout(palette, 90 + 12.0f * float(word));
    if (word >= excellent) style.color = look::sunLight;
    // Full for the first second, then gone by 1.5.
    p.pushAlpha(engine::clamp01(3 - 2 * age));
    p.push({}, 5, engine::Vec2{1 + wobble, 1 - wobble} * engine::ease::outQuad(began.share(0.2f)));
    p.text(words[word], {}, style);
    p.pop();
    p.popAlpha();
}

}  // namespace Tovani::Game

#pragma once
#include "platform/gameframework/shell.h"
#include "platform/look/hand.h"

namespace Tovani::Game {

/// For a run that waits for its first touch: a line of text low on the screen and a hand, for as long as `waiting`
/// answers with a gesture. Its places are those of `shell.over()`. `raised` lifts the line out of the hand's way.
void addStartPrompt(Shell& shell, std::string text, std::function<look::Gesture()> waiting, float raised = 0);

/// That line alone, where the hand comes and goes. (0,0) is the middle of the screen.
void drawPromptLine(engine::Painter& p, std::string_view text, float raised = 0);

}  // namespace Tovani::Game

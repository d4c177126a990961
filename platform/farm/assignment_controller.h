#pragma once

#include <string_view>

/// The task of the tree's current fruit, written as a decree of the reigning king.
namespace Tovani::AssignmentController {

/// Over the running scene; does nothing in one without a canvas.
void Show(std::string_view dappid);

/// What a game's help button shows: the challenge under way, else the task.
void Help(std::string_view dappid);

}  // namespace Tovani::AssignmentController

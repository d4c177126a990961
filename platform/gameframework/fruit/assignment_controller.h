#pragma once

#include <functional>
#include <string_view>

/// The task of the tree's current fruit, written as a decree of the reigning king.
namespace Tovani::AssignmentController {

/// Over the running scene. `then` is called when the player has accepted, or at once when it can't be shown.
void Show(std::string_view dappid, std::function<void()> then = {});

/// What a game tells of its target when asked: the challenge under way, else the task.
void Help(std::string_view dappid);

}  // namespace Tovani::AssignmentController

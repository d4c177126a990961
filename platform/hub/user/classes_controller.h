#pragma once
#include <string_view>

/// The ladder of classes, each with its daily red packet.
namespace Tovani::ClassesController {

struct Class {
    int index;
    std::string_view title;
    int salary;  ///< 元 a day
};
Class GetClasses();  ///< the player's: by lucky gems, unless they reign

void Show();
void OnGiftMoney();     ///< opens the day's packet, or tells that it was taken
void OnTip(int index);  ///< tells a class's packet, and opens the own one when that class is reached

}  // namespace Tovani::ClassesController

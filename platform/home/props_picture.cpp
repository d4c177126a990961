/*
 * Finds a thing's picture by looking its tex() up in a small table.
 */
#include "platform/home/props_picture.h"

namespace Tovani {

engine::Picture propsPicture(const BasePropsData& props) {
    constexpr std::pair<std::string_view, const char*> pictures[] = {
        {"diamondRed", "diamond-red"},
        {"diamondYellow", "diamond-yellow"},
        {"diamondGreen", "diamond-green"},
        {"diamondBlue", "diamond-blue"},
        {"diamondPurple", "diamond-purple"},
        {"diamondGray", "diamond-gray"},
        {"diamondBlack", "diamond-black"},
        {"crystalEnergyBlue", "crystal-blue"},
        {"crystalEnergyYellow", "crystal-yellow"},
        {"livingCrab", "crab"},
        {"goldCoin", "coin"},
    };
    // Names must match exactly, capitals included.
    for (auto& [name, picture] : pictures)
        if (name == props.tex()) return picture;
    // Something without an entry still gets a picture, so a new kind can appear before the table
    // knows it.
    return "wrapped-gift";
}

}  // namespace Tovani

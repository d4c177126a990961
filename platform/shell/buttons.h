#pragma once
#include <string_view>

/// Ways that several screens offer.
namespace Tovani {

namespace ButtonShop {
/// To the page of what a game sells; without a game, to the hub.
void OnButtonClick(std::string_view dappid = {});
}  // namespace ButtonShop

namespace UIButtonBaseHome {
/// To where games are started from: the hub during a challenge, else the tree.
void OnButtonClick();
}  // namespace UIButtonBaseHome

}  // namespace Tovani

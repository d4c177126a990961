#pragma once
#include <functional>
#include <string>

/// What the player sends to friends through the phone's own apps.
namespace Tovani {

enum class ShareType { Empty, WxShareTxt, WxShareImg, WxShareWeb, WxPayOrder, AlipayOrder };

namespace PayController {
/// What was last asked of the phone's apps. A share that ends after something else was asked earns nothing.
inline ShareType shareType = ShareType::Empty;
inline std::function<void()> onWebShared;  ///< the player has shared the shop's page

void WxShareTxt();
void WxShareImg();
/// The shop's promotion page, with the player's code in its address; empty texts are the usual ones.
void WxShareWeb();
void WxShareWeb(std::string title, std::string content);
const std::string& ImgToBase64String();  ///< the picture beside a shared page
}  // namespace PayController

namespace ShareResultController {
void WxShare_Result(const std::string& result);
}

}  // namespace Tovani

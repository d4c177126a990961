/*
 * Plays the phone's part in payments, sharing and installing by opening a sheet whose buttons
 * stand for the possible outcomes. ask() looks the method up in a table, and the button pressed
 * decides which of that row's result strings goes to the caller. A confirmed payment first goes to
 * the local server, then to the caller. Outside Android the class installs itself as the engine's
 * phone during static initialisation.
 */
#include "platform/device/desktop_phone.h"

#include <fstream>

#include "engine/data/json.h"
#include "engine/net/http.h"
#include "platform/account/endpoints.h"
#include "platform/device/desk_package.h"
#include "platform/front/popup.h"
#include "platform/look/panel.h"

namespace Tovani {

namespace {

/// How each of the phone's apps would be asked, and the words in which it reports.
struct PhoneApp {
    std::string_view method;
    const char *picture, *title, *text, *done;
    // Result strings as the caller gets them, which differ by app: a cancelled WXPay reports "-2",
    // a cancelled AliPayV2 "6001".
    const char *success, *cancelled, *missing;
};
constexpr PhoneApp apps[] = {
    {"WXPay", "credit-card", "微信支付", "手机会打开微信，\n请玩家确认付款。", "付款成功", "0", "-2", "-1000"},
    {"AliPayV2", "credit-card", "支付宝", "手机会打开支付宝，\n请玩家确认付款。", "付款成功", "9000", "6001", "4000"},
    {"WxShareTxt", "mobile-phone", "分享到微信", "手机会打开微信，\n把文字发给好友。", "分享成功", "0", "-2", "-1000"},
    {"WxShareImg", "mobile-phone", "分享到微信", "手机会打开微信，\n把图片发给好友。", "分享成功", "0", "-2", "-1000"},
    {"WxShareWeb", "mobile-phone", "分享到微信", "手机会打开微信，\n把网页发给好友。", "分享成功", "0", "-2", "-1000"},
};

/// The provider's number of the payment, as it stands in what the phone's app was given.
std::string paymentNumber(const std::string& order) {
    // WXPay's order is a JSON object, while AliPayV2's is a query string and falls through to the
    // search below.
    if (auto json = engine::Json::parse(order); json && json->isObject()) return (*json)["prepayid"].text();
    constexpr std::string_view key = "out_trade_no=";
    auto from = order.find(key);
    // From "a=1&out_trade_no=77&b=2" this cuts "77". If no & follows, npos leaves a length beyond
    // the end, which substr shortens to the rest of the text.
    return from == order.npos ? "" : order.substr(from + key.size(), order.find('&', from) - from - key.size());
}

/// A payment provider tells the shop's server itself that it was paid.
void reportPaid(const std::string& number, std::function<void()> then) {
    // With no payment number or no local server there is nobody to tell, but `then` must still run
    // or the sheet would never end.
    if (number.empty() || localServerAddress().empty()) return then();
    // The answer is not looked at: `then` runs whatever the server says.
    engine::http().send({.url = localServerAddress() + "/provider/paid",
                         .method = "POST",
                         .body = engine::Json().set("payment", number).toText(),
                         .timeout = 5},
                        [then = std::move(then)](const engine::HttpAnswer&) { then(); });
}

using Sheet = engine::Ref<look::Panel>;

// Empty when there is no screen to put the sheet on; callers must check before using it.
Sheet openSheet() {
    auto screen = inFront(Layer::launch, "Phone");
    return screen ? Sheet(look::Panel::onto(*screen, look::palette(Game::Palette::melon))) : Sheet();
}

void closeSheet(const Sheet& sheet) {
    if (!sheet) return;
    sheet->close();
    sheet->veil().parent()->destroy(0.2f);
}

}  // namespace

void DesktopPhone::ask(const std::string& method, const std::string& argument, Report report) {
    auto app = std::ranges::find(apps, method, &PhoneApp::method);
    Sheet sheet = app == std::end(apps) ? Sheet() : openSheet();
    // An unknown method and a missing screen both end at once with an empty result, so the caller
    // is not left waiting.
    if (!sheet) return report("");
    // Shared because the three buttons and the back key each hold a copy of the closure but may
    // report only once between them.
    auto once = std::make_shared<Report>(std::move(report));
    auto end = [sheet, once](const char* result) {
        return [=] {
            // The first outcome takes the report and leaves null behind. If the player cancels
            // while the payment is still being reported to the server, "-2" goes out and the later
            // answer does nothing.
            if (auto tell = std::exchange(*once, nullptr)) closeSheet(sheet), tell(result);
        };
    };
    std::function<void()> done = end(app->success);
    // The number is read now, since `argument` is only a reference and the button is pressed
    // later. The new closure copies the old `done` before it is replaced, so it does not call
    // itself.
    if (method == "WXPay" || method == "AliPayV2")
        done = [number = paymentNumber(argument), done] { reportPaid(number, done); };
    sheet->medal(app->picture).title(app->title).text(app->text).go("ui/check", app->done, done);
    sheet->pair({"ui/close", "取消", end(app->cancelled)}, {"ui/question", "没有安装", end(app->missing)});
    sheet->onBackKey(end(app->cancelled)).open();
}

bool DesktopPhone::isOwnPackage(const std::string& packageFile) {
    std::string firstLine;
    // A file that cannot be read leaves the line empty, which does not match the mark and gives
    // false.
    std::getline(std::ifstream(packageFile), firstLine);
    return firstLine == deskPackageMark;
}

std::string DesktopPhone::install(const std::string& packageFile) {
    look::Panel* sheet = openSheet().get();
    if (!sheet) return "没有可用的安装程序";
    auto close = [sheet] { closeSheet(sheet); };
    // Shows only the file name; without a slash rfind gives npos, and npos + 1 is 0, so the whole
    // text stays.
    sheet->medal("package")
        .title("安装新版本")
        .text("手机会安装这个文件：\n" + packageFile.substr(packageFile.rfind('/') + 1));
    sheet->go("ui/check", "知道了", close).onBackKey(close).open();
    // Returns while the sheet is still open; an empty text means there was no error to report.
    return {};
}

#ifndef __ANDROID__
// The comma expression exists for its side effect; the bool only gives the static something to
// hold.
static const bool inUse = (engine::setPhone(std::make_unique<DesktopPhone>()), true);
#endif

}  // namespace Tovani

/*
 * Shows panels over one another and keeps them in a list, the newest last. showDialog() decides
 * what becomes of the one on top, then fills and opens a new panel. Panels may close by
 * themselves, so update() drops those that are gone or closing and brings back the one beneath.
 */
#include "platform/kit/dialogs.h"

namespace Tovani::Game {

namespace {

std::function<void()> answer(look::Panel& panel, std::function<void()> heard) {
    // Closing comes first, so that heard may show another dialog without this one counting as
    // still open.
    return [&panel, heard] {
        panel.close();
        if (heard) heard();
    };
}

}  // namespace

void DialogController::showDialog(const std::function<void(look::Panel&)>& fill, DialogShow option) {
    std::erase_if(dialogs, [](auto& dialog) { return !dialog || dialog->isClosing(); });
    if (!dialogs.empty()) {
        if (option == DialogShow::dontShowIfOthersShowing) return;
        // Only stack puts the current one out of sight. A replaced one stays listed until update()
        // drops it; by then the new one is there, so onDialogsClosed isn't called.
        dialogs.back()->veil().setActive(option != DialogShow::stack);
        if (option == DialogShow::replaceCurrent) dialogs.back()->close();
    }
    auto& panel = look::Panel::onto(object(), palette);
    dialogs.emplace_back(panel.onBackKey(answer(panel, {})));
    fill(panel);
    panel.open();
    if (onDialogsOpened) onDialogsOpened();
}

void DialogController::showOkDialog(std::string title, std::string message, std::function<void()> onOk,
                                    DialogShow option) {
    showDialog([&](look::Panel& p) { p.title(title).text(message).go("ui/check", "确定", answer(p, onOk)); }, option);
}

void DialogController::showYesNoDialog(std::string title, std::string message, std::function<void()> onYes,
                                       std::function<void()> onNo, DialogShow option) {
    showDialog(
        [&](look::Panel& p) {
            p.title(title).text(message).pair({"ui/close", "取消", answer(p, onNo)},
                                              {"ui/check", "确定", answer(p, onYes)});
        },
        option);
}

void DialogController::closeCurrentDialog() {
    if (!dialogs.empty() && dialogs.back()) dialogs.back()->close();
}

void DialogController::update() {
    // Goes on only when the list has changed, so onDialogsClosed isn't repeated at every frame
    // without dialogs.
    if (std::erase_if(dialogs, [](auto& dialog) { return !dialog || dialog->isClosing(); }) == 0) return;
    if (!dialogs.empty()) dialogs.back()->veil().setActive(true);
    else if (onDialogsClosed) onDialogsClosed();
}

}  // namespace Tovani::Game

/*
 * Opens, hides and closes a panel, with isShowing letting a dialog close only once and opened
 * keeping the panel's opening to the first Show().
 */
#include "platform/kit/dialog.h"

namespace Tovani::Game {

void Dialog::Show() {
    if (isShowing || panel().isClosing()) return;
    isShowing = true;
    panel().veil().setActive(true);
    if (!std::exchange(opened, true)) panel().open();
    if (onDialogOpened) onDialogOpened(*this);
}

void Dialog::Close() {
    if (!std::exchange(isShowing, false)) return;
    panel().close();
    constexpr float slidAway = 0.14f;  // just before the panel would go by itself
    object().fadeTo(0, slidAway).realTime().then([this] { DoClose(); });
}

void Dialog::DoClose() {
    if (onDialogClosed) onDialogClosed(*this);
    // Taken out before the veil is destroyed, so that the last call doesn't depend on the dialog
    // still being there.
    const auto complete = std::exchange(onDialogCompleteClosed, nullptr);
    panel().veil().destroy();
    if (complete) complete();
}

void Dialog::Hide() {
    isShowing = false;
    panel().veil().setActive(false);
}

bool Dialog::onBack() {
    if (!closesOnBack || !isShowing) return false;
    Close();
    return true;
}

}  // namespace Tovani::Game

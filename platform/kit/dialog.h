#pragma once
#include "platform/look/panel.h"

namespace Tovani::Game {

/// On a filled panel: opens and closes it, and tells of both.
class Dialog : public engine::Behaviour {
public:
    std::function<void(Dialog&)> onDialogOpened, onDialogClosed;
    std::function<void()> onDialogCompleteClosed;  ///< after the panel has gone
    bool closesOnBack = true;

    void Show();
    void Close();  ///< slides away first; only one that is showing does
    void Hide();   ///< at once and untold; it can be shown again
    bool IsShowing() const { return isShowing; }
    bool onBack() override;

private:
    look::Panel& panel() const { return *object().find<look::Panel>(); }
    void DoClose();
    bool isShowing = false, opened = false;
};

}  // namespace Tovani::Game

#pragma once
#include "platform/look/panel.h"

namespace Tovani::Game {

/// What becomes of a dialog that is showing when another one comes.
enum class DialogShow { dontShowIfOthersShowing, replaceCurrent, stack, overCurrent };

/// On a canvas: panels that come over each other. A stacked one is out of sight until the one above it has gone.
class DialogController : public engine::Behaviour {
public:
    explicit DialogController(const look::Palette& palette) : palette(palette) {}
    std::function<void()> onDialogsOpened, onDialogsClosed;  ///< at every one shown; when the last has gone

    /// `fill` adds the panel's rows; it closes with the back key, and with `panel.close()`.
    void showDialog(const std::function<void(look::Panel&)>& fill, DialogShow option = DialogShow::replaceCurrent);
    /// Both close before their answer is heard; the back key is no answer.
    void showOkDialog(std::string title, std::string message, std::function<void()> onOk = {},
                      DialogShow option = DialogShow::replaceCurrent);
    void showYesNoDialog(std::string title, std::string message, std::function<void()> onYes,
                         std::function<void()> onNo = {}, DialogShow option = DialogShow::replaceCurrent);
    void closeCurrentDialog();
    bool isDialogShowing() const { return !dialogs.empty(); }

    void update() override;

private:
    const look::Palette& palette;
    std::vector<engine::Ref<look::Panel>> dialogs;
};

}  // namespace Tovani::Game

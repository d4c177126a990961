/*
 * Puts itself between the player and the game while a check runs. A toast that tells of a fault is
 * still shown, but noted in `toasted`; the hook that runs after each frame throws for it, or for
 * an error logged since the `Watch` was made. That takes `play` out of what it is doing, and
 * `over` turns it into a verdict.
 */
#include "app/play/watch.h"

#include "engine/core/log.h"
#include "engine/net/http_worker.h"
#include "engine/scene/scenes.h"
#include "platform/account/notices.h"
#include "platform/front/toast.h"

namespace app {

using namespace engine;

std::string sceneNow() { return scenes::current().game + "/" + scenes::current().name; }

Watch::Watch(VirtualPlayer& player) : player(player), toastsBefore(Tovani::onToast), errors(logErrorCount()) {
    Tovani::onToast = [this](std::string_view message) {
        if (tellsOfFault(message)) toasted = message;
        Tovani::Show::View(message);
    };
    HttpWorker::oneAtATime = true;
    player.afterFrame = [this] {
        while (http().underWay() && !http().holdAnswers) http().waitIdle(1);
        if (logErrorCount() > errors) throw std::runtime_error("an error was logged");
        if (!toasted.empty()) throw std::runtime_error("a toast says \"" + toasted + "\"");
        if (afterFrame) afterFrame();
    };
}

Watch::~Watch() {
    player.afterFrame = nullptr;
    HttpWorker::oneAtATime = false;
    player.letGo();
    Tovani::onToast = toastsBefore;
}

bool Watch::tellsOfFault(std::string_view toast) const {
    const auto says = [toast](std::string_view word) { return toast.find(word) != toast.npos; };
    // These count even without a network, the second unless roaming; below, talk of failure or of
    // the network is forgiven while that is down.
    if (says("没有找到") || (says("错误") && !roaming)) return true;
    return !networkTroubled && !http().offline && (says("失败") || says("网络"));
}

Verdict Watch::over(const std::function<std::string()>& play) {
    try {
        return {true, play()};
    } catch (const std::runtime_error& fault) {
        // With the hook gone nothing is watched any more: another `over` needs a new `Watch`.
        player.afterFrame = nullptr;
        std::string seen;
        for (const VisibleText& text : visibleTexts()) seen += " [" + text.text + "]";
        return {false, concat("FAILED in ", sceneNow(), " at ", static_cast<int>(player.now()), " s: ", fault.what(),
                              ". To be seen:", seen)};
    }
}

}  // namespace app

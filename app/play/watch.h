#pragma once
#include <functional>
#include <stdexcept>
#include <string>

#include "app/play/virtual_player.h"

namespace app {

/// How a check went, and one line that says why.
struct Verdict {
    bool good = false;
    std::string line;
};

/// Looks out for what must never happen while somebody plays: a logged error, which every missing picture, sound,
/// music and text is, and a toast that tells of one. Meanwhile answers come in their request's frame and in order,
/// however busy the machine is.
class Watch {
public:
    explicit Watch(VirtualPlayer& player);
    ~Watch();

    /// What `play` says when it is through; or the first fault, and where it came. `play` fails by throwing a
    /// `std::runtime_error`.
    Verdict over(const std::function<std::string()>& play);

    std::function<void()> afterFrame;
    bool networkTroubled = false;  ///< then the app is right to say that something failed
    bool roaming = false;          ///< where many a screen calls that an error

private:
    VirtualPlayer& player;
    std::function<void(std::string_view)> toastsBefore;
    int errors;
    std::string toasted;

    bool tellsOfFault(std::string_view toast) const;
};

std::string sceneNow();  ///< "dappid/scene"

}  // namespace app

#pragma once
#include <functional>
#include <memory>
#include <string>

namespace engine {

/// What the app asks of the phone that it runs on.
class Phone {
public:
    virtual ~Phone() = default;

    /// Hands something to another app of the phone ("WXPay", "AliPayV2", "WxShareWeb" …), which reports how it ended
    /// in its own words.
    using Report = std::function<void(const std::string& result)>;
    virtual void ask(const std::string& method, const std::string& argument, Report report) = 0;
    /// Whether the package has this app's id and is signed by whoever signed this app.
    virtual bool isOwnPackage(const std::string& /*packageFile*/) { return false; }
    /// Offers the player to install an app package that was downloaded and checked. Gives what went wrong, if anything.
    virtual std::string install(const std::string& packageFile) = 0;
    /// Sets these of the window's flags and leaves the others.
    virtual void setWindowFlags(int flags) { windowFlags |= flags; }
    virtual void vibrate(int milliseconds) = 0;

    void copyText(const std::string& text);
    std::string copiedText();  ///< also another app's
    void openInBrowser(const std::string& address);
    void keepAwake(bool on);  ///< the screen stays lit

    int windowFlags = 0;
};

Phone& phone();
void setPhone(std::unique_ptr<Phone> phone);

}  // namespace engine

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
    /// Offers the player to install an app package that was downloaded and checked.
    virtual void install(const std::string& packageFile) = 0;
    virtual void vibrate(int milliseconds) = 0;

    void copyText(const std::string& text);
    void keepAwake(bool on);  ///< the screen stays lit
};

Phone& phone();
void setPhone(std::unique_ptr<Phone> phone);

}  // namespace engine

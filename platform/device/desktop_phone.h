#pragma once
#include "engine/device/phone.h"

namespace Tovani {

/// Stands in for the phone on a desk: a sheet names what the phone would do now, and the player says how it ends.
class DesktopPhone : public engine::Phone {
public:
    void ask(const std::string& method, const std::string& argument, Report report) override;
    bool isOwnPackage(const std::string& packageFile) override;
    std::string install(const std::string& packageFile) override;
    void vibrate(int) override {}
};

}  // namespace Tovani

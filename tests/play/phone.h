#pragma once
#include <unistd.h>

#include <filesystem>
#include <iostream>

#include "app/play/virtual_player.h"
#include "engine/engine.h"
#include "engine/scene/scenes.h"
#include "server/local_server.h"

namespace Tovani::test {

/// A phone with the app, as one process finds it after another: by its folder, with the server's address beside it.
/// Each run of the app is a death test in the style "threadsafe"; the server stays in the test's own process.
class Phone {
public:
    Phone() {
        if (std::getenv(folderName)) return;  // a run of the app
        std::string made = std::filesystem::temp_directory_path() / "phone-XXXXXX";
        if (!mkdtemp(made.data())) throw std::runtime_error("no temporary folder");
        server = std::make_unique<server::LocalServer>(server::Options{.state = made, .strict = true});
        setenv(folderName, made.c_str(), 1);
        setenv(serverName, server->address().c_str(), 1);
    }
    ~Phone() {
        if (!server) return;
        server.reset();
        std::filesystem::remove_all(folder());
        unsetenv(folderName);
        unsetenv(serverName);
    }
    static std::filesystem::path folder() { return std::getenv(folderName); }
    static std::string serverAddress() { return std::getenv(serverName); }

    std::unique_ptr<server::LocalServer> server;  ///< none in a run of the app

private:
    static constexpr const char *folderName = "PHONE_FOLDER", *serverName = "ORCHARD_SERVER";
};

/// Starts the app, and plays by what is to be read on the screen. The process ends where the way does.
class PhoneOwner {
public:
    PhoneOwner() { engine::scenes::load("Start"); }
    void tap(std::string_view text) { check(finger.tap(text), text); }
    void see(std::string_view text) {
        check(finger.waitFor([&] { return finger.sees(text); }), text);
    }
    void type(const char* field, const char* text) {
        tap(field);
        engine::Input::type(text);
        finger.frame();
    }
    void check(bool holds, std::string_view what) {
        if (holds) return;
        std::cerr << "The way ends before \"" << what << "\". To be seen is:\n" << finger.texts();
        _exit(1);
    }

    void registers() {
        type("手机号码", "13800138000");
        tap("获取验证码");
        type("验证码", "246810");
        type("昵称", "果园新人");
        type("设置密码", "secret1");
        tap("注册");
    }

    const bool installed = (engine::startEngine({.settings = Phone::folder() / "settings.db"}), true);
    app::VirtualPlayer finger;
};

}  // namespace Tovani::test

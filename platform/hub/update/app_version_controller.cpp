
#include "platform/hub/update/app_version_controller.h"

#include "engine/data/files.h"
#include "engine/device/phone.h"
#include "platform/account/notices.h"
#include "platform/front/loading_bar.h"
#include "platform/front/open_panel.h"
#include "platform/hub/quit_controller.h"
#include "platform/look/grouped.h"

namespace Tovani {

namespace {

namespace fs = std::filesystem;

constexpr std::uintmax_t smallestPackage = 1024;

look::Panel* newUpdatePanel() {
    engine::Object* screen = dialogScreen("AppVersion");
    return screen ? &look::Panel::onto(*screen, look::palette(Game::Palette::blueberry)).medal("rocket") : nullptr;
}

bool isSafeSource(const std::string& url) {
    const std::string& local = localServerAddress();
    return url.starts_with("https://") || (!local.empty() && url.starts_with(local + "/"));
}

/// On the panel that shows how far the package has come.
class DownLoadApk : public engine::Behaviour {
public:
    DownLoadApk(look::Panel& panel, const AppVersion& app) : panel(panel), app(app) {}

    void awake() override {
        panel.title("正在更新");
        message = panel.space(56).add<engine::Label>("正在下载中...", look::body());
        progress = panel.space(48, 32).sized(700, 48).add<LoadingBar>(panel.palette);
        panel.space(72, 24);
        const auto cancel = [this] {
            if (app.update < 1) engine::http().cancel(call), panel.close();
        };
        if (app.update < 1) panel.button({.text = "取消", .icon = "ui/close"}, cancel);
        panel.onBackKey(cancel).open();
    }

    void start() override {
        std::error_code fault;
        fs::create_directories(file.parent_path(), fault);
        if (!fault) fs::remove(file, fault);  // an older package must never be taken for this one
        if (fault) return fail("保存数据出错");
        call = engine::http().send({.url = app.android_url,
                                    .followsRedirects = true,
                                    .file = file,
                                    .onProgress = [this](float share) { showProgress(share); }},
                                   [this](const engine::HttpAnswer& answer) { finish(answer.ok); });
    }

    void onDestroy() override { engine::http().cancel(call); }

private:
    void showProgress(float share) {
        progress->value = share;
        message->text = engine::fill("正在下载中:{0}%", look::grouped(share * 100, 2));
    }

    void finish(bool arrived) {
        std::error_code fault;
        const std::uintmax_t bytes = fs::file_size(file, fault);
        if (!arrived || fault || bytes < smallestPackage || !engine::phone().isOwnPackage(file)) {
            fs::remove(file, fault);
            return fail("下载错误！");
        }
        progress->value = 1;
        run(install(bytes));
    }

    engine::Routine install(std::uintmax_t bytes) {
        for (const std::string& step :
             std::vector<std::string>{engine::concat("下载完成数据:", bytes), "已保存", "安装中..."}) {
            message->text = step;
            co_await engine::realSeconds(0.3f);
        }
        if (panel.isClosing()) co_return;
        if (const std::string error = engine::phone().install(file); !error.empty()) {
            fail("失败:" + error);
            co_return;
        }
        message->text = "成功";
        panel.close();
    }

    void fail(const std::string& why) {
        toast(why);
        panel.close();
    }

    look::Panel& panel;
    const AppVersion app;
    const fs::path file = engine::files::folder() / "data" / "tovani.apk";
    engine::HttpCall call = 0;
    engine::Ref<engine::Label> message;
    engine::Ref<LoadingBar> progress;
};

void OnDownload(look::Panel& question, const AppVersion& app) {
    question.close();
    if (!isSafeSource(app.android_url)) return toast("数据错误");
    if (look::Panel* progressView = newUpdatePanel()) progressView->object().add<DownLoadApk>(*progressView, app);
}

}  // namespace

void AppVersionController::Show(const AppVersion& app) {
    look::Panel* panel = newUpdatePanel();
    if (!panel) return;
    const auto orElse = [](const engine::Text& text, const char* own) {
        return text.empty() ? own : std::string(text);
    };
    auto heading = look::round(look::bigButtonSize), words = look::body();
    heading.lines = 2;
    words.lines = 12;
    panel->text(orElse(app.title, "发现新版本"), heading)
        .text(engine::concat(Constant::version, " → ", std::string(app.last_ver)),
              look::body(look::noteSize, look::ink2))
        .text(orElse(app.message, "果园又长出了新东西，更新一下吧"), words)
        .go("ui/download", "立即更新", [panel, app] { OnDownload(*panel, app); });
    if (app.update < 1) {
        const auto close = [panel] { panel->close(); };
        panel->button({.text = "以后再说", .icon = "ui/time"}, close).onBackKey(close);
    } else {
        panel->button({.text = "退出", .icon = "ui/exit"}, QuitController::onClickQuit);
    }
    panel->open();
}

}  // namespace Tovani

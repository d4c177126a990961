#include "games/agile/fp/panels.h"

#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "engine/ui/slider.h"
#include "games/agile/fp/top_scores.h"

namespace Tovani::Game::Agile::FP {

using namespace engine;

namespace {

constexpr const char* volumeKey = "ini_vol";
constexpr float usualVolume = 0.8f;

}  // namespace

void applyVolume() { sounds().setMusicVolume(settings().getFloat(volumeKey, usualVolume)); }

void showTopScores(Shell& shell) {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    panel.title("排行榜");
    constexpr float rowHeight = 84;
    panel.space(11 * rowHeight).add<look::Drawing>([scores = topScores()](Painter& p, Rect box) {
        const float columns[]{box.x + 56, box.x + 300, box.x + 548, box.x + 724};
        auto line = [&](int row, std::initializer_list<std::string> texts, Color color) {
            float y = box.top() - (static_cast<float>(row) + 0.5f) * rowHeight;
            if (row % 2) p.roundBox({box.x, y - rowHeight / 2, box.w, rowHeight}, 28, white);
            int column = 0;
            for (auto& text : texts) {
                TextStyle style = look::round(column == 1 ? look::noteSize : 40, color);
                style.width = 250;
                p.text(text, {columns[column++], y}, style);
            }
        };
        line(0, {"名次", "名字", "时间", "步数"}, look::ink2);
        for (size_t i = 0; i < 10; ++i) {
            int row = static_cast<int>(i) + 1;
            if (i >= scores.size()) line(row, {std::to_string(row), "-", "-", "-"}, look::ink2);
            else line(row, {std::to_string(row), scores[i].name, look::grouped(scores[i].seconds, 2), std::to_string(scores[i].steps)}, look::ink);
        }
    });
    auto close = [&panel] { panel.close(); };
    panel.button({.text = "返回", .icon = "ui/back"}, close).onBackKey(close).open();
}

// What is chosen is heard at once, and kept with "保存" alone.
void showOptions(Shell& shell) {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    panel.title("音乐音量");
    auto& slider = panel.space(136).child("Volume").sized(700, 88).add<Slider>();
    slider.setValue(settings().getFloat(volumeKey, usualVolume));
    slider.onChanged = [](float volume) { sounds().setMusicVolume(volume); };
    auto back = [&panel] {
        applyVolume();
        panel.close();
    };
    panel.go("ui/check", "保存", [&slider, back] {
        settings().setFloat(volumeKey, slider.value());
        settings().save();
        back();
    });
    panel.pair({"ui/refresh", "默认", [&slider] {
        slider.setValue(usualVolume);
        sounds().setMusicVolume(usualVolume);
    }}, {"ui/back", "返回", back});
    panel.onBackKey(back).open();
}

}  // namespace Tovani::Game::Agile::FP

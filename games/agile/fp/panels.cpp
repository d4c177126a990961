/*
 * Holds the game's two panels and its music settings. The switch lives in the shell's user and is
 * mirrored under a key of the game's own, while the volume is kept in the settings alone. The
 * options panel lets changes be heard through Music::apply without storing them; leaving it
 * applies the stored values again, which undoes whatever wasn't saved.
 */
#include "games/agile/fp/panels.h"

#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "engine/ui/slider.h"
#include "games/agile/fp/top_scores.h"

namespace Tovani::Game::Agile::FP {

using namespace engine;

namespace {

struct Music {
    bool on = true;
    float volume = 0.8f;

    // Without a stored volume the default of 0.8 holds.
    static Music saved(Shell& shell) {
        return {shell.user().music > 0, settings().getFloat(volumeKey, Music().volume)};
    }
    void save(Shell& shell) const {
        shell.user().music = on;
        settings().setFloat(volumeKey, volume);
        shell.save();
    }
    void apply() const {
        sounds().muteMusic(!on);
        sounds().setMusicVolume(volume);
    }

private:
    static constexpr const char* volumeKey = "ini_vol";
};

constexpr const char* muteKey = "ini_vol_mute";

}  // namespace

// The key holds the opposite of the switch, 1 for muted. If it is missing, the user's present
// setting is the fallback and so stays as it is.
void loadMusicSwitch(Shell& shell) { shell.user().music = settings().getInt(muteKey, shell.user().music < 1) == 0; }

void keepMusicSwitch(Shell& shell) {
    const int muted = shell.user().music < 1;
    // The fallback -1 matches neither 0 nor 1, so a missing key is written at once. After that it
    // writes only on a change, which matters because Cabinet::update calls this again and again.
    if (settings().getInt(muteKey, -1) != muted) settings().setInt(muteKey, muted);
}

void applyMusic(Shell& shell) { Music::saved(shell).apply(); }

void C_Canvas_TopScore::Show_Form(Shell& shell) {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    panel.title("本机纪录");
    constexpr float rowHeight = 84;
    // Eleven rows are the heading and ten places. The scores are fetched once, when the panel is
    // built, and the drawing keeps them.
    panel.space(11 * rowHeight).add<look::Drawing>([scores = topScores()](Painter& p, Rect box) {
        const float columns[]{box.x + 44, box.x + 210, box.x + 415, box.x + 575, box.x + 715};
        auto line = [&](int row, std::initializer_list<std::string> texts, Color color) {
            // Row 0 has its middle half a row below the top, at 42; row 1 lies at 126.
            float y = box.top() - (static_cast<float>(row) + 0.5f) * rowHeight;
            if (row % 2) p.roundBox({box.x, y - rowHeight / 2, box.w, rowHeight}, 28, white);
            int column = 0;
            for (auto& text : texts) {
                TextStyle style = look::round(look::noteSize, column == 0 ? look::ink2 : color);
                style.width = column == 1 ? 230 : 150;
                p.text(text, {columns[column++], y}, style);
            }
        };
        line(0, {"", "名字", "分数", "时间", "步数"}, look::ink2);
        for (size_t i = 0; i < 10; ++i) {
            const int row = static_cast<int>(i) + 1;
            // Places without a score still get a line, so the table keeps its ten rows.
            if (i >= scores.size()) {
                line(row, {std::to_string(row), "-", "0", "-", "-"}, look::ink2);
                continue;
            }
            const TopScore& score = scores[i];
            line(row,
                 {std::to_string(row), score.name, look::grouped(score.milliseconds), look::grouped(score.seconds, 2),
                  std::to_string(score.steps)},
                 look::ink);
        }
    });
    auto close = [&panel] { panel.close(); };
    panel.button({.text = "返回", .icon = "ui/back"}, close).onBackKey(close).open();
}

// What is chosen is heard at once, and kept with "保存" or "默认" alone.
void C_Canvas_Options::Show_Form(Shell& shell) {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    const Music saved = Music::saved(shell);
    panel.title("音量").row("ui/music", "音乐", saved.on, {});
    // The toggle is looked up right after the row that creates it, since row itself hands back the
    // panel.
    auto& music_toggle = *panel.object().findBelow<Toggle>();
    auto& music_slider = panel.space(136).child("Volume").sized(700, 88).add<Slider>();
    music_slider.setValue(saved.volume);
    // Reads both controls at the moment of the call, so each change applies the switch and the
    // volume together.
    auto chosen = [&music_toggle, &music_slider] { return Music{music_toggle.on(), music_slider.value()}; };
    music_toggle.onChanged = [chosen](bool) { chosen().apply(); };
    music_slider.onChanged = [chosen](float) { chosen().apply(); };
    // Saving relies on this too: it must store first, because here the stored values are read back
    // and applied.
    auto back = [&shell, &panel] {
        applyMusic(shell);
        // On the pause panel, which lies behind, is the same switch.
        shell.canvas().findBelow<Toggle>()->setOn(shell.user().music > 0);
        panel.close();
    };
    panel.go("ui/check", "保存", [&shell, chosen, back] {
        chosen().save(shell);
        back();
    });
    panel.pair({"ui/refresh", "默认",
                [&shell, &music_toggle, &music_slider] {
                    const Music usual;
                    music_toggle.setOn(usual.on);
                    music_slider.setValue(usual.volume);
                    // The defaults are stored at once, so going back afterwards doesn't undo them.
                    usual.save(shell);
                    usual.apply();
                }},
               {"ui/back", "返回", back});
    panel.onBackKey(back).open();
}

}  // namespace Tovani::Game::Agile::FP

/*
 * Offers the sound switch and the links in one panel. The switch is kept as text in the settings
 * and also applied at once as the master volume, so the running game falls silent without a
 * restart.
 */
#include "games/agile/jp/menus.h"

#include "engine/data/settings.h"
#include "engine/device/phone.h"
#include "engine/sound/sound.h"

namespace Tovani::Game::Agile::JP {

using engine::settings;

// Any text but "off" counts as on, even a number that another game left there.
bool musicIsOn() { return settings().getText("Music") != "off"; }

void openMore(Shell& shell) {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    panel.title("更多").row("ui/headphone", "全部声音", musicIsOn(), [](bool on) {
        settings().setText("Music", on ? "on" : "off");
        settings().save();
        engine::sounds().setMasterVolume(on ? 1 : 0);
    });
    for (auto [name, address] : {std::pair{"果友动态", "https://feed.orchard.example/"},
                                 {"果友相册", "https://album.orchard.example/"},
                                 {"果友论坛", "https://forum.orchard.example/"}})
        panel.button({.text = name, .icon = "ui/link"}, [address] { engine::phone().openInBrowser(address); });
    const auto close = [&panel] { panel.close(); };
    panel.go("ui/check", "完成", close).onBackKey(close).open();
}

}  // namespace Tovani::Game::Agile::JP

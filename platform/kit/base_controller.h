#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/settings_store.h"

namespace Tovani::Game {

inline StoredValue<int> numofEnterScene(std::string_view scene) {
    return {engine::concat("numof_enter_scene_", scene)};
}

/// For games that keep their values in the enciphered store, one in each scene: counts the visit, and keeps the
/// record's switches under their keys there. Games that name the same key share the switch.
class BaseController : public engine::Behaviour {
public:
    explicit BaseController(Shell& shell, std::string soundKey = "sound_enabled", std::string musicKey = {})
        : shell(shell), sound{std::move(soundKey)}, music{std::move(musicKey)} {}
    void awake() override;
    void update() override;
    void onDestroy() override;

private:
    struct Switch {
        std::string key;  // none: the record alone has it
        bool stored = true;
        void read(int& field);
        void write(bool on);
    };
    Shell& shell;
    std::string sceneName;
    Switch sound, music;
};

}  // namespace Tovani::Game

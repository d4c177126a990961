#pragma once
#include "app/play/virtual_player.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

/// Plays a game by touch on the virtual clock, signed in on a local server that refuses wrong signatures.
class PlayTest : public AppTest {
protected:
    ~PlayTest() override { engine::stage().clear(); }

    void open(std::string_view scene) {
        ASSERT_TRUE(engine::scenes::load(scene));
        player.frame();
    }
    std::string scene() const { return engine::scenes::current().name; }
    template <class T>
    T& the() {
        return *engine::stage().find<T>();
    }

    /// The newest accepted request to this path, or null.
    server::Json sent(std::string_view path) {
        server::Json found;
        for (auto& entry : newRequests())
            if (entry["path"].text().ends_with(path) && entry["answer"]["error"].toInt() == 0) found = entry;
        return found;
    }

    app::VirtualPlayer player;
};

}  // namespace Tovani::test

#pragma once
#include "app/play/virtual_player.h"
#include "engine/data/settings.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/shell.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

/// Plays a game by touch on the virtual clock, signed in on a local server that refuses wrong signatures.
class PlayTest : public AppTest {
protected:
    ~PlayTest() override {
        answers();
        engine::stage().clear();
    }

    void open(std::string_view scene) {
        ASSERT_TRUE(engine::scenes::load(scene));
        player.frame();
    }
    void openAndStart(std::string_view scene) {
        open(scene);
        ASSERT_TRUE(player.tap("开始"));
    }
    /// The next run there is played for a product.
    static void playForProduct(std::string_view scene, int target = 0, bool higherWins = true) {
        ChallengeUser offer;
        offer.sence = std::string(scene);
        offer.pass = offer.target = target;
        offer.asc = higherWins;
        offer.playing = true;
        offer.update_time = engine::DateTime::now();
        engine::settings().setText("ChallengeUserUser", engine::toJson(offer));
    }
    std::string scene() const { return engine::scenes::current().name; }
    template <class T>
    T& the() {
        return *engine::stage().find<T>();
    }

    Game::GameUser& user() { return the<Game::Shell>().user(); }

    static constexpr engine::Vec2 pauseButton{976, 144};

    /// One stroke through points of a board, in its own coordinates.
    void draw(const engine::Object& board, std::vector<engine::Vec2> points) {
        for (engine::Vec2& point : points) point = player.at(board, point);
        player.drag(points, 0.1 * static_cast<double>(points.size()));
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

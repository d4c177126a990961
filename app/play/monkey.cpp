#include "app/play/monkey.h"

#include <set>

#include "app/play/game_player.h"
#include "app/play/playthrough.h"
#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"

namespace app {

using namespace engine;

namespace {

class Monkey {
public:
    Monkey(VirtualPlayer& player, const Tovani::Game::GameSpec* game, uint64_t seed)
        : player(player), game(game), random(seed) {
        watch.networkTroubled = true;
        watch.afterFrame = [this] {
            ++frames;
            framesInPlay += inPlay();
            seen.insert(sceneNow());
            if (this->player.now() >= troubleEnds) mendNetwork();
        };
    }
    ~Monkey() { mendNetwork(); }

    Verdict run(int touches) {
        return watch.over([&] {
            player.frame();
            for (int i = 0, idle = 0; i < touches; ++i) {
                if (random.chance(0.04f)) troubleNetwork();
                idle = inPlay() ? 0 : idle + 1;
                if (game && (hasLeft() || idle > (i > 0 ? lingering : 0))) returnToPlay();
                const std::string before = game ? "" : sight();
                touch();
                unchanged = game || sight() != before ? 0 : unchanged + 1;
                if (unchanged == suspicious) proveWayOut();
            }
            proveWayOut();
            std::string line = concat(touches, " touches, no fault, ", 100 * framesInPlay / frames,
                                      " % of the frames in play. Scenes seen:");
            for (const std::string& scene : seen) line += " " + scene;
            return line;
        });
    }

private:
    static constexpr int lingering = 3;    // touches outside a run, before the next one is sought
    static constexpr int suspicious = 40;  // touches that change nothing

    VirtualPlayer& player;
    const Tovani::Game::GameSpec* game;
    Random random;
    Watch watch{player};
    const bool wasOffline = http().offline;
    double troubleEnds = 0;
    int frames = 0, framesInPlay = 0, unchanged = 0;
    std::set<std::string> seen;

    void troubleNetwork() {
        (random.chance(0.5f) ? http().holdAnswers : http().offline) = true;
        troubleEnds = player.now() + random.range(1.0f, 8.0f);
    }
    void mendNetwork() {
        http().holdAnswers = false;
        http().offline = wasOffline;
    }

    bool hasLeft() const { return scenes::current().game != game->dappid; }
    std::string sight() { return sceneNow() + player.texts(); }
    Vec2 anywhere() { return {random.range(0.0f, 1080.0f), random.range(0.0f, stage().screen().y)}; }

    std::vector<Vec2> buttons() const {
        std::vector<Vec2> places;
        for (const Button* button : stage().all<Button>())
            if (button->active()) places.push_back(player.at(*button, button->object().rect().centre()));
        return places;
    }

    void touch() {
        const int what = random.range(0, 40);
        if (what == 0) {
            player.key("escape");
        } else if (what == 1) {
            player.tilt({random.range(-0.7f, 0.7f), random.range(-0.7f, 0.7f)});
        } else if (what < (inPlay() ? 3 : 20)) {
            auto places = buttons();
            player.tapAt(places.empty() ? anywhere() : random.pick(places));
        } else if (what < 28) {
            player.tapAt(anywhere());
        } else {
            if (what >= 37) player.startDrag({anywhere(), anywhere()}, random.range(0.05f, 0.6f));
            player.drag({anywhere(), anywhere()}, random.range(0.05f, 0.6f));
        }
    }

    void returnToPlay() {
        player.letGo();
        for (int tries = 0, vain = 0; hasLeft() || !inPlay(); ++tries) {
            if (tries == 60) throw std::runtime_error("no way leads from here into a run");
            if (hasLeft()) enterFromTree(*game), player.frame();
            const std::string before = sight();
            stepTowardsPlay(player, *game);
            vain = sight() == before ? vain + 1 : 0;
            // A side scene or a shop is left by the back key.
            if (!inPlay() && (vain % 3 == 2 || tries % 8 == 7)) player.key("escape");
        }
    }

    // A run must give way to the back key; any other screen to that or to one of its buttons.
    void proveWayOut() {
        mendNetwork();
        player.letGo();
        player.wait(0.5);
        if (inPlay()) {
            for (int i = 0; i < 5 && inPlay(); ++i) player.key("escape"), player.wait(0.5);
            if (inPlay()) throw std::runtime_error("the back key doesn't stop this run");
        }
        const auto leads = [this, before = sight()] {
            for (int i = 0; i < 6 && sight() == before; ++i) player.wait(0.5);
            return sight() != before;
        };
        player.key("escape");
        if (leads()) return;
        for (Vec2 place : buttons())
            if (player.tapAt(place); leads()) return;
        throw std::runtime_error("nothing leaves this screen");
    }
};

}  // namespace

Verdict monkey(VirtualPlayer& player, const Tovani::Game::GameSpec* game, int touches, uint64_t seed) {
    return Monkey(player, game, seed).run(touches);
}

}  // namespace app

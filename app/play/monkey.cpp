/*
 * Plays at random, or to a steady beat, and reports whether something broke and how far the play
 * got. `Monkey` does both: `run` spends a budget of touches and then proves that the last screen
 * can be left, while `drum` taps one spot for three minutes. Both work inside `watch.over`, and a
 * hook after each frame counts runs, notes the best value and ends network trouble. A null game
 * means roaming through the app, and much of the code branches on that. What is thrown on the way,
 * such as for a screen without a way out, makes the verdict bad.
 */
#include "app/play/monkey.h"

#include <map>
#include <set>

#include "app/play/game_player.h"
#include "app/play/playthrough.h"
#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "engine/net/http.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/text_input.h"
#include "engine/web/web_view.h"
#include "platform/account/base_user.h"
#include "platform/look/hud.h"

namespace app {

using namespace engine;

namespace {

class Monkey {
public:
    Monkey(VirtualPlayer& player, const Tovani::Game::GameSpec* game, int touches, uint64_t seed)
        : player(player), game(game), touches(touches), random(seed) {
        watch.networkTroubled = true;
        watch.roaming = !game;
        // `countRuns` goes before `noteBest`, so a starting run is judged by the values of the
        // frames before it.
        watch.afterFrame = [this] {
            seen.insert(&scenes::current());
            countRuns();
            noteBest();
            if (this->player.now() >= troubleEnds) mendNetwork();
        };
    }
    // The network switches belong to the shared `http()` and would outlast the monkey.
    ~Monkey() { mendNetwork(); }

    MonkeyVerdict run() {
        const Verdict verdict = watch.over([&] {
            player.frame();
            while (done < touches) game ? stayInGame() : roam();
            proveWayOut();
            // Whole per cent, rounded down: 1000 touches with 195 outside give 80. The `max` keeps
            // zero touches from dividing by zero.
            figures.percentInPlay = 100 * (done - outside) / std::max(1, done);
            return summary();
        });
        return {verdict, figures};
    }

    MonkeyVerdict drum(const Beat& beat) {
        const Verdict verdict = watch.over([&] {
            const auto runOver = [] { return !inPlay(); };
            player.frame();
            for (const double end = player.now() + 180; player.now() < end;) {
                returnToPlay();
                // The finger lifts early when the run ends, so that a held touch doesn't reach
                // into the result screen for minutes.
                if (beat.down > 0) player.touch(beat.spot), player.waitFor(runOver, beat.down), player.lift();
                player.waitFor(runOver, (beat.every - beat.down) * random.range(0.9f, 1.1f));  // nobody is a clock
            }
            return beat.text();
        });
        return {verdict, figures};
    }

private:
    static constexpr int lingering = 5;    // touches in a row outside a run
    static constexpr int suspicious = 40;  // touches that change nothing

    VirtualPlayer& player;
    const Tovani::Game::GameSpec* game;
    const int touches;
    Random random;
    Watch watch{player};
    const bool wasOffline = http().offline;
    double troubleEnds = 0;
    int done = 0, outside = 0, unchanged = 0;
    MonkeyFigures figures;
    Decimal gems;
    // `bought` stays true once gems have dropped; `resumes` says that a pause panel has been seen
    // since the last run.
    bool bought = false, inRun = false, resumes = false;
    std::set<const SceneInfo*> seen;
    std::map<std::string, int> taps;  // by scene and place

    void stayInGame() {
        // Outside a run it may linger while less than a fifth of the touches fell there. After 100
        // touches, 19 outside allow up to five more (95 < 100), but 20 send it back at once. `done
        // > 0` makes the first touch land in a run.
        if (!inPlay() && done > 0 && outside * 5 < done)
            for (int i = 0; i < lingering && done < touches && !inPlay() && !hasLeft(); ++i) touch();
        returnToPlay();
        if (done < touches) touch();
    }

    void roam() {
        const std::string before = sight();
        // Games have monkeys of their own.
        if (!scenes::current().game.empty() && random.chance(0.5f)) player.key("escape");
        touch();
        unchanged = sight() != before ? 0 : unchanged + 1;
        // Equality, not `>=`: a long dull stretch is put to the proof once, at its 40th touch, and
        // again only after something has changed.
        if (unchanged == suspicious) proveWayOut();
    }

    void countRuns() {
        if (!game) return;
        // Acts just on frames that follow one outside a run. Still outside, it looks for the pause
        // panel; on entering, a run resumed from that panel isn't counted again, nor is one begun
        // after the unbought best met the target.
        if (std::exchange(inRun, inPlay())) return;
        if (!inRun) resumes |= stage().findByTag("Pause") != nullptr;
        else if (!std::exchange(resumes, false) && !meetsTarget(*game, figures.unbought)) ++figures.runs;
    }

    void noteBest() {
        if (!game || game->farm.order < 1) return;
        figures.best = betterOf(*game, figures.best, fruitValue(*game));
        // A drop in gems since the last frame counts as a purchase. `unbought` is copied after
        // this check, so a best that rises in the very frame of the purchase is left out, and from
        // then on it stands still.
        if (const auto* account = Tovani::BaseUser::User()) bought |= account->gem < std::exchange(gems, account->gem);
        if (!bought) figures.unbought = figures.best;
    }

    std::string summary() const {
        std::string line = concat(done, " touches, no fault, ", figures.percentInPlay, " % of them in play. ");
        if (figures.best > 0) line += concat("Best ", figures.best, ", target ", game->farm.target, ". ");
        line += "Scenes seen:";
        for (const SceneInfo* scene : seen) line += concat(" ", scene->game, "/", scene->name);
        return line;
    }

    // Answers are held back or the network is offline, for 1 to 8 seconds of the player's clock. A
    // second trouble before the end may add the other kind and sets a new end; `mendNetwork` lifts
    // both.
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

    static Object* controlUnder(Vec2 place) {
        const Vec2 screen = stage().screen();
        const bool seen = Rect{0, 0, screen.x, screen.y}.contains(place);
        // Touch places count y from the top, `controlAt` from the bottom: on a screen 1920 high, y
        // 1450 becomes 470.
        return seen ? controlAt({place.x, screen.y - place.y}, takesTouch) : nullptr;
    }

    std::vector<Vec2> buttons() const {
        std::vector<Vec2> places;
        for (const Button* button : stage().all<Button>()) {
            if (!button->active()) continue;
            const Vec2 place = player.at(*button, button->object().rect().centre());
            // Who roams gets nowhere by tapping at what lies covered.
            if (game || controlUnder(place) == &button->object()) places.push_back(place);
        }
        return places;
    }

    /// Who roams tries everything once before he tries it again.
    Vec2 leastTapped(std::vector<Vec2> places) {
        // `min_element` takes the first of equals, so shuffling beforehand makes the choice among
        // equally tapped places random.
        random.shuffle(places);
        const auto times = [this](Vec2 p) -> int& {
            // Relies on a control under the place. That holds because `buttons`, when roaming,
            // keeps just places where the button itself is hit, and no frame passes in between.
            const Canvas* canvas = controlUnder(p)->findAbove<Canvas>();  // each panel has its own
            // Places are lumped into squares of 20 units, so a button that shifts a little keeps
            // its count: 545,1015 and 550,1010 are both 27,50.
            return taps[concat(sceneNow(), canvas ? canvas->object().name() : "", static_cast<int>(p.x) / 20, ",",
                               static_cast<int>(p.y) / 20)];
        };
        const Vec2 place = *std::ranges::min_element(places, {}, times);
        ++times(place);
        return place;
    }

    /// Before every third touch or so, a form's empty fields get what they ask for, and the keyboard's "done".
    void fillIn() {
        std::vector<Ref<TextInput>> fields;  // the form may go when it is sent
        for (TextInput* input : stage().all<TextInput>()) fields.emplace_back(*input);
        if (fields.empty() || !random.chance(0.3f)) return;
        for (const auto& input : fields) {
            if (!input || !input->active() || !input->text().empty()) continue;
            player.tapAt(player.at(*input, input->object().rect().centre()));
            // The tap may have closed the form or hit something else; without the focus the text
            // would go astray.
            if (!input || !input->focused()) continue;
            switch (input->kind) {
                // Gives eleven digits that begin with 138.
                case TextInput::Kind::Phone: Input::type(concat(13800000000 + random.range(0, 99999999))); break;
                case TextInput::Kind::Number: Input::type("246810"); break;
                case TextInput::Kind::Password: Input::type("secret1"); break;
                case TextInput::Kind::Text: Input::type("小猴子"); break;
            }
            player.key("enter");
        }
    }

    void touch() {
        if (random.chance(0.04f)) troubleNetwork();
        fillIn();
        ++done;
        // Judged before the touch acts, so a touch that ends a run still counts as in play.
        outside += !inPlay();
        // For long stretches it leaves the back key and the HUD's buttons alone, so that runs get somewhere.
        const bool absorbed = game && inPlay() && done % 1000 >= 250;
        // Absorbed, the draw starts at 1 and can't pick the back key. This holds for touches 250
        // to 999 of each thousand, while in a run.
        const int what = random.range(absorbed ? 1 : 0, 40);
        if (what == 0) {
            player.key("escape");
        } else if (what == 1) {
            // Higher draws are shared out by situation: in a run just a 2 aims at a button, in a
            // game's other screens 2 to 19, roaming 2 to 31. The rest are taps anywhere and drags.
            player.tilt({random.range(-0.7f, 0.7f), random.range(-0.7f, 0.7f)});
        } else if (what < (inPlay() ? 3 : game ? 20 : 32)) {
            auto places = buttons();
            if (absorbed) std::erase_if(places, [](Vec2 place) { return place.y < look::Hud::below(); });
            player.tapAt(places.empty() ? anywhere() : game ? random.pick(places) : leastTapped(places));
        } else if (what < (game ? 28 : 35)) {
            player.tapAt(anywhere());
        } else {
            // A second drag begun first makes two fingers move at once.
            if (what >= 37) player.startDrag({anywhere(), anywhere()}, random.range(0.05f, 0.6f));
            player.drag({anywhere(), anywhere()}, random.range(0.05f, 0.6f));
        }
        closePage();
    }

    // A web page is no part of a game, and lives by the real clock.
    void closePage() {
        for (int i = 0; game && i < 5 && WebView::anyOpen(); ++i) player.key("escape");
    }

    void returnToPlay() {
        for (int tries = 0, vain = 0; hasLeft() || !inPlay(); ++tries) {
            player.letGo();
            if (tries == 60) throw std::runtime_error("no way leads from here into a run");
            if (hasLeft()) enterFromTree(*game), player.frame();
            const std::string before = sight();
            stepTowardsPlay(player, *game);
            closePage();
            vain = sight() == before ? vain + 1 : 0;
            // A side scene or a shop is left by the back key; shops within shops by several presses.
            const int presses = tries % 8 == 7 ? 1 + tries / 8 : vain % 3 == 2;
            for (int i = 0; i < presses && !inPlay() && !hasLeft(); ++i) player.key("escape"), player.wait(0.3);
        }
    }

    // A run must give way to the back key; any other screen to that or to one of its buttons. The question whether to
    // leave the app answers the back key anywhere, and is no way out.
    void proveWayOut() {
        // Held answers or a lost network could freeze a screen that otherwise has a way out, so
        // they end before the proof.
        mendNetwork();
        player.letGo();
        player.wait(0.5);
        if (inPlay()) {
            for (int i = 0; i < 5 && inPlay(); ++i) player.key("escape"), player.wait(0.5);
            if (inPlay()) throw std::runtime_error("the back key doesn't stop this run");
        }
        const auto stay = [this] {
            if (!player.sees("要休息一下吗？")) return false;
            player.tap("继续玩");
            player.wait(0.5);
            return true;
        };
        // Clears a question already open, before `leads` takes its picture of the screen to
        // compare with.
        stay();
        const auto leads = [this, before = sight()] {
            // Allows up to three seconds for a change, as a scene may take a while to load.
            for (int i = 0; i < 6 && sight() == before; ++i) player.wait(0.5);
            return sight() != before;
        };
        player.key("escape");
        // If the key only raised the question, `stay` answers it and the buttons get their turn.
        if (leads() && !stay()) return;
        for (Vec2 place : buttons())
            if (player.tapAt(place); leads()) return;
        throw std::runtime_error("nothing leaves this screen");
    }
};

}  // namespace

MonkeyVerdict monkey(VirtualPlayer& player, const Tovani::Game::GameSpec* game, int touches, uint64_t seed) {
    return Monkey(player, game, touches, seed).run();
}

Beat Beat::number(int n) {
    // Pairs of `every` and `down`: no touch, held throughout, then taps from quick to slow.
    constexpr std::pair<double, double> rhythms[]{{180, 0},    {180, 180},  {0.15, 0.06}, {0.25, 0.06}, {0.35, 0.06},
                                                  {0.5, 0.06}, {0.7, 0.06}, {1, 0.06},    {1.5, 0.5},   {5, 0.06}};
    // The numbers run through ten rhythms on the first spot, then on the second: 13 is 150 ms at
    // 270,1450, and 21 is 1 again. `n` must be at least 1, as 0 would index before the array.
    const auto [every, down] = rhythms[(n - 1) % std::ssize(rhythms)];
    return {(n - 1) / std::ssize(rhythms) % 2 == 0 ? Vec2{560, 1000} : Vec2{270, 1450}, every, down};
}

std::string Beat::text() const {
    // Comes first, since a beat without touches has no place worth naming.
    if (down == 0) return "no touch";
    const std::string place = concat(" at ", static_cast<int>(spot.x), ",", static_cast<int>(spot.y));
    return down == every ? "held" + place : concat("every ", static_cast<int>(every * 1000), " ms", place);
}

MonkeyVerdict drummer(VirtualPlayer& player, const Tovani::Game::GameSpec& game, const Beat& beat) {
    // The fixed seed repeats the same wobble in the beat; `drum` goes by time and ignores the
    // touch count.
    return Monkey(player, &game, 0, 1).drum(beat);
}

}  // namespace app

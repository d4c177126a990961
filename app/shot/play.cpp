/*
 * Runs a script against one scene and answers with an exit code. `play` finds the scene and seeds
 * the dice; `Shot` then sets up account and records, enters the scene, does the touches in their
 * order, and after them a playthrough, a monkey or both. Other steps, such as pictures and texts,
 * wait in `timed` and are done inside `runFrame`, which the player calls for each frame, so they
 * can come in the middle of a gesture. A failed touch, a bad verdict, a logged error or an
 * unwritten picture gives 1.
 */
#include "app/shot/play.h"

#include <strings.h>

#include <chrono>
#include <cstdio>
#include <deque>
#include <iostream>
#include <map>
#include <optional>
#include <thread>

#include "app/play/layout.h"
#include "app/play/monkey.h"
#include "app/play/playthrough.h"
#include "engine/assets/png.h"
#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/net/http.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/web_picture.h"
#include "platform/gameframework/record/game_record.h"

namespace app {

using namespace engine;

namespace {

class Shot {
public:
    // `shrunk` is called while `display` is being built, so it may use only `script`, which is set
    // before. The player's screen is 1080 across whatever the picture's size: 540 by 960 gives
    // 1080 by 1920.
    Shot(const Script& script, const SceneInfo& scene)
        : script(script),
          scene(scene),
          game(script.play || (script.monkey && !script.roam) ? Tovani::Game::findByDappid(scene.game) : nullptr),
          display(script.width / shrunk(), script.height / shrunk(), !script.times && shrunk() == 1),
          player({1080, 1080.0f * static_cast<float>(script.height) / static_cast<float>(script.width)}) {
        // These point into `script.steps`, so the script must outlive the `Shot`. Only the front
        // one is looked at later: a step listed behind one with a later time waits for it.
        for (auto& step : script.steps)
            if (!isTouch(step)) timed.push_back(&step);
        stage().topInset = script.insets.x, stage().bottomInset = script.insets.y;
        display.drawsEvery = script.times ? 1 : script.play ? 30 : 0;
        display.timesOnlyPlay = script.play.has_value();
        player.runFrame = [this] { runFrame(); };
        // Where there is a game there is an account, which is what lets `run` use `*account` when
        // it plays.
        if (game) account.emplace(withFruit(*game, script.account));
        else if (script.signedIn) account.emplace(script.account);
    }

    int run() {
        if (script.play && !game) return std::cerr << "shot: --play needs a game\n", 1;
        for (auto& [dappid, values] : script.account["records"].members()) {
            auto* owner = Tovani::Game::findByDappid(dappid);
            if (!owner) return std::cerr << "shot: there is no game " << dappid << "\n", 1;
            auto& record = Tovani::Game::GameRecord::of(*owner);
            for (auto& [field, value] : values.members()) record.user().set(field, value);
            record.save();
        }
        if (logErrorCount() > 0) return 1;  // the account or a record took no such value
        if (game) enterFromTree(*game, scene.name);
        else scenes::load(scene.game + "/" + scene.name);
        for (auto& step : script.steps)
            if (isTouch(step) && !touch(step)) return 1;

        Verdict verdict{true};
        if (script.play && script.person)
            verdict = playLikeAPerson(player, *account, *game, *script.play, script.seed.value_or(1));
        else if (script.play) verdict = playThrough(player, *account, *game, *script.play);
        if (script.monkey && verdict.good) {
            if (script.play) std::cout << verdict.line << '\n';
            // On its own the monkey begins at `script.end`; after a playthrough it goes on at
            // once.
            if (!script.play) player.wait(script.end - player.now());
            verdict = monkey(player, script.roam ? nullptr : game, script.monkey, script.seed.value_or(1));
        }
        player.wait(script.end - player.now());
        // Makes the last frame do the steps that are left: a picture set for 12 s in a run that
        // ended at 10 s is taken now.
        ended = true;
        player.frame();

        if (script.times) printTimes();
        if (verdict.good && logErrorCount() > 0) verdict = {false, "FAILED: an error was logged"};
        if (!verdict.line.empty()) std::cout << verdict.line << '\n';
        return verdict.good && written ? 0 : 1;
    }

private:
    using Step = Script::Step;

    const Script& script;
    const SceneInfo& scene;
    const Tovani::Game::GameSpec* game;  // when it is played as the current fruit
    Display display;
    VirtualPlayer player;
    std::optional<LocalAccount> account;
    std::deque<const Step*> timed;         // not yet due: they come in the middle of whatever the fingers do
    std::map<std::string, Bitmap> strips;  // of files that show several moments
    bool written = true, ended = false;

    // Rests on the order of the kinds: one added before `Type` would go to `touch`, whose default
    // types its text.
    static bool isTouch(const Step& step) { return step.kind <= Step::Type; }

    /// What nobody looks at is drawn only to find what is missing.
    int shrunk() const {
        // A picture 1080 wide is drawn 108 wide, a tenth; below 216 the division gives 0 or 1, and
        // nothing shrinks.
        const bool seen = std::ranges::count(script.steps, Step::Picture, &Step::kind) > 0;
        return script.monkey && !script.times && !seen ? std::max(1, script.width / 108) : 1;
    }

    void runFrame() {
        script.monkey && !script.times ? display.runFrameCheaply() : display.runFrame();
        while (!timed.empty() && (ended || timed.front()->at <= player.now())) {
            const Step& step = *timed.front();
            // Taken off before it is done: `texts` can let frames pass while a web page answers,
            // which leads back into this function, where the same step would be found again.
            timed.pop_front();
            if (step.kind == Step::Tilt) player.tilt(step.points[0]);
            if (step.kind == Step::Offline || step.kind == Step::Online) http().offline = step.kind == Step::Offline;
            if (step.kind == Step::Texts) std::cout << player.texts();
            if (step.kind == Step::Faults)
                for (const std::string& fault : layoutFaults(display, player)) std::cout << fault << '\n';
            if (step.kind != Step::Picture) continue;
            display.draw();
            awaitPictures();
            // `keep` stands first, so that later pictures are still written after one has failed.
            written = keep(display.capture(), step) && written;
        }
    }

    /// What this screen shows from the network has come by the time that a person would look.
    void awaitPictures() {
        // Gives up after 200 tries, which take at least a second, and the picture is taken as it
        // is.
        for (int tries = 0; tries < 200 && Tovani::webPicturesUnderWay(); ++tries) {
            http().waitIdle(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            display.draw();
        }
    }

    bool keep(Bitmap picture, const Script::Step& step) {
        Bitmap& strip = strips[step.what];
        // A further picture for the same file goes to the right of what is there, row by row: two
        // of 1080 make one 2160 wide. Both must be equally high, as the new one's height sets the
        // number of rows.
        if (strip) {
            Bitmap joined{strip.w + picture.w, picture.h, {}};
            for (int row = 0; row < joined.h; ++row)
                for (auto* part : {&strip, &picture}) {
                    auto from = part->rgba.begin() + static_cast<long>(row) * part->w * 4;
                    joined.rgba.insert(joined.rgba.end(), from, from + part->w * 4);
                }
            picture = std::move(joined);
        }
        strip = std::move(picture);
        // With `more` the file waits for the next moment. A strip that was written is kept too,
        // and a later picture would go on from it.
        return step.more || writePng(strip, step.what);
    }

    void printTimes() const {
        auto tell = [](const char* what, const FrameTimes& times) {
            std::printf("%-8s usual %6.2f ms, 1 in 20 above %6.2f ms, worst %6.2f ms\n", what, times.at(0.5),
                        times.at(0.95), times.at(1));
        };
        tell("logic", display.logic);
        tell("drawing", display.drawing);
        std::printf("a scene's first frame, not counted above: %.0f ms\n", display.first.at(1));
    }

    bool touch(const Step& step) {
        player.wait(step.at - player.now());
        switch (step.kind) {
            case Step::Tap:
                if (!step.points.empty()) return player.tapAt(step.points[0]), true;
                if (player.tap(step.what)) return true;
                std::cerr << "shot: no control shows \"" << step.what << "\" at " << player.now()
                          << " s. These texts are visible:\n"
                          << player.texts();
                return false;
            case Step::Drag: player.startDrag(step.points, step.seconds); return true;
            case Step::Key:
                if (step.seconds > 0 ? player.holdKey(step.what, step.seconds) : player.key(step.what)) return true;
                std::cerr << "shot: there is no key " << step.what << "\n";
                return false;
            default: Input::type(step.what); return true;
        }
    }
};

}  // namespace

static const Tovani::Game::GameSpec* gameOfCode(std::string_view name) {
    if (name.ends_with('/')) name.remove_suffix(1);
    // A path will do for a name: `games/abc/` and `ABC` both give the game whose code is abc.
    // Without a slash, `npos` plus 1 is 0, which takes the whole name.
    const std::string code(name.substr(name.rfind('/') + 1));
    for (const auto& game : Tovani::Game::catalogue())
        if (strcasecmp(std::string(game.code).c_str(), code.c_str()) == 0) return &game;
    return nullptr;
}

const SceneInfo* findScene(std::string_view name) {
    if (const SceneInfo* scene = scenes::find(name)) return scene;
    const auto* game = gameOfCode(name);
    return game ? scenes::find(game->dappid) : nullptr;
}

std::string whyNoScene(std::string_view name) {
    if (gameOfCode(name) || Tovani::Game::findByDappid(name))
        return concat(name, " is left out of this build, whose games were chosen by ONLY: with ONLY= all are built");
    return concat("there is no scene or game ", name, "; ./shot --list names them");
}

int play(const Script& script) {
    const SceneInfo* scene = findScene(script.scene);
    if (!scene) return std::cerr << "shot: " << whyNoScene(script.scene) << "\n", 1;
    // Without a seed the dice are left as they are here, while the monkey and the person still get
    // 1.
    if (script.seed) engine::dice().seed(*script.seed);
    return Shot(script, *scene).run();
}

}  // namespace app

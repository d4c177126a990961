/*
 * Looks for buttons that go wrong when tapped again quickly. benchTaps() explores screens in
 * rounds: makeStop() replays the way to a screen from a fresh start and lists its buttons. Each
 * button yields a stop that taps it three times and, while `way` has room, one that takes the tap
 * as a step to a further screen; these make up the next round. With room for two taps, the first
 * round covers the entrances and the second the screens one tap further.
 */
#include <cstdio>
#include <set>

#include "app/bench/bench.h"
#include "app/bench/trials.h"
#include "app/play/game_player.h"
#include "app/play/playthrough.h"
#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/hit.h"
#include "engine/web/web_view.h"
#include "platform/account/base_user.h"
#include "platform/gameframework/shell.h"

namespace app {

namespace {

using engine::Button, engine::concat, engine::Vec2;
using Tovani::Game::GameSpec;

enum class Moment : uint8_t { entered, inPlay, paused, over };
constexpr const char* momentNames[]{"", ", in play", ", paused", ", over"};

struct Spot {
    Vec2 place;
    char caption[40];
};

/// A screen that some taps lead to, and its buttons; or the last of these taps done three times.
struct Stop {
    const GameSpec* game;  // none: a scene of the platform
    const engine::SceneInfo* scene;
    Moment moment;
    Spot way[2];
    int taps;
    double gap;  // between the last tap and two more at its place; 0: none

    Spot buttons[48];
    int count;
    size_t sight;
    char pressed[40];  // another button, by a further tap
    bool lost;         // the same button was there, and the second tap did nothing
};

// Cuts to 39 bytes and closes with a zero. If a two-byte letter fills bytes 38 and 39, a cut at 39
// would split it, so the cut moves back to 38.
void write(char (&to)[40], std::string_view text) {
    size_t length = std::min(text.size(), sizeof to - 1);
    while (length > 0 && length < text.size() && (text[length] & 0xC0) == 0x80) --length;  // no half letters
    text.copy(to, length);
    to[length] = 0;
}

std::string captionOf(const Button& button) {
    for (const engine::VisibleText& text : engine::visibleTexts())
        if (text.object && text.object->findAbove<Button>() == &button) return text.text;
    return std::string(button.object().name());
}

// Asks what a finger would hit, not what lies there: a covered button isn't found. Heights are
// turned round, as the hit test counts them from the other edge.
Button* buttonAt(Vec2 place) {
    auto* taker = engine::controlAt({place.x, engine::stage().screen().y - place.y}, engine::takesTouch);
    return taker ? taker->find<Button>() : nullptr;
}

void reach(VirtualPlayer& player, const Stop& stop) {
    if (!stop.game) {
        engine::scenes::load(stop.scene->name);
        return player.wait(3);
    }
    enterFromTree(*stop.game, stop.scene->name);
    player.wait(1.5);
    if (stop.moment == Moment::entered) return;
    // Play may lie several steps away; after twelve the attempt ends, and the screen is taken as
    // it is.
    for (int steps = 0; steps < 12 && !inPlay(); ++steps) stepTowardsPlay(player, *stop.game);
    player.wait(0.7);
    if (stop.moment == Moment::paused) player.key("escape"), player.wait(0.7);
    if (stop.moment == Moment::over && inPlay()) player.the<Tovani::Game::Shell>().endRun(), player.wait(4);
}

void listButtons(const VirtualPlayer& player, Stop& stop) {
    // A way that left the game or opened a web page lists nothing, so no taps are built on it.
    if ((stop.game && engine::scenes::current().game != stop.game->dappid) || engine::WebView::anyOpen()) return;
    std::string sight = engine::scenes::current().name;
    for (const Button* button : engine::stage().all<Button>()) {
        const Vec2 place = player.at(*button, button->object().rect().centre());
        // Passes over buttons that are covered, and those beyond the 48 that fit.
        if (stop.count == std::ssize(stop.buttons) || buttonAt(place) != button) continue;
        Spot& spot = stop.buttons[stop.count++];
        spot.place = place;
        write(spot.caption, captionOf(*button));
        sight += spot.caption;
    }
    // Scene and captions, not places, make up the sight: two ways to the same buttons of one game
    // count as one screen.
    stop.sight = std::hash<std::string>()(sight);
}

engine::Decimal belongings() {
    using Account = Tovani::BaseUser;
    return Account::GetLuckyGems() + Account::GetCashVoucher() + Account::GetDots() + Account::GetWater();
}

void tapThrice(VirtualPlayer& player, Stop& stop, const Spot& spot) {
    engine::Ref<Button> first;
    // Looked up before the first tap, which may change what lies at this place.
    if (Button* button = buttonAt(spot.place)) first = *button;
    const engine::Decimal before = belongings();
    player.tapAt(spot.place);
    for (int further : {2, 3}) {
        player.wait(stop.gap);
        const engine::Ref<Button> met = buttonAt(spot.place);
        player.touch(spot.place);
        // The frame between touch and lift lets the press show on a button, to be read before the
        // finger leaves.
        player.frame();
        for (const Button* button : engine::stage().all<Button>())
            if (button->isPressed() && button != first.get()) write(stop.pressed, captionOf(*button));
        const bool traded = belongings() != before;  // what moves a balance lets its button rest
        // Lost means that the same button stood there ready, wasn't pressed and no balance moved.
        // Just the second tap is judged so.
        if (further == 2)
            stop.lost =
                met && met.get() == first.get() && met->active() && met->usable() && !met->isPressed() && !traded;
        player.lift();
    }
}

void makeStop(Stop& stop) {
    engine::setLogHook([](engine::LogLevel, std::string_view) {});
    // The same seed each time, so that replaying a way can lead to the same screen.
    engine::dice().seed(1);
    VirtualPlayer player;
    const LocalAccount account(stop.game ? withFruit(*stop.game) : engine::Json().set("fruits", 3));
    reach(player, stop);
    for (int i = 0; i < stop.taps; ++i) {
        // Only the last tap of the way is tripled; the ones before lead to its screen.
        if (stop.gap > 0 && i == stop.taps - 1) tapThrice(player, stop, stop.way[i]);
        else player.tapAt(stop.way[i].place), player.wait(1.5);
    }
    if (stop.gap == 0) listButtons(player, stop);
    engine::stage().clear();
}

std::string nameOf(const Stop& stop) {
    std::string name =
        concat(stop.game ? stop.game->code : "", "/", stop.scene->name, momentNames[static_cast<size_t>(stop.moment)]);
    for (int i = 0; i < stop.taps; ++i) name += concat(" > ", stop.way[i].caption);
    return name;
}

std::vector<Stop> entrances(std::span<const GameSpec* const> games) {
    std::vector<Stop> stops;
    for (const engine::SceneInfo& scene : engine::scenes::all()) {
        const auto game = std::ranges::find(games, scene.game, [](auto* game) { return game->dappid; });
        // A scene of a game that isn't asked for is left out; a scene with no game belongs to the
        // platform and stays.
        if (game == games.end() && !scene.game.empty()) continue;
        Stop stop{.game = game == games.end() ? nullptr : *game, .scene = &scene};
        stops.push_back(stop);
        for (Moment later : {Moment::inPlay, Moment::paused, Moment::over})
            if (scene.entry) stop.moment = later, stops.push_back(stop);
    }
    return stops;
}

}  // namespace

int benchTaps(std::span<const GameSpec* const> games) {
    constexpr double gaps[]{0.1, 0.2, 0.3};
    std::vector<Stop> screens = entrances(games);
    std::set<std::pair<const GameSpec*, size_t>> known;
    int tried = 0, strays = 0, lost = 0;
    while (!screens.empty()) {
        std::vector<Stop> doubles, further;
        runSideBySide(screens, makeStop, [&](const Stop& screen, int status, double) {
            if (status != 0) return void(std::printf("%s: ended badly\n", nameOf(screen).c_str()));
            if (!known.emplace(screen.game, screen.sight).second) return;
            for (int i = 0; i < screen.count; ++i) {
                Stop next = screen;
                next.count = 0;
                next.way[next.taps++] = screen.buttons[i];
                // Pushed while the gap is still 0, which makes makeStop() list buttons; only then
                // does the copy for `doubles` get its gap and with it the three taps. The gaps
                // take turns: 0.1, 0.2, 0.3, 0.1.
                if (next.taps < std::ssize(next.way)) further.push_back(next);
                next.gap = gaps[doubles.size() % std::size(gaps)];
                doubles.push_back(next);
            }
        });
        runSideBySide(doubles, makeStop, [&](const Stop& stop, int, double) {
            ++tried, strays += *stop.pressed != 0, lost += stop.lost;
            if (*stop.pressed) std::printf("%s, and again: %s\n", nameOf(stop).c_str(), stop.pressed);
            if (stop.lost) std::printf("%s, and again: nothing\n", nameOf(stop).c_str());
        });
        screens = std::move(further);
    }
    std::printf("%d buttons tapped thrice; %d times a further tap pressed another one, %d second taps were lost\n",
                tried, strays, lost);
    return strays + lost == 0 ? 0 : 1;
}

}  // namespace app

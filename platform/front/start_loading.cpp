/*
 * Registers the scene "Loading2", which loads the home in the background behind a bar or, on the
 * first run, drifting titles. `AsyncLoadScene` holds the loaded home back until the bar is full,
 * or for 6 seconds on the first run. If the scene is still there after 10 seconds, it loads the
 * home directly. Counters in the settings decide whether this is the first run and whether the bar
 * is seen.
 */
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/loading_bar.h"
#include "platform/front/scene_loading.h"
#include "platform/look/backdrop.h"
#include "platform/look/motion.h"

namespace Tovani {

using engine::Object;

namespace {

constexpr const char* home = "MainHome";
constexpr float firstTimeLasts = 6, givesUpAfter = 10;
// With the 4 slogans this makes 77 titles. A place is used again after 20 titles, or 4.9 * 20 / 77
// = 1.27 seconds, and a title is gone after 0.9 + 0.35 = 1.25. With more than 78 titles two would
// overlap in one place.
constexpr int titlesShown = 73;
constexpr std::string_view slogans[] = {"玩一会儿，果子就熟了", "每天都有新收获", "好玩的都长在树上",
                                        "种一棵自己的果树"};

const look::Palette& palette() { return look::palette(Game::Palette::avocado); }

/// Brings up the home behind a bar. The first time on this phone, what there is to play drifts by meanwhile.
class AsyncLoadScene : public engine::Behaviour {
public:
    explicit AsyncLoadScene(LoadingBar& bar) : bar(bar) {}

    void start() override {
        load = engine::scenes::loadAsync(home);
        load.holdActivation(true);
        // Counted before it is compared: from 0, the bar stays hidden on starts 1 and 2. Its value
        // rises all the same, since this behaviour sits on "Titles" and not on the bar.
        bar.object().setActive(count("SliderCount") >= 3);
        // Has to be read before `count` raises it below, or no run would be the first.
        isFirst = engine::settings().getInt("IsShowAd") < 1;
        if (!isFirst) return;
        count("IsShowAd");
        showTitles();
        after(firstTimeLasts, [this] { load.holdActivation(false); });
    }

    void update() override {
        timeLeft -= engine::Time::delta;
        // `gaveUp` lets this happen once instead of in every frame after the time is up.
        if (timeLeft <= 0 && !std::exchange(gaveUp, true)) Sences::LoadBaseHome();

        float target = load.progress() >= 0.9f ? 1 : load.progress();
        // Rises by 0.01 a frame even when the load lags behind, so the bar is full after about 100
        // frames at the latest.
        bar.value = std::min(bar.value + 0.01f, 1.0f);
        if (target >= bar.value) {
            // Behind the load, the bar also closes part of the gap: from 0.20, with a target of 1
            // and a frame of 0.02 seconds, it goes to 0.21 and then to 0.2258. The limit of 1
            // keeps a long frame from overshooting.
            bar.value += (target - bar.value) * std::min(engine::Time::delta, 1.0f);
            if (target - bar.value <= 0.01f) bar.value = target;
        }
        if (bar.percent() >= 100 && !isFirst) load.holdActivation(false);
    }

private:
    static int count(const char* key) {
        engine::settings().add(key, 1);
        engine::settings().save();
        return engine::settings().getInt(key);
    }

    // In two columns above and below the tree, so that none covers another.
    void showTitles() {
        std::vector<std::string_view> titles(std::begin(slogans), std::end(slogans));
        for (auto& game : Game::farmOrder().first(titlesShown)) titles.push_back(game.title);
        engine::dice().shuffle(titles);
        constexpr float rows[] = {830, 735, 640, 545, 450, -440, -535, -630, -725, -820};
        // The lower rows move up by what the inset has above 60: with 90, the row at -440 goes to
        // -410.
        const float covered = std::max(0.0f, engine::stage().bottomInset - 60);
        for (size_t i = 0; i < titles.size(); ++i) {
            // Steps of 3 through 10 rows reach each row once before one repeats: titles 0 and 1
            // share row 0, 2 and 3 take row 3, 8 and 9 row 2.
            const float row = rows[i / 2 * 3 % std::size(rows)];
            engine::Vec3 place{i % 2 ? 262.0f : -262.0f, row < 0 ? row + covered : row, 0};
            after(0.1f + 4.9f * static_cast<float>(i) / static_cast<float>(titles.size()),
                  [=, this, title = titles[i]] { drift(title, place); });
        }
    }

    // Comes out of the distance, in its own place, and fades.
    void drift(std::string_view title, engine::Vec3 place) {
        Object& o = object().child("Title").sized(480, 90).at(place).scaled(0.2f);
        float strength = engine::dice().range(0.5f, 0.9f);
        o.add<engine::Label>(std::string(title), look::round(look::sectionSize, look::white.alpha(strength)));
        o.scaleTo(1, 0.7f, engine::ease::outCubic);
        o.fadeTo(0, 0.35f).delay(0.9f).then([&o] { o.destroy(); });
    }

    LoadingBar& bar;
    engine::SceneLoad load;
    float timeLeft = givesUpAfter;
    bool isFirst = false, gaveUp = false;
};

void build() {
    Object& canvas = engine::Canvas::onto();
    canvas.child("World").stretched().add<look::Backdrop>(palette(), look::Backdrop::Outdoors);
    Object& titles = canvas.child("Titles").stretched();
    Object& tree = canvas.child("Tree").sized(420, 420).at(0, 120);
    tree.add<engine::Image>(engine::Picture("deciduous-tree"));
    look::bob(tree);
    canvas.child("Name").sized(800, 140).at(0, -180).add<engine::Label>("果园",
                                                                        look::round(look::gameTitleSize, look::white));
    titles.add<AsyncLoadScene>(canvas.child("Bar").sized(620, 48).at(0, -330).add<LoadingBar>(palette()));
}

// The comma makes the registration part of a static initialiser, so it needs no call from
// elsewhere.
const bool known = (engine::scenes::add({.name = "Loading2", .build = build}), true);

}  // namespace
}  // namespace Tovani

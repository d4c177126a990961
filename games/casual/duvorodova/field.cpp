/*
 * Runs the airfield scene: it lays out the screen, turns touches into calls on the controller, and
 * shows what the controller reports. load() builds the controller from the user's record. Each
 * update then advances it, eases the berths towards their places and turns the queued events into
 * sounds and effects. A plane under the finger exists only in `held`; the controller hears of it
 * when drop() decides where it goes. One dialog is shown at a time, through open(), and gifts that
 * are due wait until no dialog is left and nothing is held.
 */
#include "games/casual/duvorodova/field.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/casual/duvorodova/dialogs.h"
#include "platform/account/notices.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/base_controller.h"
#include "platform/kit/board_fit.h"
#include "platform/kit/number_text.h"

namespace Tovani::Game::Casual::DuvorOdova {

using namespace engine;

void Field::awake() {
    object().stretched().add<BaseController>(shell, "sound_enabled", "music_enabled");
    load();

    // From the top of the screen. What a tall one has to spare goes mostly to the sky.
    constexpr float topRow = 180, bottomRow = 200, fieldHeight = 2 * roadHalf.y + roadWidth + 36;
    const float height = stage().screen().y, floor = height - stage().bottomInset - 40;
    const BoardFit fit(fieldHeight, 0.6f, topRow + bottomRow + 40);
    // Turns the fitted top, counted up from the middle of the screen, into a distance down from
    // the screen's top edge, as the lines below use it.
    const float fieldTop = height / 2 - fit.top + topRow;
    horizon = height / 2 - fieldTop + 70;
    addTopRow(fieldTop - 100);
    addBottomRow(floor - 106 - fit.spare * 0.15f);
    // The origin lies in the middle of the field, where the coordinates of the road and pond
    // start. Effects and the guiding hand are children, so they share its position and scale.
    ground = object().child("Airfield").at(0, height / 2 - fieldTop - fieldHeight * fit.scale / 2).scaled(fit.scale);
    ground->add<look::Drawing>([this](Painter& p, Rect) { drawPlay(p); });
    bursts = ground->child("Bursts").add<look::Bursts>(shell.palette);
    ground->child("Guide").add<look::Hand>(
        [this] { return Input::held() || !shell.playing() || dialog ? look::Gesture{} : guideGesture(); });
}

void Field::addTopRow(float y) {
    Object& hangar = look::place(object(), 176, y + 76, {0, 0}, "Hangar");
    hangar.add<look::Drawing>([this](Painter& p, Rect) { drawHangar(p, {}, shell.palette); });
    beaver = hangar.child("Beaver").at(0, -22).add<look::Friend>("beaver", 160);
    look::place(object(), 480, y + 10, {290, 100}, "Level").add<look::Drawing>([this](Painter& p, Rect box) {
        drawLevel(p, box);
    });
    const auto add = [&](float x, const char* icon, const char* caption, std::function<void(look::Panel&)> fill) {
        // The handler keeps its own copy of `fill`, which as a parameter is gone when the button
        // is pressed.
        look::iconButton(object(), {x, y - 20}, icon, [this, fill] { open(fill); }, 96, caption, shell.palette.deep);
    };
    add(720, "ui/medal", "生涯", [this](look::Panel& p) { ShowCareerDialog(p, *game); });
    add(852, "ui/lightning", "兑换", [this](look::Panel& p) { ShowExchangeDialog(p, *game); });
    add(984, "ui/diamond", "宝石", ShowRubyShop);
}

void Field::addBottomRow(float y) {
    deleteBin = look::place(object(), 116, y, {136, 136}, "Bin");
    deleteBin->add<look::Drawing>([this](Painter& p, Rect) {
        // held->at and binPlace() are both in airfield coordinates, so the test holds at every
        // scale. While a plane is held, the caption changes to what it would bring.
        const bool over = held && overBin(held->at);
        p.circle({0, 8}, over ? 78 : 64, over ? look::berry : white.alpha(0.6f));
        p.picture("wastebasket", Vec2{0, 8}, 92, white, over ? 8 * look::sway(14) : 0);
        p.text(held ? "+" + trimNumberText(game->salePrice(held->place)) : "回收", {0, -92},
               look::round(look::noteSize, shell.palette.deep));
    });
    buyButton = look::button(object(), {462, y}, 500,
                             {.kind = look::Kind::Go, .size = look::Size::Large, .icon = "small-airplane"}, [this] {
                                 if (shell.playing()) game->OnBuyClick();
                             });
    // Closing the shop by this handler also opens the gift boxes on the pontoons.
    const auto CloseShop = [this] {
        dialog->close();
        game->parkingManager.OpenGiftBoxes();
    };
    auto& store = look::iconButton(
        object(), {816, y - 14}, "ui/store",
        [this, CloseShop] { open([&](look::Panel& p) { ShowShopDialog(p, *game, CloseShop); }); }, 128, "商店",
        shell.palette.deep);
    // The yellow button sells the first plane for ever: the best that the coins are good for is to be had here.
    store.object().child("Bargain").at(54, 60).add<look::Drawing>([this](Painter& p, Rect) {
        // bestForCoins() gives an index, with 0 for nothing better than the first plane. The
        // picture takes a level, one higher: index 3 shows plane 4.
        const int best = game->bestForCoins();
        if (best == 0 || !game->guideManager.IsGuideDone()) return;
        p.circle({}, 46 + 3 * look::sway(5), look::sun);
        p.circle({}, 38, white);
        drawPlane(p, best + 1, {{0, -2}}, 62);
    });
    speedButton = look::iconButton(
        object(), {968, y - 14}, "ui/fast-forward",
        [this] { open([this](look::Panel& p) { ShowSpeedX2Dialog(p, *game); }); }, 128, "加速", shell.palette.deep);
}

// Replaces the controller, so what was derived from the old one is reset as well. The berths are
// cleared and grow again in update(). shownUnit is set directly, so the board doesn't glide from
// the old size, and only after emplace, since unit() asks the new controller.
void Field::load() {
    const auto keep = [this](const Ledger& ledger) {
        ledger.writeTo(shell.user());
        shell.save();
    };
    game.emplace(shell.user(), keep, [this] { shell.tellProgress(); });
    berths.clear();
    shownUnit = unit();
}

// The server's answer has come by now, and may have brought another board.
void Field::startRun() {
    load();
    game->UpdateProgress(0);
}

void Field::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    // Floored first, because wholeText rounds: 99.7 coins must not read as 100.
    panel.chips({{"airplane", "最好的飞机", concat(game->ledger.unlocked_plane, " 级")},
                 {"coin", "金币", wholeText(std::floor(game->ledger.GetBalance(coin)))}});
}

// No result leads to the tree, as a run never ends.
std::vector<look::Panel::Choice> Field::ways() {
    const auto OnBaseFarmClick = [this] { shell.leave("FarmTree"); };
    return {{"ui/tree", "果树", OnBaseFarmClick}};
}

look::Readings Field::readings() const {
    const Ledger& ledger = game->ledger;
    const auto counter = [&](Currency c) {
        const float value = ledger.GetBalance(c);
        return look::Counter{currencyIcons[c], value, wholeText(value)};
    };
    return {.score = look::grouped(std::floor(ledger.GetBalance(coin))),
            .best = wholeText(game->shownIncome()) + "/秒",
            .bestIcon = "ui/coin",
            .progress =
                static_cast<float>(ledger.unlocked_plane) /
                static_cast<float>(ledger.unlocked_plane <= shell.spec.farm.target ? shell.spec.farm.target : topLevel),
            .counters = {counter(speed), counter(ruby)}};
}

void Field::onPause(bool paused) {
    // Dropping the hold leaves the plane in its place, since the controller never heard that it
    // was lifted.
    held.reset();
    if (paused) game->leave();
    else game->CheckAndShowOfflineEarning();
}

void Field::onRunLeft(Leaving) { game->leave(); }

void Field::update() {
    if (shell.playing()) game->advance(Time::delta);
    // Covers a share of the remaining way in each frame, a sixth at 60 frames a second. The cap
    // stops a frame longer than 0.1 seconds from overshooting.
    const float ease = std::min(1.0f, 10 * Time::realDelta);
    shownUnit = mix(shownUnit, unit(), ease);
    for (int i = 0; i < game->parkingManager.count(); ++i) {
        // A new berth starts at its final place, or it would glide in from the middle of the pond.
        if (i == std::ssize(berths)) berths.emplace_back().at = placeOf(i);
        berths[i].at = mix(berths[i].at, placeOf(i), ease);
    }
    // Comes after the loop above because show() indexes berths by the event's place, and that
    // berth may have been added only now.
    for (const Event& event : game->takeEvents()) show(event);
    buyButton->look.text = wholeText(game->ledger.GetPrice(game->ledger.curr_plane_index));
    speedButton->caption = game->IsSpeedX2() ? speedTimeText(*game) : "加速";
    if (!shell.playing()) return;
    sounds().playMusic(game->IsSpeedX2() ? "tailwind" : "hangar");
    // `dialog` also counts a panel that is still closing, so two gifts in a row don't overlap.
    if (!dialog && !held) openWhatIsDue();
}

void Field::open(const std::function<void(look::Panel&)>& fill) {
    // A request is dropped, not queued, while another dialog is up or the game isn't being played.
    // A panel that is already closing doesn't block the next.
    if (IsDialogShowed() || !shell.playing()) return;
    held.reset();
    // Set before `fill` runs and the panel opens, so that handlers such as CloseShop find the
    // current panel in `dialog`.
    dialog = look::Panel::onto(shell.canvas(), shell.palette);
    fill(*dialog);
    dialog->open();
}

void Field::openWhatIsDue() {
    const auto claimed = [this](Currency currency) {
        sounds().play("coin");
        ShowCoinEffect({}, currency, 8);
    };
    // The offline earning goes first. The bonus stays due in the controller and comes up in a
    // later update.
    if (game->offlineEarning()) open([&](look::Panel& p) { ShowOfflineEarning(p, *game, claimed); });
    else if (game->bonusLevel()) open([&](look::Panel& p) { ShowLevelUpBonus(p, *game, claimed); });
}

// `at` is in airfield coordinates, while the counters sit at fixed screen points. Those are
// converted, because the bursts are a child of the ground. Coins fly to the score, the other
// currencies to one spot at the right.
void Field::ShowCoinEffect(Vec2 at, Currency currency, int count) {
    const float top = stage().screen().y - look::Hud::topInset();
    bursts->flight(currencyIcons[currency], at,
                   fromScreen(currency == coin ? Vec2{540, top - 92} : Vec2{930, top - 196}), count);
}

void Field::show(const Event& event) {
    // Taken for every kind of event, so event.place must be a valid index even where the berth
    // isn't used.
    Berth& berth = berths[event.place];
    const auto gain = [&](Vec2 at, Vec2 words) {
        // The place picks one of five variants of the sound: place 7 plays number 3.
        sounds().play("coin", {.volume = 0.6f, .variant = 1 + event.place % 5});
        ShowCoinEffect(at, coin, 3);
        look::shoutOut(*ground, words, "+" + trimNumberText(event.coins), shell.palette, 56);
    };
    switch (event.kind) {
        case Event::bought:
            if (!dialog) sounds().play("collect");
            berth.appeared.mark();
            return bursts->dust(berth.at - Vec2{0, 50});
        case Event::unboxed:
            sounds().play("pop");
            berth.appeared.mark();
            return bursts->crumbs(berth.at, look::sun, 8);
        case Event::mergedNew:
            // The place must still hold the merged plane when the event is shown. This case runs
            // on into the next for the stamp and the hop, but leaves the sound to the dialog.
            open([&](look::Panel& p) { ShowMergeNewPlane(p, game->parkingManager.places[event.place].plane->level); });
            [[fallthrough]];
        case Event::merged:
            berth.merged.mark();
            beaver->hop();
            if (event.kind == Event::merged)
                sounds().play("merge", {.variant = game->parkingManager.places[event.place].plane->level - 1});
            // Copies the position, since the berths may have moved in memory 0.4 seconds later.
            after(0.4f, [this, at = berth.at] { bursts->spark(at, 110); });
            return;
        case Event::tookOff: sounds().play("takeoff"); return bursts->dust(runwayAt);
        case Event::paid: goalReached.mark(); return gain(goalPlace, goalPlace + Vec2{-24, 80});
        case Event::recalled: sounds().play("return"); return;
        case Event::landed: return bursts->dust(berth.at - Vec2{0, 50});
        case Event::sold: bursts->crumbs(binPlace(), look::sand); return gain(binPlace(), binPlace() + Vec2{60, 100});
        case Event::refused:
            sounds().play("thud");
            look::refuse(beaver->object());
            return toast(event.why);
    }
}

// --- the finger ---

// Few pontoons are large.
float Field::unit() const {
    const ParkingManager& parking = game->parkingManager;
    // The order of the tests matters: four rows give 174 whatever the columns, three by three
    // gives 188, two columns in three rows 222, and two by two 246.
    return parking.rows() > 3 ? 174 : parking.columns() == 3 ? 188 : parking.rows() == 3 ? 222 : 246;
}

Vec2 Field::fromScreen(Vec2 point) const {
    // Holds for a ground that isn't rotated and is scaled alike in x and y, as awake() sets it up.
    return (toLocal(object(), point) - ground->position().xy()) / ground->scale().x;
}
// The bin is not a child of the ground, so its position goes through world coordinates.
Vec2 Field::binPlace() const { return (ground->world().inverse() * deleteBin->worldPosition()).xy(); }

bool Field::overRunway(Vec2 at) const {
    // The 40 units of margin forgive a loose aim: with three slots the target is 208 wide and 382
    // high.
    return Rect::centred(runwayAt, {roadWidth, 2 * runwayHalf(game->ledger.num_slot)}).grown(40).contains(at);
}

void Field::onPress(const Touch& touch) {
    // A second finger is ignored while one holds a plane.
    if (held || !shell.playing() || IsDialogShowed()) return;
    const Vec2 at = fromScreen(touch.position);
    // Dividing by unit() gives the controller's own grid coordinates, the reverse of placeOf().
    const auto place = game->parkingManager.GetNearestPlace(at / unit());
    if (!place) return;
    // A place that isn't idle can't be lifted from; the touch goes to its box and to calling its
    // plane back instead.
    if (!game->parkingManager.places[*place].idle()) {
        game->OpenBox(*place);
        return game->Return(*place);
    }
    held = Held{*place, touch.finger, at};
    sounds().play("tap");
}

void Field::onDrag(const Touch& touch) {
    if (held && held->finger == touch.finger) held->at = fromScreen(touch.position);
}

void Field::onRelease(const Touch& touch) {
    onDrag(touch);
    // Takes the last position first, then empties `held` before drop() acts, so nothing called
    // from there sees the plane as still held.
    if (held && held->finger == touch.finger) drop(*std::exchange(held, {}));
}

void Field::onCancel(const Touch& touch) {
    if (held && held->finger == touch.finger) held.reset();
}

// Tries another pontoon, then the runway, then the bin. Whatever isn't accepted, including a
// release over the plane's own place, ends in the last line, which slides it home from the finger.
void Field::drop(Held plane) {
    const auto target = game->parkingManager.GetNearestPlace(plane.at / unit());
    if (target && target != plane.place) {
        using enum MainController::Drop;
        const auto result = game->MoveToPlace(plane.place, *target);
        // A merge brings its own event, which does the sound and the movement.
        if (result == merged) return;
        sounds().play(result == refused ? "thud" : "drop");
        // In a swap the other plane now belongs to the place this one left, and slides there from
        // the target.
        if (result == swapped) slide(plane.place, berths[*target].at);
        if (result != refused) return slide(*target, plane.at);
    } else if (!target && overRunway(plane.at)) {
        if (game->StartFly(plane.place)) return;
        toast("跑道满了，先叫回一架飞机");
    } else if (overBin(plane.at) && game->DismantlePlane(plane.place)) {
        return;
    }
    slide(plane.place, plane.at);
}

// `place` is where the plane belongs now and `from` where it is seen last, in airfield
// coordinates. An old merge stamp is cleared, so that its animation doesn't run along with the
// slide.
void Field::slide(int place, Vec2 from) {
    berths[place].slidFrom = from;
    berths[place].slid.mark();
    berths[place].merged.clear();
}

}  // namespace Tovani::Game::Casual::DuvorOdova

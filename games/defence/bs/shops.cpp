/*
 * Builds the two side screens: a row of characters to buy and wear, and the upgrade screen with
 * its exchange of stars for gems. Purchases go through `buy`, which answers later in a callback;
 * only a paid answer changes levels or stars. The labels and buttons read the saved state again
 * and again, so a purchase shows without being passed on. `drawCannon` previews the levels with
 * the same shot and pearl drawings as the sea code.
 */
#include "games/defence/bs/shops.h"

#include "engine/sound/sound.h"
#include "games/defence/bs/sea.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"
#include "platform/front/open_panel.h"
#include "platform/gameframework/record/wallet.h"
#include "platform/kit/wardrobe/views.h"
#include "platform/look/live_label.h"
#include "platform/look/scenery.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Defence::BS {

using namespace engine;

namespace {

constexpr const char* Selected_Character_Key = "ZaziziDarezoza_CURRENT_CHARACTER";
// The saved choice is an index into this table, and the second name is part of the key for a
// purchase. Reordering or renaming would therefore change what players wear or own.
constexpr CharacterInfo characters[]{{"小虾", "SHRIMP", "shrimp", 0, {1.7f, 1.7f}},
                                     {"小鱼", "FISH", "fish", 0, {1.8f, 1.5f}},
                                     {"河豚", "BLOWFISH", "blowfish", 20, {1.9f, 1.9f}},
                                     {"鱿鱼", "SQUID", "squid", 50, {2.1f, 2.2f}},
                                     {"鲨鱼", "SHARK", "shark", 120, {2.4f, 2.1f}}};

Wardrobe characterWardrobe(const GameSpec& spec) {
    Wardrobe all{.purse = Purse::luckyGems(spec), .choice = Wardrobe::Choice::asIndex(Selected_Character_Key)};
    // Keeps the index within the table: a stored 9 gives the last character, 4.
    all.choice.read = [](const Wardrobe::Items& items) {
        return std::clamp(settings().getInt(Selected_Character_Key), 0, static_cast<int>(items.size()) - 1);
    };
    for (const CharacterInfo& one : characters)
        all.items.push_back({one.title, one.characterPrice, concat("ZaziziDarezoza_", one.characterName)});
    return all;
}

/// The character in the middle of the row rides round its pedestal, among bubbles.
struct Turntable {
    static constexpr float rotatingSpeed = 50;
    int currentCharacter = 0;
    look::Stamp began;

    void draw(Painter& p, int id) const {
        // Only the middle character turns, starting from the front when it is shown; the others
        // stand still and have no bubbles.
        const float angle = id == currentCharacter ? rotatingSpeed * began.since() : 0;
        // Called twice, before and after the picture, so that the rear half of the ring passes
        // behind the character. Negative y is the front, where bubbles have size 10 against 6 at
        // the back.
        const auto drawBubbles = [&](bool inFront) {
            for (int i = 0; i < 6 && id == currentCharacter; ++i)
                if (const Vec2 at = Vec2{0, -1}.rotated(angle + 60.0f * i); (at.y < 0) == inFront)
                    drawBubble(p, at * Vec2{96, 28} - Vec2{0, 78}, (8 - 2 * at.y) * began.share(0.3f));
        };
        const Vec2 rider = Vec2{0, -1}.rotated(angle);
        drawBubbles(false);
        // Drawn larger in front than behind, 200 against 176, which gives the flat ellipse its
        // depth.
        p.picture(characters[id].sprite, Vec2{18 * rider.x, 5 * rider.y}, 188 - 12 * rider.y);
        drawBubbles(true);
    }
};

// Doubles with each level: 1 gem at level 0 or 1, 16 at level 5, 2^48 at level 49. That is why the
// shift is done in 64 bits.
Decimal upgradePrice(const char* key) { return std::int64_t{1} << std::max(0, DataController::level(key) - 1); }

void addBalance(Object& parent, Vec2 at, const char* icon, std::function<std::string()> read) {
    Object& pill = look::place(parent, at.x, at.y, {300, 96});
    pill.add<look::Card>(48.0f);
    look::sprite(pill, {52, 48}, icon, 60);
    look::place(pill, 184, 48, {190, 60}).add<look::LiveLabel>(std::move(read), look::round(50));
}

void addStars(Shell& shell, Object& parent, Vec2 at) {
    addBalance(parent, at, "star", [&shell] { return shell.user()["stars"].text(); });
}

// Trades all stars at 100 to a gem, so 250 stars bring 2.5. Nothing is taken from the record until
// the trade has gone through.
void OnExchangeLucky(const GameSpec& spec, Ref<look::Panel> panel) {
    const int stars = GameRecord::of(spec).user().number("stars");
    if (stars < 1) return toast("没有足够的星星✨");
    Loading::Show();
    Gems trade(std::string(spec.dappid), Decimal(stars / 100.0f), GemExchangeType::exchange);
    trade.name = nullptr;
    trade.earns = trade.amount;
    // `stars` is the amount at the time of asking, so stars earned while waiting are kept. `spec`
    // is held by reference and must outlive the answer; the panel may be closed by then and is
    // checked.
    buy(trade, [&spec, stars, panel](bool paid, std::string_view reason) {
        Loading::Hide();
        tellBought(paid, reason, "兑换");
        if (!paid) return;
        GameRecord::of(spec).user().add("stars", -stars);
        GameRecord::of(spec).save();
        sounds().play("collect");
        if (panel) panel->close();
    });
}

}  // namespace

const CharacterInfo& selectedCharacter(const GameSpec& spec) { return characters[characterWardrobe(spec).worn()]; }

void CharacterScroller(Shell& shell) {
    // Shared because the callbacks below keep using it after this function has returned.
    const auto turntable = std::make_shared<Turntable>();
    addWardrobeRow(shell.palette, characterWardrobe(shell.spec),
                   {.picture = [turntable](Painter& p, int id) { turntable->draw(p, id); },
                    .onChosen = [&shell] { shell.goHome(); },
                    .onShown = [turntable](int id) { *turntable = {id, look::Stamp::now()}; }});
    addStars(shell, shell.canvas(), {882, look::Hud::topInset() + 200});
}

void OnExchange(Shell& shell) {
    look::Panel* panel = newPanel("Exchange", shell.spec.palette);
    if (!panel) return;
    const int stars = shell.user().number("stars");
    panel->medal("star").title(concat(stars, " 颗星星")).text("100 颗星星换 1 颗幸运宝石");
    // The coins are counted in 64 bits so that a large number of stars does not overflow.
    panel->chips(
        {{"coin", "约值金币", concat(stars * 10LL)}, {"gem-stone", "可换宝石", (Decimal(stars) / 100).toText()}});
    panel->go("gem-stone", "全部兑换", [&shell, panel] { OnExchangeLucky(shell.spec, *panel); });
    shell.addSwitches(*panel);
    panel->open();
}

void UpgradeController::awake() {
    lookAtSea(shell.flatWorld(seaWidth));
    // Read once on entry, so the preview keeps this character for as long as the screen lives.
    character = selectedCharacter(shell.spec).sprite;
    stage().create("Sea").add<look::Drawing>([this](Painter& p, Rect) {
        drawSea(p, shell.palette);
        drawSand(p, shell.palette);
        drawCannon(p);
    });
    const float top = look::Hud::below();
    addStars(shell, object(), {370, top});
    addBalance(object(), {710, top}, "gem-stone", [] { return BaseUser::GetLuckyGems().toFixed(2); });
    addRow(rows[0], top + 210);
    addRow(rows[1], top + 474);
    look::button(object(), {540, top + 690}, 520, {.text = "星星换宝石", .icon = "star"},
                 [this] { OnExchange(shell); });
}

// The labels and callbacks hold `row` by reference, so it must be an element of `rows` and not a
// temporary.
void UpgradeController::addRow(Row& row, float y) {
    Object& card = look::place(object(), 540, y, {984, 240});
    card.add<look::Card>();
    look::sprite(card, {120, 120}, row.sprite, 150);
    look::place(card, 440, 64, {420, 70}).add<Label>(row.title, look::round(60, look::ink, Align::Left));
    look::place(card, 440, 132, {420, 50})
        .add<look::LiveLabel>([&row] { return concat("LEVEL: ", DataController::level(row.key)); },
                              look::round(44, look::leafLip, Align::Left));
    // The first row is recognised by its address and shows volleys per minute, about 508 at level
    // 1 and 2000 at level 50; the other shows bullet speed. At the top level the arrow and next
    // value are left out.
    const auto effect = [&row, rate = &row == rows] {
        const auto at = [rate](int level) {
            return rate ? Decimal(60 / DataController::GetShootingWaitTime(level)).toFixed(0)
                        : Decimal(DataController::GetBulletSpeed(level)).toFixed(1);
        };
        const int level = DataController::level(row.key);
        return (rate ? "每分钟 " : "速度 ") + at(level) +
               (level < DataController::maxLevel ? " → " + at(level + 1) : "");
    };
    look::place(card, 440, 190, {420, 44}).add<look::LiveLabel>(effect, look::body(36, look::ink2, Align::Left));
    row.button = look::button(card, {814, 116}, 260, {.kind = look::Kind::Go, .icon = "gem-stone"},
                              [this, &row] { upgrade(row); });
    // Tells why the button was refused. The last case is a balance equal to the price: an upgrade
    // needs more gems than it costs, so 16 gems do not buy one for 16.
    row.button->onRefused = [&row] {
        toast(DataController::level(row.key) >= DataController::maxLevel ? "已经满级了"
              : BaseUser::GetLuckyGems() < upgradePrice(row.key)         ? "幸运宝石不足！"
                                                                         : "宝石要比价格多才能升级");
    };
}

void UpgradeController::upgrade(const Row& row) {
    Loading::Show();
    // The callback copies the row and holds the screen weakly, as the answer may come after the
    // screen is gone.
    buy(shell.spec, row.name, upgradePrice(row.key), GemExchangeType::upgrade,
        [row, self = Ref(*this)](bool paid, std::string_view reason) {
            Loading::Hide();
            tellBought(paid, reason);
            if (!paid) return;
            // Comes before the check of `self`: a paid level has to be stored even if the screen
            // has been closed.
            DataController::increase(row.key);
            sounds().play("unlock");
            if (!self) return;
            row.button->object().parent()->punch(0.05f, 0.18f);
            self->shell.bursts().spark({0, -17.5f}, 200);
        });
}

// Refreshes price and state on every update, since the balance can change from elsewhere. The
// condition must agree with the reasons given in `onRefused`.
void UpgradeController::update() {
    for (Row& row : rows) {
        const bool full = DataController::level(row.key) >= DataController::maxLevel;
        row.button->look.text = full ? "满级" : upgradePrice(row.key).toText();
        row.button->setUsable(!full && BaseUser::GetLuckyGems() > upgradePrice(row.key));
    }
}

// The character shows what it can do by now.
void UpgradeController::drawCannon(Painter& p) const {
    using namespace DataController;
    const Vec2 at{0, -17.5f + 0.2f * look::sway(4)};
    // Shots move at half their real speed and three quarters of their real spacing: at level 1
    // that is 20.4 and about 3.6 units.
    const float speed = GetBulletSpeed() / 2, gap = speed * GetShootingWaitTime() * 1.5f;
    // The stream ends below the cards and the button; the last 2 allows for shots starting that
    // far above the character.
    const float reach = Camera::main()->visible().top() - (look::Hud::below() + 780) * seaUnit - at.y - 2;
    // The offset wraps at one gap, where each shot takes the place of the next, so the stream
    // flows on without any stored bullets.
    for (float way = look::wrapped(static_cast<float>(Time::now) * speed, gap); way < reach; way += gap) {
        // Fades over the last 2 units: with 1 unit to go a shot is half visible.
        p.pushAlpha(clamp01((reach - way) / 2));
        drawShot(p, {at + Vec2{0, 2 + way}, {0, 1}}, level(BP_Level_KEY));
        p.popAlpha();
    }
    drawPearls(p, at, 3.9f, level(SS_Level_KEY));
    p.picture(character, at, 6);
}

}  // namespace Tovani::Game::Defence::BS

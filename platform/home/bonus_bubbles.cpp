
/*
 * Shows a waiting bonus as bubbles and collects it with the first tap. GetTovaniBonus asks the
 * server and keeps a good answer in token, from which either fruits or one growing bubble are
 * shown. A tap goes through OnCollectDot to collect, which empties token and sends it off; a
 * refusal puts it back and starts over. The amounts on the bubbles are only for show, since what
 * is sent is the whole token.
 */
#include "platform/home/bonus_bubbles.h"

#include "engine/core/random.h"
#include "engine/scene/ornaments.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/refusal.h"
#include "platform/front/new_day.h"
#include "platform/look/motion.h"

namespace Tovani {

using engine::Vec2;

namespace {

constexpr const char* collectedKey = "DBaseDailyTovaniBonus";
constexpr int columns = 5, rows = 4;  // places for bubbles
constexpr float growsAgainAfter = 2;
constexpr Vec2 flightAcross{-760, 1300};

std::string shown(float amount) { return engine::Decimal(amount).toFixed(4); }

}  // namespace

void TovaniBonus::draw(engine::Painter& p) {
    // The bubble's x shifts its clock, so bubbles in different columns bob out of step.
    float r = object().size().x / 2, clock = static_cast<float>(engine::Ornaments::now) + object().position().x;
    float sink = 1 - 0.06f * depth();
    p.push({0, 8 * std::sin(clock * 1.4f)}, 0, {sink, sink});
    p.circle({}, r,
             engine::Paint::radial({r * 0.2f, r * 0.3f}, r * 1.3f, look::white.alpha(0.16f), look::white.alpha(0.72f)));
    p.ring({}, r - 3, 5, look::white.alpha(0.85f));
    p.ellipse({r * 0.42f, r * 0.56f}, {r * 0.2f, r * 0.12f}, look::white.alpha(0.9f));
    static const engine::Picture candy("candy"), seedling("seedling");
    float swing = 9 * std::sin(clock * 1.1f);
    p.picture(isFruited() ? candy : seedling, Vec2{0, r * 0.2f}, r * 0.86f, look::white, swing);
    p.text(shownText(), {0, -r * 0.46f}, look::round(look::noteSize, look::ink));
    p.pop();
}

std::string TovaniBonus::shownText() const { return isFruited() ? shown(amount) : "正在生长中"; }
engine::Rect TovaniBonus::shownBox() const { return object().rect(); }

bool TovaniBonusControl::IsDailyTovaniBonus() {
    return engine::settings().getInt(collectedKey) == engine::DateTime::now().dayOfYear();
}

void TovaniBonusControl::GetTovaniBonus() {
    if (!BaseUser::User()) return showGrowing();
    TovaniToken::GetTovaniBonus([self = engine::Ref(*this)](const TovaniToken* answer) {
        if (!self) return;
        // A failed answer leaves token as it was. After a refused collection that is the bonus put
        // back by collect, which can therefore be shown again even if this request fails too.
        if (answer && answer->error == 0) {
            self->token = *answer;
            self->token->exchange_type = "DotBonus";
            self->token->note = TimeHelper::GetFormatTime();
        }
        const bool waits = self->token && self->token->gain_dot > 0 && !IsDailyTovaniBonus();
        waits ? self->showFruits(self->token->gain_dot.toFloat()) : self->showGrowing();
    });
}

// A tapped bubble has already left fruits, so it is not touched here and finishes its flight.
void TovaniBonusControl::clear() {
    if (growing) growing->object().destroy();
    for (auto& fruit : fruits)
        if (fruit) fruit->object().destroy();
    fruits.clear();
}

void TovaniBonusControl::showFruits(float bonus) {
    clear();
    int places[columns * rows];
    for (int i = 0; i < columns * rows; ++i) places[i] = i;
    // The shuffled places are filled in turn, so no two bubbles share a cell.
    engine::dice().shuffle(places);
    Vec2 cell{object().size().x / columns, object().size().y / rows};
    for (int place : places) {
        bool last = fruits.size() + 1 == std::size(places);
        // Shares are drawn until nothing is left: 0.6 may become 0.4 and then at most 0.2. The
        // last place takes all that remains: of 30, nineteen bubbles hold at most 9.5 together and
        // the twentieth the rest.
        float share = last ? bonus : std::min(bonus, engine::dice().range(0.05f, 0.5f));
        // The middle of the cell: place 7 is column 2, row 1, so 2.5 cells across and 1.5 along.
        // Half the box is taken off below because positions count from its centre.
        Vec2 at{(static_cast<float>(place % columns) + 0.5f) * cell.x,
                (static_cast<float>(place / columns) + 0.5f) * cell.y};
        fruits.emplace_back(addBubble(share, at - object().size() / 2, 168 + 60 * std::min(share, 0.5f)));
        bonus -= share;
        if (bonus <= 0) return;
    }
}

void TovaniBonusControl::showGrowing() {
    clear();
    // An amount of 0 marks the bubble as growing, and addBubble then gives it no tap.
    growing = addBubble(0, {}, 300);
}

TovaniBonus& TovaniBonusControl::addBubble(float amount, Vec2 at, float size) {
    engine::Object& o = object().child("tovani").sized(size, size).at(at.x, at.y);
    auto& bubble = o.add<TovaniBonus>(amount);
    if (amount > 0) bubble.onTapped = [this, &bubble] { OnCollectDot(bubble); };
    look::pop(o);
    return bubble;
}

void TovaniBonusControl::OnCollectDot(TovaniBonus& bubble) {
    // Called for each bubble, but only the first finds a token; the later ones just fly off.
    collect();
    std::erase(fruits, &bubble);
    if (fruits.empty())
        after(growsAgainAfter, [this] {
            // Checked again after the pause, since a refused collection may have brought new
            // bubbles meanwhile.
            if (fruits.empty()) showGrowing();
        });

    engine::Object& o = bubble.object();
    // Keeps a second tap from counting while the bubble is still flying.
    bubble.onTapped = nullptr;
    engine::sounds().play("collect");
    constexpr float edge = 340;  // farther out the number would leave the screen
    const Vec2 at{std::clamp(o.position().x, -edge, edge), o.position().y};
    // Shown on the control's object and not on the bubble, which is destroyed when its flight
    // ends.
    look::shoutOut(object(), at, "+" + shown(bubble.amount), look::palette(Game::Palette::blueberry), 84);
    o.scaleTo(0.5f, 0.8f);
    o.moveBy({flightAcross.x, flightAcross.y, 0}, 1, engine::ease::inOutQuad).then([&o] { o.destroy(); });
}

void TovaniBonusControl::collect() {
    if (!token || IsDailyTovaniBonus()) return;
    // Emptied before the request goes out, so that further taps send nothing while the answer is
    // awaited.
    const TovaniToken taken = *std::exchange(token, std::nullopt);
    // Settled before sending: an answer that arrives after midnight still marks the day of the
    // tap.
    const int day = engine::DateTime::now().addSeconds(-60 * fastClock).dayOfYear();  // may still be yesterday's
    TovaniToken::TakeTovaniBonus(taken, [self = engine::Ref(*this), taken, day](const TovaniToken* answer) {
        if (acceptedOrTold(answer, "网络出了点小状况：）")) {
            // Stored before self is looked at, because the bonus counts as collected even if the
            // bubbles are gone by now.
            engine::settings().setInt(collectedKey, day);
            engine::settings().save();
            BaseUser::UpdateDots(taken.gain_dot);  // should no account come
            return BaseUser::Refresh([](const BaseUser*) {});
        }
        if (!self) return;
        self->token = taken;  // its bubbles come back, and the next one that is tapped brings it all
        self->GetTovaniBonus();
    });
}

}  // namespace Tovani


/*
 * Gives each kind of list entry its height and builds its row. The two halves depend on each
 * other: the message row lays itself out from the size its object already has, so the object must
 * be made with heightOfRow beforehand. The builders hang pictures, labels and buttons onto that
 * object, and taps lead to the wallet, the exchange or a callback from the caller.
 */
#include "platform/home/base_rows.h"

#include "engine/data/trimmed.h"
#include "engine/ui/image.h"
#include "platform/account/base_user.h"
#include "platform/home/bottle_pictures.h"
#include "platform/home/my_wallet.h"
#include "platform/home/portrait.h"
#include "platform/home/props_exchange.h"
#include "platform/home/props_picture.h"
#include "platform/home/sea_palette.h"
#include "platform/look/live_label.h"
#include "platform/look/speech.h"
#include "platform/look/text_field.h"
#include "platform/look/tile_button.h"

namespace Tovani {

namespace {

constexpr float baseRowWidth = 984, speechWidth = 740;

// Used both to measure a message and to draw it; if the two differed, the text would wrap
// otherwise than its row was made for. The 64 leaves 32 free on either side of the bubble.
look::TextStyle speechStyle() {
    auto style = look::body(look::bodySize, look::ink, look::Align::Left);
    style.width = speechWidth - 64;
    return style;
}
// Measuring and drawing both take the text from here, so blank ends add no height.
std::string speechOf(const DriftBottleMessage& message) { return engine::trimmed(message.messages); }

look::TextStyle oneLine(look::TextStyle style) { return style.lines = 1, style; }
constexpr look::TextStyle aside(look::Align align) { return look::body(look::noteSize, look::ink2, align); }

}  // namespace

float heightOfRow(const BaseListData& entry) {
    // Has to hold what itemWallet places: its y starts at 310, three balances of 160 bring it to
    // 790, and the button is centred at 800.
    if (std::holds_alternative<WalletEntry>(entry)) return 900;
    const auto* message = std::get_if<DriftBottleMessage>(&entry);
    if (!message) return lowestBaseRow;
    if (message->self == DriftBottleMessage::writeBox) return 180;
    // The 90 makes room for the line of notes under the text. A text 200 high gives a row of 290,
    // with the text placed at 120 and the notes at 252; one 50 high would give 140 and is raised
    // to 160.
    return std::max(engine::measureText(speechOf(*message), speechStyle()).y + 90, lowestBaseRow);
}

void itemWallet(engine::Object& row) {
    look::place(row, 110, 110, {170, 170}, "Portrait").add<Portrait>();
    look::label(row, {230, 80}, BaseUser::GetNickName(),
                oneLine(look::round(look::sectionSize, look::ink, look::Align::Left)), 720);
    look::label(row, {230, 150}, std::string(BaseUser::GetClasses()), aside(look::Align::Left));
    float y = 310;
    // Each call places one line and moves y on, so the order of the calls is the order on the
    // screen. It takes a function and not a value because the label reads the balance itself.
    const auto balance = [&](const char* picture, const char* caption, engine::Decimal (*read)()) {
        engine::Object& line = look::place(row, baseRowWidth / 2, y, {baseRowWidth, 136}).with<look::Card>(44.0f);
        look::sprite(line, {78, 68}, picture, 80);
        look::label(line, {140, 68}, caption, look::body(look::bodySize, look::ink2, look::Align::Left));
        look::place(line, baseRowWidth - 290, 68, {500, 60})
            .add<look::LiveLabel>([read] { return read().toFixed(4); },
                                  look::round(look::rowTitleSize, look::ink, look::Align::Right));
        y += 160;
    };
    balance("candy", "超级积分", BaseUser::GetDots);
    balance("gem-stone", "幸运宝石", BaseUser::GetLuckyGems);
    balance("coin", "金币", BaseUser::GetGoldCoins);
    // Placed from the y that the balances have left, so another balance pushes it down, and the
    // height in heightOfRow must grow with it.
    look::button(row, {baseRowWidth / 2, y + 10}, 480, {.text = "打开钱包", .icon = "ui/wallet"},
                 [] { MyWallet::Get()->Show(); });
}

void BaseItem(engine::Object& row, const BasePropsData& props) {
    row.add<look::Card>(44.0f);
    look::place(row, 92, 80, {104, 104}).add<engine::Image>(propsPicture(props));
    look::label(row, {176, 56}, props.name, oneLine(look::round(look::rowTitleSize, look::ink, look::Align::Left)),
                540);
    look::label(row, {176, 114}, engine::concat("× ", props.number), aside(look::Align::Left));
    // The button keeps its own copy of props, as the reference need not outlive this call.
    look::button(row, {baseRowWidth - 128, 76}, 200,
                 {.kind = look::Kind::Go, .size = look::Size::Small, .text = "兑换"},
                 [props] { BasePropsExchange::Get()->Bind(props); });
}

void BaseListBottleRelationItem(engine::Object& row, const DriftBottleRelation& relation, std::function<void()> open) {
    // The whole row is the button; the labels and pictures are then laid on it.
    row.add<look::TileButton>("", nullptr).onTapped = std::move(open);
    look::place(row, 84, 75, {108, 108}, "Avatar").add<Portrait>(relation.avatar);
    look::label(row, {164, 50}, relation.messages, oneLine(speechStyle()), 720);
    look::label(row, {164, 110}, Constant::GetBottleName(relation.bottleType), aside(look::Align::Left));
    look::label(row, {baseRowWidth - 100, 110}, TimeHelper::FormatTimeStampShort(relation.updateDate),
                aside(look::Align::Right));
    if (relation.bottleType == moodBottle) look::sprite(row, {308, 110}, GetMoodSprite(relation.moodType), 48);
    look::sprite(row, {baseRowWidth - 52, 75}, "ui/right", 48, look::ink2);
}

void BaseListMessageItem(engine::Object& row, const DriftBottleMessage& message) {
    const bool own = message.self == DriftBottleMessage::own;
    // side mirrors the row: the player's own avatar stands at 492 + 432 = 924 with the bubble
    // centred at 476, another's at 60 with the bubble at 508.
    const float height = row.size().y, side = own ? 1.0f : -1.0f, middle = baseRowWidth / 2;
    look::place(row, middle + side * 432, 60, {104, 104}, "Avatar").add<Portrait>(message.avatar);
    engine::Object& speech = look::place(row, middle - side * 16, height / 2, {speechWidth, height}, "Speech");
    speech.add<look::Drawing>(
        [side, color = own ? seaPalette().sky : look::white](engine::Painter& p, engine::Rect box) {
            // The tail ends 20 outside the bubble and 60 below its top, which is the height of the
            // avatar's centre however tall the row is.
            look::drawSpeechBubble(p, box, 36, {side * (speechWidth / 2 + 20), box.top() - 60}, color);
        });
    look::label(speech, {32, (height - 50) / 2}, speechOf(message), speechStyle(), speechStyle().width);
    look::label(speech, {32, height - 38}, Constant::GetBottleName(message.bottleType), aside(look::Align::Left));
    look::label(speech, {speechWidth - 32, height - 38}, TimeHelper::FormatTimeStamp(message.createDate),
                aside(look::Align::Right));
    // Both small pictures have fixed places, so either can be absent without the other moving.
    if (message.bottleType == moodBottle && message.gamble == 1)
        look::sprite(speech, {176, height - 38}, GetMoodSprite(message.moodType), 48);
    if (message.gamble == 1 && !message.winner.empty())
        look::sprite(speech, {232, height - 38}, GetWonSprite(message.won), 48);
}

engine::TextInput& BaseListItemWrite(engine::Object& row, std::function<void(const engine::TextInput&)> send) {
    look::place(row, 60, 84, {104, 104}, "Avatar").add<Portrait>();
    auto& input = look::textField(look::place(row, 444, 84, {620, 120}), 620, "ui/pencil", "写下你的回复…");
    // Set before the button is made, because the button takes over this same callback. The input
    // is passed on as it stands, even when empty, so send has to judge the text.
    input.onDone = [&input, send] { send(input); };
    look::button(row, {baseRowWidth - 106, 79}, 200, {.kind = look::Kind::Go, .text = "发送"}, input.onDone);
    return input;
}

}  // namespace Tovani

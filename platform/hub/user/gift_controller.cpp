/*
 * Runs a gift popup from closed chest to shown reward. awake has to come first, since it builds
 * the labels and the chest that the later steps use. OnOpen writes the voucher's sums into the
 * still hidden labels and, for an action of 1 or more, starts open(), whose timers shake the chest
 * and then call OpenBox. isOpeningBox is the latch they share: once it is set, neither OnOpen nor
 * open() does anything more. The close icon, the button and the back key all leave through
 * OnEnter.
 */
#include "platform/hub/user/gift_controller.h"

#include "engine/sound/sound.h"
#include "engine/ui/image.h"
#include "platform/front/popup.h"
#include "platform/look/beams.h"
#include "platform/look/bursts.h"
#include "platform/look/grouped.h"
#include "platform/look/hud.h"

namespace Tovani {

using engine::Object;

const look::Palette& GiftController::giftPalette() { return look::palette(Game::Palette::cherry); }

engine::Label& GiftController::addLine(Object& parent, float y, float width, look::TextStyle style, std::string text) {
    return parent.child("Line").sized(width, style.size * 1.2f).at(0, y).add<engine::Label>(std::move(text), style);
}

GiftController* GiftController::Get() { return popup<GiftController>(Layer::reward, "Gift"); }

GiftController::Wording GiftController::wording() const {
    return {"恭喜您获得{0}元现金红包", "您已经获得{0}元现金红包", "和{0} DOT糖果"};
}

void GiftController::awake() {
    Object& screen = object();
    screen.child("Light").add<look::Beams>(1000.0f);
    box = screen.child("Box").stretched();
    look::pop(box->child("Chest").sized(514, 480).at(0, -100).with<engine::Image>(engine::Picture("chest-closed")));
    money = addLine(*box, 560, 984, look::round(look::bigButtonSize, look::white));
    token = addLine(*box, 460, 984, look::body(look::bodySize, look::sunLight));
    // Lines and button stay hidden until OpenBox, so that OnOpen can fill in the texts beforehand
    // without giving the sum away.
    for (auto& line : {money, token}) line->object().setActive(false);
    go = look::button(screen, {540, screen.size().y / 2 + 640}, 720,
                      {.kind = look::Kind::Go, .size = look::Size::Large, .text = "收下", .icon = "ui/check"},
                      [this] { OnEnter(); });
    go->object().setActive(false);
    look::iconButton(screen, {976, look::Hud::topInset() + 80}, "ui/close", [this] { OnEnter(); });
}

void GiftController::draw(engine::Painter& p) { p.rect(object().rect().grown(4), giftPalette().deep.alpha(0.93f)); }

bool GiftController::onBack() {
    OnEnter();
    return true;
}

void GiftController::OnEnter() {
    // The listener is told first, while the popup and its members still exist.
    if (onLeft) onLeft();
    object().destroy();
}

void GiftController::OnOpen(CashVoucherInfo voucher) {
    if (isOpeningBox) return;
    // A sum of 0 or -5 becomes 1 before it goes into the text.
    if (voucher.baseMoney <= 0) voucher.baseMoney = 1;
    const Wording words = wording();
    // Without a wording for this case both labels keep what they have, the token line too.
    if (const char* line = voucher.action >= 1 ? words.won : words.wonBefore) {
        money->text = engine::fill(line, voucher.baseMoney.toText());
        token->text = voucher.baseDot > 0 ? engine::fill(words.points, voucher.baseDot.toText()) : "";
    }
    if (voucher.action >= 1) return open();
    isOpeningBox = true;
    box->find("Chest")->setActive(false);
}

void GiftController::open() {
    // Sets the latch and reads its old value in one step, so a second call can't queue more shakes
    // and a second OpenBox.
    if (std::exchange(isOpeningBox, true)) return;
    for (float moment : {0.35f, 0.65f})
        after(moment, [this] {
            box->find("Chest")->shake(14, 0.25f, 5);
            engine::sounds().play("hit", {.volume = 0.5f});
        });
    after(1, [this] { OpenBox(); });
}

void GiftController::OpenBox() {
    Object& chest = *box->find("Chest");
    chest.find<engine::Image>()->picture = engine::Picture("chest");
    look::squash(chest);
    engine::sounds().play("unlock");
    box->child("Sparks").add<look::Bursts>(giftPalette()).spark({0, 40}, 160);
    for (Object* shown : {&money->object(), &token->object(), &go->object()}) {
        shown->setActive(true);
        look::pop(*shown);
    }
}

}  // namespace Tovani

/*
 * Sells and applies the three props and offers the revive. A button opens a panel and pauses the
 * board; after the purchase the shuffle acts at once, while hammer and colour change go into the
 * hand and wait for taps that Main passes on. The prop in hand and the counts of purchases are in
 * the settings, so a continued run can take a prop up again. Each use ends by giving the board
 * back, through resume() or through the pop itself.
 */
#include "games/eliminate/zaz/pop_props.h"

#include "engine/core/concat.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/gameframework/record/wallet.h"
#include "platform/gameframework/revive.h"

namespace Tovani::Game::Eliminate::ZAZ {

using namespace engine;

struct PopProps::Prop {
    PopPropsType type;
    const char *icon, *logo, *propName, *messages, *usedUp;
};

const PopProps::Prop PopProps::all[3]{
    {PopPropsType::changeColor, "ui/magic", "magic-wand", "变色工具",
     "将所选宝石变换为指定的颜色，一局游戏内最多使用3次。", "本次变色道具已全部用完！"},
    {PopPropsType::resetBlock, "ui/shuffle", "shuffle-tracks-button", "重新排列",
     "重新排列当前剩余宝石，一局游戏内最多使用3次。", "本次变换道具已全部用完！"},
    {PopPropsType::hammer, "ui/hammer", "hammer", "锤子", "消除某个宝石并得分，一局游戏内最多使用3次。",
     "本次锤子道具已全部用完！"},
};

namespace {

// The prices are in lucky gems, and mostUses holds for each prop on its own.
constexpr int price = 2, revivePrice = 5, mostUses = 3;
constexpr float buttonRow = -626;

Gems tradeOf(Shell& shell, int amount) {
    Gems trade(std::string(shell.spec.dappid), amount, GemExchangeType::buyProps);
    trade.level = shell.user().level;
    return trade;
}

// The count is raised before the save, so that the save comes after the new value.
void countPurchase(Shell& shell, PopPropsType type) {
    setTimesBought(type, timesBought(type) + 1);
    shell.save();
}

}  // namespace

void PopProps::awake() {
    for (int i = 0; i < 3; ++i) {
        // The buttons stand at x = -220, 0 and 220.
        Object& place = object().child("Prop").sized(128, 128).at(220.0f * (i - 1), buttonRow);
        buttons[i] = place.add<look::IconButton>(all[i].icon, "", look::white);
        buttons[i]->onTapped = [this, i] { BindData(all[i]); };
    }
    advice = object().child("Advice").at(0, buttonRow - 70).add<Label>("", look::round(52, look::white));
    buildPicker();
    hammer = object().child("Hammer");
    hammer->add<look::Drawing>([](Painter& p, Rect) { p.picture("hammer", Vec2{30, 10}, 150); });
    hammer->setActive(false);
}

void PopProps::buildPicker() {
    rtChange = object().child("Picker").sized(592, 136);
    rtChange->add<look::Drawing>([](Painter& p, Rect box) {
        look::floatShadow(p, box, 44);
        look::lipBox(p, box, 44, look::paper, look::paper, look::sand, 10);
    });
    for (int i = 0; i < colorTypes; ++i) {
        // Colour 2 is in the middle and colour 0 at 112 * -2 = -224.
        Object& place = rtChange->child("Colour").sized(112, 136).at(112.0f * (i - 2), 0);
        auto& button = place.add<engine::Button>();
        button.onTapped = [this, i] { onChange(i); };
        place.add<look::Drawing>(
            [&button, i](Painter& p, Rect) { p.picture(pictureOf(i), Vec2{0, -8 * button.depth()}, 96); });
    }
    rtChange->setActive(false);
}

// A prop in hand takes the place of the buttons.
void PopProps::update() {
    // The text also serves as the state: it is empty exactly when neither tool is out, and only
    // then are the buttons shown below.
    advice->text = hammer->activeSelf()      ? "点一颗宝石，再点一次敲碎"
                   : !rtChange->activeSelf() ? ""
                   : prevBlock               ? "选一个新颜色"
                                             : "点一颗宝石，给它换颜色";
    for (int i = 0; i < 3; ++i) {
        // Shows what is left, so one purchase gives ×2.
        buttons[i]->caption = concat(std::array{"变色", "重排", "敲碎"}[i], " ×", mostUses - timesBought(all[i].type));
        buttons[i]->object().setActive(advice->text.empty());
    }
}

void PopProps::BindData(const Prop& prop) {
    // A prop can't be opened while gems pop or while another one is in use.
    if (!main.shell.playing() || main.gameState != GameState::running) return;
    if (timesBought(prop.type) >= mostUses) return toast(prop.usedUp);
    // Checked before the panel opens, so nobody pays for a shuffle of one or two gems.
    if (prop.type == PopPropsType::resetBlock && main.board.gems().size() < 3) return toast("宝石太少，不用重排了");
    main.CancelAllOtherSelectedBlocks();
    // Stops taps on the gems while the panel is open; onClickClose or onPropsUse ends this state.
    main.gameState = GameState::pause;
    const auto onClickClose = [this] {
        closePanel();
        main.resume();
    };
    auto& p = look::Panel::onto(main.shell.canvas(), main.shell.palette);
    // Remembered so that the purchase can use the panel and closePanel can close it.
    panelProps = p;
    p.medal(prop.logo).title(prop.propName).text(prop.messages).text(fill("价格 {0} 个幸运宝石", price));
    p.text(fill("当前有{0}颗幸运宝石！", BaseUser::GetLuckyGems().toText()), look::body(look::noteSize, look::ink2));
    p.go("gem-stone", "购买", [this, type = prop.type] { onClickUse(type); });
    p.button({.text = "关闭", .icon = "ui/close"}, onClickClose).onBackKey(onClickClose).open();
}

void PopProps::closePanel() {
    if (panelProps) panelProps->close();
    // Cleared so that a second close does nothing and onClickUse returns once the panel is gone.
    panelProps = nullptr;
}

void PopProps::onClickUse(PopPropsType type) {
    if (!panelProps) return;
    if (BaseUser::GetLuckyGems() < Decimal(price)) return toast(" 幸运宝石不足 ：( ");
    // The prop is handed over only in this callback, not when the button is tapped.
    buyOn(*panelProps, tradeOf(main.shell, price), [this, type] { onPropsUse(type); });
}

void PopProps::onPropsUse(PopPropsType type) {
    closePanel();
    if (type == PopPropsType::resetBlock) {
        main.gameState = GameState::propsReset;
        main.onResetBlock();
        sounds().play("deal");
        // The wait is as long as a glide, so the board opens when the gems have arrived.
        after(0.2f, [this] { main.resume(); });
    } else {
        takeUp(type);
    }
    countPurchase(main.shell, type);
    // Saves last, so that the record holds the new count, the prop in hand and, after a shuffle,
    // the new order.
    main.keep();
}

// Also called by continueRun for a prop paid for earlier, which is why the purchase is not counted
// here.
void PopProps::takeUp(PopPropsType type) {
    setPropInHand(type);
    const bool changes = type == PopPropsType::changeColor;
    main.gameState = changes ? GameState::propsChange : GameState::propshHammer;
    Object& tool = changes ? *rtChange : *hammer;
    tool.setActive(true);
    look::pop(tool.at(0, boardSide / 2 - 20));
}

void PopProps::OnPropsHammerClick(std::optional<Index> cell, Vec2 at) {
    hammer->stopTweens();
    // The hammer moves even when no gem was hit.
    hammer->scaled(1).moveTo(at + Vec2{BLOCK_SIZE / 2, 0}, 1, ease::outExpo);
    if (!cell) return;
    // The first tap marks a gem and the second on the same gem breaks it; a tap on another moves
    // the mark.
    if (!main.blocks[*cell]->selected) return main.SelectThisBlock(*cell);
    setPropInHand(PopPropsType::nothing);
    sounds().play("break");
    hammer->stopTweens();
    hammer->setActive(false);
    // Passing true pops this gem alone. The state is then idle until the pop has run its course.
    main.PopThisBlock(*cell, true);
}

void PopProps::OnPropsChangeClick(Index cell, Vec2 at) {
    // The picker opens at a lower y than the gem, so touches in a band there belong to it and not
    // to the gems behind. After a tap at (0, 100) this is y from -60 to 100 and x within 256 of
    // the middle.
    const bool onPicker = prevBlock && at.y < pos.y && at.y > pos.y - 160 && std::abs(at.x - pos.x) < 256;
    // The picker is already hidden in the second between choosing a colour and resume(), while the
    // state still sends taps here.
    if (onPicker || !rtChange->activeSelf()) return;
    if (main.blocks[cell]->selected) return main.CancelAllOtherSelectedBlocks();
    main.SelectThisBlock(cell);
    prevBlock = cell;
    // The place of the tap, from which the next call works out the band.
    pos = at;
    rtChange->stopTweens();
    // The clamp limits how far the picker follows a gem near the side.
    rtChange->scaled(1).moveTo({std::clamp(at.x, -228.0f, 228.0f), placeOf(cell).y - 124}, 1, ease::outExpo);
}

void PopProps::onChange(int index) {
    if (!prevBlock || !main.shell.playing()) return;
    // Takes the cell out of prevBlock, so another tap on a colour finds none and returns above.
    main.recolor(*std::exchange(prevBlock, {}), index);
    setPropInHand(PopPropsType::nothing);
    sounds().play("nine");
    rtChange->stopTweens();
    rtChange->setActive(false);
    // Leaves the new colour on view for a second before the board can be played or found to have
    // no group.
    after(1, [this] { main.resume(); });
}

look::Panel::Choice PopProps::revive() {
    const auto revived = [this] {
        // Goes back to the score at the start of this level. NewGame then deals fresh gems, with
        // level and goal unchanged.
        main.shell.user().score = main.shell.user().number("prevScore");
        countPurchase(main.shell, PopPropsType::revive);
        main.NewGame();
    };
    return reviveButton(
        main.shell,
        {.trade = tradeOf(main.shell, revivePrice), .used = timesBought(PopPropsType::revive), .revived = revived});
}

}  // namespace Tovani::Game::Eliminate::ZAZ

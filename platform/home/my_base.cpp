
/*
 * Shows the wallet, the treasures, the bottles or one bottle's messages in a single recycling
 * list. choose picks the source; what has to be asked for goes through beginLoading and
 * endLoading, and fill then stores the entries in mList, from which the list has buildRow make its
 * rows. Opening a bottle remembers its relation, and SendEx answers to that one and loads the
 * messages again. Callbacks that may outlive the base hold a Ref and test it first.
 */
#include "platform/home/my_base.h"

#include "platform/account/base_user.h"
#include "platform/front/behind_veil.h"
#include "platform/home/sea.h"
#include "platform/home/sea_palette.h"
#include "platform/home/ui_controller.h"
#include "platform/home/writing_box.h"
#include "platform/kit/radio_group.h"
#include "platform/look/hud.h"

namespace Tovani {

namespace {

// In the order of Tab: choose takes the title by the tab's number, and awake finds the tab's
// button by the same number.
constexpr const char* baseTabs[] = {"我的主页", "我的财富", "我的瓶子"};

}  // namespace

// Looks for a base below the home first, so later calls get the same one with its draft and last
// opened bottle.
MyBaseManager* MyBaseManager::Get() {
    UIController* home = UIController::Instance();
    if (!home) return nullptr;
    auto* base = home->object().findBelow<MyBaseManager>();
    return base ? base : &home->object().child("PanelBase").stretched().add<MyBaseManager>();
}

void MyBaseManager::awake() {
    engine::Object& screen = object().with<engine::Blocker>();
    const float top = look::Hud::topInset(), shore = top + 460, height = screen.size().y - shore;
    // With top at 60, shore is 520: the sea's middle lies at 440 and it reaches from 0 to 880, and
    // the sheet covers it from 520 down.
    look::place(screen, 540, shore - 80, {1080, 2 * (shore - 80)}, "Sea").add<Sea>();
    subTitle = &look::label(screen, {540, top + 64}, {}, look::round(look::panelTitleSize, seaPalette().deep));
    look::iconButton(screen, {976, top + 60}, "ui/close", [this] { OnClose(); });
    backBottle = &look::iconButton(screen, {104, top + 60}, "ui/left", [this] { onClickBottleRelation(); }).object();

    engine::Object& sheet = look::place(screen, 540, shore + height / 2, {1080, height}, "Sheet");
    sheet.add<look::Drawing>(
        [](engine::Painter& p, engine::Rect box) { p.roundBox(box, {72, 72, 0, 0}, look::paper); });
    tabs = &look::place(sheet, 540, 94, {984, 92}, "Tabs")
                .add<Game::RadioGroup>(seaPalette(), std::vector<std::string>(baseTabs, std::end(baseTabs)));
    // Also the chosen one answers: it loads its list again.
    for (int tab : {wallet, treasure, bottles})
        tabs->object().childAt(tab)->find<look::Button>()->onTapped = [this, tab] { choose(tab); };
    // There is one such handler for the whole program, so it may be called after this base has
    // gone; hence the Ref. It reloads only while the treasures are in view.
    BaseProps::onChanged = [self = engine::Ref(*this)] {
        if (self && self->object().activeSelf() && self->tabs->currentTab() == treasure) self->choose(treasure);
    };
    // The tabs take 184 at the top of the sheet; the inset and a margin of 24 stay free at the
    // bottom.
    const float room = height - 184 - engine::stage().bottomInset - 24;
    listView = &look::place(sheet, 540, 184 + room / 2, {984, room}, "List").add<engine::RecyclingList>();
    listView->rows(0, lowestBaseRow, 20, {}, [this](engine::Object& row, int index) {
        // Row objects are used again for other entries, so what the last entry put there has to go
        // first.
        for (engine::Object* old : row.children()) old->destroy();
        buildRow(row.child("Item").stretched(), mList[static_cast<std::size_t>(index)]);
    });
}

void MyBaseManager::Show() {
    object().setActive(true);
    // The list's parent is the sheet, so its parts fade in while the sheet itself is there at
    // once.
    for (engine::Object* part : listView->object().parent()->children()) part->setAlpha(0), part->fadeTo(1, 0.2f);
    choose(wallet);
}

void MyBaseManager::OnClose() {
    object().setActive(false);
    UIController::Instance()->SetEnvironment(true);
}

bool MyBaseManager::onBack() {
    // The button is active only while messages are open, so it also tells whether back leads to
    // the bottles or out of the base.
    if (backBottle->activeSelf()) onClickBottleRelation();
    else OnClose();
    return true;
}

void MyBaseManager::choose(int tab) {
    tabs->setCurrentTab(tab);
    subTitle->text = baseTabs[tab];
    backBottle->setActive(false);
    if (tab == bottles) return onClickBottleRelation();
    if (tab == wallet) return fill({WalletEntry()}, "");
    // A useful answer isn't filled in here: the onChanged handler from awake chooses this tab
    // again, and by then the props are known and go on to fill.
    if (!BaseProps::IsKnown()) {
        beginLoading();
        return BasePropsControl::GetBaseProps([self = engine::Ref(*this)](const BaseProps* answer) {
            if (self) self->endLoading(answer, [self] { self->choose(treasure); });  // what came is shown already
        });
    }
    const auto props = BaseProps::GetBasePropsList();
    fill({props.begin(), props.end()}, "仓库还空着，去海里捞点宝贝吧");
}

void MyBaseManager::onClickBottleRelation() {
    backBottle->setActive(false);
    beginLoading();
    DriftBottleRelationControl::GetDriftBottleRelations(
        [self = engine::Ref(*this)](const DriftBottleRelationControl* answer) {
            // The retry uses self untested because its button lies inside the base.
            if (!self || !self->endLoading(answer, [self] { self->onClickBottleRelation(); })) return;
            self->fill({answer->bottleRelations.begin(), answer->bottleRelations.end()}, "还没有瓶子，扔一个试试吧");
        });
}

void MyBaseManager::onClickBottleMessages() {
    // Tested before anything changes, so a bottle without its hashes leaves the present list
    // standing.
    if (bottleRelation.bottleHash.empty() || bottleRelation.relationHash.empty()) return toast("数据错误！");
    backBottle->setActive(true);
    beginLoading();
    DriftBottleMessageControl::GetDriftBottleMessages(
        bottleRelation.relationHash, [self = engine::Ref(*this)](const DriftBottleMessageControl* answer) {
            if (!self || !self->endLoading(answer, [self] { self->onClickBottleMessages(); })) return;
            std::vector<BaseListData> entries;
            DriftBottleMessage writeBox;
            writeBox.self = DriftBottleMessage::writeBox;
            // The writing box is the first row, but only above existing messages; with none the
            // list stays empty and fill shows its sentence.
            if (!answer->list.empty()) entries.emplace_back(writeBox);
            for (DriftBottleMessage message : answer->list) {
                // Whose message it is gets decided here by the mobile number, whatever self said
                // in the answer. The loop works on copies because the answer is const.
                const bool own = std::string_view(message.mobile) == BaseUser::GetMobile();
                message.self = own ? DriftBottleMessage::own : DriftBottleMessage::other;
                if (own) message.avatar = BaseUser::GetAvatar();
                else if (!message.avatar.empty() && !answer->avatar.empty()) message.avatar = answer->avatar;
                entries.emplace_back(std::move(message));
            }
            self->fill(std::move(entries), "这个瓶子是空的");
        });
}

void MyBaseManager::SendEx(const engine::TextInput& input) {
    const auto text = replyIn(input);
    if (!text) return;
    DriftBottleControl control;
    control.action = DriftBottleControl::continued;
    DriftBottleMessage& reply = control.bottleMessages.emplace_back();
    // write names the sender and makes the message hash; the relation hash then joins the reply to
    // the open conversation.
    reply.write(*text);
    reply.relationHash = bottleRelation.relationHash;
    reply.dappId = "0";
    Loading::Show();
    DriftBottleControl::SendDriftBottleMessages(control, [self = engine::Ref(*this)](const DriftBottleControl* answer) {
        // cameThrough comes first, so the answer is dealt with even if the base has gone. The
        // draft is cleared only on success and before the reload, since buildRow puts it into the
        // new writing box.
        if (!cameThrough(answer) || !self) return;
        self->draft.clear();
        self->onClickBottleMessages();
    });
}

void MyBaseManager::fill(std::vector<BaseListData> entries, const char* whenEmpty) {
    if (notice) notice->destroy();
    // The entries must be in place before setHeights, because rows are built from mList by their
    // index. There is one height for each entry.
    mList = std::move(entries);
    std::vector<float> heights;
    for (const BaseListData& entry : mList) heights.push_back(heightOfRow(entry));
    listView->scrollTo({}, false);
    listView->setHeights(heights);
    if (mList.empty()) say(ContractResManager::Status::success, whenEmpty);
}

void MyBaseManager::buildRow(engine::Object& row, const BaseListData& entry) {
    if (const auto* props = std::get_if<BasePropsData>(&entry)) return BaseItem(row, *props);
    if (const auto* relation = std::get_if<DriftBottleRelation>(&entry))
        return BaseListBottleRelationItem(row, *relation, [this, opened = *relation] {
            // The draft belongs to one conversation. Opening the same bottle again keeps it,
            // another one drops it, so the comparison must come before the assignment.
            if (opened.relationHash.compare(bottleRelation.relationHash) != 0) draft.clear();
            bottleRelation = opened;
            onClickBottleMessages();
        });
    const auto* message = std::get_if<DriftBottleMessage>(&entry);
    // What is none of the three kinds above is the wallet entry.
    if (!message) return itemWallet(row);
    if (message->self != DriftBottleMessage::writeBox) return BaseListMessageItem(row, *message);
    auto& input = BaseListItemWrite(row, [this](const engine::TextInput& written) { SendEx(written); });
    // The draft is put in before the handler is set, so restoring it doesn't count as typing.
    input.setText(draft);
    input.onChanged = [this, &input] { draft = input.text(); };
}

void MyBaseManager::beginLoading() {
    // fill puts up a notice for the empty list, which say replaces at once.
    fill({}, "");
    say(ContractResManager::Status::progress, "正在漂过来…");
    Loading::Show();
}

bool MyBaseManager::endLoading(const ModelBase* answer, std::function<void()> again) {
    if (cameThrough(answer)) return true;
    say(ContractResManager::Status::failed, "网络开小差了");
    // The button goes onto the notice that say has just made, so the order matters.
    look::button(*notice, {400, 480}, 400, {.kind = look::Kind::Go, .text = "再试一次", .icon = "ui/refresh"},
                 std::move(again));
    return false;
}

void MyBaseManager::say(ContractResManager::Status status, const char* sentence) {
    if (notice) notice->destroy();
    notice = listView->object().parent()->child("Notice").sized(800, 560);
    look::sprite(*notice, {400, 140}, ContractResManager::GetContractSpriteByStatus(status), 260);
    look::label(*notice, {400, 340}, sentence, look::body(look::bodySize, look::ink2), 800);
}

}  // namespace Tovani

/*
 * Builds a sheet that slides over a darkened scene and shows a list of rows. The static open makes
 * the veil and the sheet, awake lays out the head and the list, and rows supplies the content,
 * either directly or through load. Loading runs from beginLoading to endLoading, which clears the
 * veil and, on failure, puts a notice with a retry button in place of the rows. Closing fades out
 * the whole veil and destroys it with the sheet inside.
 */
#include "platform/front/list_panel.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"
#include "platform/front/open_panel.h"
#include "platform/look/hud.h"
#include "platform/look/live_label.h"

namespace Tovani {

ListPanel* ListPanel::open(Options options) {
    engine::Object* screen = dialogScreen(options.title);
    if (!screen) return nullptr;
    engine::Object& veil = screen->child("Veil").stretched();
    veil.add<look::Card>(0.0f, look::palette(options.palette).deep.alpha(0.66f));
    veil.setAlpha(0);
    veil.fadeTo(1, 0.2f).realTime();

    const float height = engine::stage().screen().y - look::Hud::topInset() - 200;
    // Starts 120 away from its resting place and slides there while the veil fades in; OnClose
    // moves it back by as much.
    engine::Object& sheet = veil.child("Sheet").sized(1080, height).anchored({0.5f, 0}).pivoted({0.5f, 0}).at(0, -120);
    sheet.add<engine::Blocker>();
    sheet.moveTo({}, 0.32f, engine::ease::outCubic).realTime();
    veil.add<engine::Blocker>();
    return &sheet.add<ListPanel>(std::move(options));
}

void ListPanel::awake() {
    // The strip lies between head and list. With a strip of 120 the head is 308 high, the strip's
    // centre is at 248 and it spans 188 to 308, where the list begins. With 0 the list moves up to
    // 188.
    const float head = 188 + options.strip;
    engine::Object& sheet = object();
    look::sprite(sheet, {136, 48}, options.picture, 190);
    engine::Object& title = look::place(sheet, 416, 96, {328, 112}, "Title");
    title.add<engine::Label>(options.title, look::round(look::bigButtonSize, look::ink, look::Align::Left));
    title.add<engine::Button>().onTapped = [this] { listView->reveal(0); };
    if (options.gems) {
        engine::Object& purse = look::place(sheet, 740, 96, {312, 88}, "Gems").with<look::Card>(44.0f);
        look::sprite(purse, {48, 44}, "gem-stone", 48);
        auto style = look::round(look::noteSize);
        style.lines = 1;
        look::place(purse, 188, 44, {224, 60})
            .add<look::LiveLabel>([] { return BaseUser::GetLuckyGems().toFixed(2); }, style);
    }
    look::iconButton(sheet, {976, 92}, "ui/close", [this] { OnClose(); });
    look::place(sheet, 540, head - options.strip / 2, {rowWidth, options.strip}, "Strip");
    const float height = sheet.size().y - head - engine::stage().bottomInset - 24;
    listView = &look::place(sheet, 540, head + height / 2, {rowWidth, height}, "List").add<engine::RecyclingList>();
}

void ListPanel::rows(int count, Bind bind) {
    listView->rows(count, options.rowHeight, 20, {}, [bind = std::move(bind)](engine::Object& row, int index) {
        // The list reuses its row objects for other indices, so what the earlier index left must
        // go before the new content is built.
        for (engine::Object* old : row.children()) old->destroy();
        bind(row.child("ItemView").stretched().with<look::Card>(44.0f), index);
    });
    listView->scrollTo({}, false);
    // A notice from an earlier empty or failed load would otherwise stay over the new rows.
    if (notice) notice->destroy();
    if (count == 0) say("sleeping-face", options.empty);
}

void ListPanel::rank(engine::Object& row, engine::Vec2 at, int index) {
    constexpr const char* medals[] = {"1st-place-medal", "2nd-place-medal", "3rd-place-medal"};
    if (index < 3) look::sprite(row, at, medals[index], 104);
    else
        look::label(row, at, engine::concat(index + 1),
                    look::round(index < 999 ? look::rowTitleSize : look::noteSize, look::ink2));
}

void ListPanel::beginLoading(std::function<void()> again) {
    // Kept so that endLoading can hand the same fetch to the retry button.
    retry = std::move(again);
    if (notice) notice->destroy();
    Loading::Show();
}

bool ListPanel::endLoading(bool answered) {
    Loading::Hide();
    if (answered) return true;
    toast("获取数据失败...");
    refresh(0);
    // Has to come before the button below, which is placed on the notice that say creates.
    say("snail", "网络开小差了");
    look::button(*notice, {400, 480}, 400, {.kind = look::Kind::Go, .text = "再试一次", .icon = "ui/refresh"}, retry);
    return false;
}

void ListPanel::say(const char* friendIcon, std::string sentence) {
    notice = object().child("Notice").sized(800, 560).at(0, 40);
    look::sprite(*notice, {400, 140}, friendIcon, 260);
    look::label(*notice, {400, 340}, std::move(sentence), look::body(look::bodySize, look::ink2), 800);
}

void ListPanel::draw(engine::Painter& p) { p.roundBox(object().rect(), {72, 72, 0, 0}, look::paper); }

void ListPanel::OnClose() {
    // A second tap on close, or one after the back key, must not start the closing animation and
    // the destruction again.
    if (std::exchange(closing, true)) return;
    engine::Object& veil = *object().parent();
    // Stops taps on the sheet during the 0.16 seconds it takes to fade.
    veil.add<engine::Group>().touchable = false;
    object().moveBy({0, -120, 0}, 0.16f, engine::ease::inCubic).realTime();
    // The sheet is a child of the veil, so this destroys the panel too; nothing may use it
    // afterwards.
    veil.fadeTo(0, 0.16f).realTime().then([&veil] { veil.destroy(); });
}

bool ListPanel::onBack() {
    // While the sheet is on its way out the back key isn't taken here.
    if (closing) return false;
    OnClose();
    return true;
}

}  // namespace Tovani

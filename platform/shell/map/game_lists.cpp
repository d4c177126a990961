/*
 * Fills the sheets that list islands and games: the lobby, one island's games, and all islands
 * with a search. MapIslandController::OnClickItem() turns an island into a notice, the shop, a
 * scene, or, failing those, its list of games, where a locked island also gets an unlock button
 * leading to the lock and free-play panels. Opening a sheet can yield null, so each caller tests
 * the panel before filling it. Row closures hold copies of their data, because they run after the
 * functions that built them have returned.
 */
#include "platform/shell/map/game_lists.h"

#include "engine/core/concat.h"
#include "engine/data/trimmed.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/open_panel.h"
#include "platform/account/scene_loading.h"
#include "platform/home/ui_controller.h"
#include "platform/look/fruit.h"
#include "platform/look/list_data_source.h"
#include "platform/look/text_field.h"
#include "platform/shell/map/island_picture.h"
#include "platform/shop/button_shop.h"

namespace Tovani::Game {

using engine::Object;
using Lobby::LobbyData, Lobby::MapIslandData;

namespace {

constexpr float listRowHeight = 180;
constexpr int allIslandsPrice = 80;

// The size also picks the face: above noteSize the round one, otherwise the body face. Text is
// kept to one line within width.
void rowLine(Object& row, engine::Vec2 at, std::string text, float size, engine::Color colour, float width = 540) {
    auto style = size > look::noteSize ? look::round(size, colour, look::Align::Left)
                                       : look::body(size, colour, look::Align::Left);
    style.lines = 1;
    look::label(row, at, std::move(text), style, width);
}

struct RowButton : engine::Button {
    void update() override {
        engine::Button::update();
        // The row must already hold a Card, as the result of find() is used without a test.
        object().find<look::Card>()->color = engine::mix(look::white, look::line, depth());
    }
};

void onRowTapped(Object& row, std::function<void()> action) {
    row.add<RowButton>().onTapped = [action = std::move(action)] {
        engine::sounds().play("tap");
        action();
    };
}

/// The game's fruit, and the ways into it.
void addGame(Object& row, const LobbyData& data) {
    const float middle = row.size().y / 2;
    look::place(row, 96, middle, {144, 144}, "Logo")
        .add<look::Drawing>([fruit = look::Fruit(*data.game)](engine::Painter& p, engine::Rect box) {
            fruit.draw(p, box.centre(), box.h);
        });
    // Shared by the row and its play button, so a tap on either starts the game. The copy of data
    // lets it outlive the caller's list.
    const auto play = [data] { data.OnClickPlay(); };
    onRowTapped(row, play);
    look::button(row, {896, middle - 4}, 120, {.kind = look::Kind::Go, .size = look::Size::Small, .icon = "ui/play"},
                 play);
}

void GameRow(Object& row, const LobbyData& data, int index) {
    addGame(row, data);
    rowLine(row, {196, 56}, engine::concat(index + 1, ". ", data.name), look::rowTitleSize, look::ink, 620);
    // place() takes a centre, so half the width of 240 is added to line the stars up with the name
    // at 196.
    look::place(row, 196 + 120, 126, {240, 48}, "Stars").add<look::StarRow>().count = data.star;
    rowLine(row, {460, 126}, data.play > 0 ? engine::fill("玩过{0}次", data.play) : "还没玩过", look::noteSize,
            look::ink2, 350);
}

void LobbyItem(Object& row, const LobbyData& data, int index) {
    addGame(row, data);
    // The first three rows carry no number; index 3 is the first to show one, "4".
    if (index > 2) look::label(row, {40, 36}, engine::concat(index + 1), look::round(look::noteSize, look::ink2));
    std::vector<std::pair<std::string, engine::Color>> lines;
    // Lines are collected before anything is placed, since their number decides where the name
    // goes. A description that repeats the name, a missing score and a missing play time are left
    // out.
    if (data.description != data.name) lines.emplace_back(data.description, look::ink2);
    if (data.bestScore > 0)
        lines.emplace_back(engine::fill("SCORE:{0}  上局 {1}", data.bestScore.toText(), data.score.toText()),
                           look::berry);
    if (data.playTime > 0)
        lines.emplace_back(TimeHelper::GetDateTimeFrom1970Ticks(data.playTime).format("yyyy-MM-dd HH:mm:ss"),
                           look::ink2);
    // Moves the block up by 25 per line to keep it near the middle. In a row 236 high, three lines
    // give 118 - 75 = 43: the name sits at 41 and the lines at 97, 145 and 193.
    float y = row.size().y / 2 - 25 * static_cast<float>(lines.size());
    rowLine(row, {196, y - 2}, data.name, look::rowTitleSize, look::ink, 500);
    y += 6;
    for (auto& [text, colour] : lines) rowLine(row, {196, y += 48}, text, look::noteSize, colour, 510);
    ButtonShop::addToRow(row, {766, row.size().y / 2 - 4}, std::string(data.game->dappid));
}

void listGames(ListPanel& panel, std::vector<LobbyData> datas, void (*bind)(Object&, const LobbyData&, int)) {
    // The list is captured by value because rows are bound through this function after the
    // caller's vector may be gone. bind decides the kind of row.
    panel.rows(static_cast<int>(datas.size()),
               [datas, bind](Object& row, int index) { bind(row, datas[static_cast<std::size_t>(index)], index); });
}

/// On the veil above a sheet: a finger that reaches for the map closes the sheet.
struct ClosesForTheMap : engine::Behaviour {
    explicit ClosesForTheMap(ListPanel& panel) : panel(panel) {}
    ListPanel& panel;
    void onPress(const engine::Touch&) override { panel.OnClose(); }
};

ListPanel* openOverMap(std::string title, const IslandLook& island, std::string empty) {
    ListPanel* panel = ListPanel::open({.title = std::move(title),
                                        .picture = island.landmark,
                                        .palette = island.palette,
                                        .rowHeight = listRowHeight,
                                        .empty = std::move(empty),
                                        .strip = 136});
    // Sits on the parent of the sheet's object, so that presses around the sheet reach it.
    if (panel) panel->object().parent()->add<ClosesForTheMap>(*panel);
    return panel;
}

/// Who has read this needs the lock no more.
void OnUnlockFree(int island, engine::Ref<Object> lockButton) {
    look::Panel* free = newPanel("Free", Palette::melon);
    if (!free) return;
    // Captures copies, as it runs on a later tap. Both buttons share it: one marks this island as
    // unlocked, the other marks all of them.
    const auto unlock = [=](bool all) {
        if (all) MapIslandData::UnLockedAll();
        else MapIslandData::UnLocked(island);
        // The button belongs to the list underneath, which may have gone by now, so the reference
        // is tested first.
        if (lockButton) lockButton->destroy();
        free->close();
    };
    free->medal("party-popper")
        .title("免费畅玩")
        .text("岛上的游戏都可以直接玩，不花宝石")
        .go("ui/check", "知道了", [=] { unlock(false); })
        .button({.text = "其他岛也不再提示"}, [=] { unlock(true); })
        .open();
}

void showLockPanel(const MapIslandData& island, engine::Ref<Object> lockButton) {
    look::Panel* lock = newPanel("Lock", islandLook(std::string(island.englishName)).palette);
    if (!lock) return;
    lock->medal("locked").title("解锁岛屿");
    // Makes one priced entry. The price is copied into the tap handler, and the look is set to
    // Plain so that the free way below stands out.
    const auto offer = [lock](const char* picture, std::string title, engine::Decimal price) {
        lock->offer(picture, std::move(title), "暂未开放", price.toText(),
                    [price] { GameListManager::OnUnlock(price); })
            .look.kind = look::Kind::Plain;
    };
    offer("key", island.name, island.price);
    offer("desert-island", "全部岛屿", allIslandsPrice);
    // Takes the index out of island now, because the reference need not be valid when the button
    // is tapped. The lock panel closes before the free one opens.
    lock->go("ui/gift", "免费玩", [lock, index = island.index, lockButton] {
        lock->close();
        OnUnlockFree(index, lockButton);
    });
    lock->open();
}

void MapIslandItem(Object& row, const MapIslandData& island, ListPanel& list) {
    const std::string key = island.englishName;
    look::place(row, 116, 108, {200, 140}, "Picture").add<look::Drawing>([key](engine::Painter& p, engine::Rect) {
        // drawIsland() works at its own larger scale around the origin; 0.44 brings it down to the
        // row.
        p.push({}, 0, {0.44f, 0.44f});
        drawIsland(p, islandLook(key));
        p.pop();
    });
    rowLine(row, {248, 62}, island.name, look::rowTitleSize, look::ink, 400);
    rowLine(row, {248, 124}, key, look::noteSize, look::ink2, 400);
    // An island without games gets no count instead of a zero.
    if (const int games = LobbyData::gamesOn(key))
        look::label(row, {884, 90}, engine::concat(games, "个游戏"),
                    look::round(look::bodySize, look::ink2, look::Align::Right));
    look::sprite(row, {928, 90}, "ui/right", 48, look::ink2);
    // The island is copied, while the list is held by reference and has to outlive its rows. It
    // closes first, so the next sheet does not open on top of it.
    onRowTapped(row, [island, &list] {
        list.OnClose();
        MapIslandController::OnClickItem(island);
    });
}

// Initialising this constant is what registers the lobby: the comma expression stores the function
// in the hook and then yields true. Without it UIController would have no lobby to open from here.
const bool lobbyOffered = (UIController::onGameLobby = LobbyControl::Show, true);

}  // namespace

void LobbyControl::Show() {
    ListPanel* panel =
        ListPanel::open({.title = "游戏大厅", .picture = "joystick", .palette = Palette::blueberry, .rowHeight = 236});
    if (panel) listGames(*panel, LobbyData::GetLobbyData(), LobbyItem);
}

// Returns the panel so that the caller can add to its strip, or null if none was opened.
ListPanel* IslandController::Show(std::string_view island) {
    ListPanel* panel = openOverMap(std::string(Lobby::GetMapTitle(island)), islandLook(island), "这座岛上还没有游戏");
    if (!panel) return nullptr;
    const auto datas = LobbyData::GetLobbyIslandData(island);
    rowLine(panel->strip(), {16, 56}, engine::fill("共【{0}】个", datas.size()), look::bodySize, look::ink2);
    listGames(*panel, datas, GameRow);
    return panel;
}

void GameListManager::OnSetGameCount(const MapIslandData& island) {
    ListPanel* panel = IslandController::Show(std::string(island.englishName));
    if (!panel || !island.locked) return;
    // Created without an action, because the action needs the button itself: it passes the button
    // on, to be destroyed once the island is unlocked.
    auto& lock = look::button(panel->strip(), {864, 52}, 240,
                              {.size = look::Size::Small, .text = "解锁", .icon = "ui/unlock"}, {});
    lock.onTapped = [island, &lock] { showLockPanel(island, lock.object()); };
}

void GameListManager::OnUnlock(const engine::Decimal& price) {
    if (price > BaseUser::GetLuckyGems()) toast("当前幸运宝石余额不足！");
}

void MapIslandController::OnClickItem(const MapIslandData& island) {
    const std::string key = island.englishName;
    if (key == "blossom" || key == "shopping") return toast("该岛正在建设中...");
    if (key == "shop") return ButtonShop::OnButtonClick();
    // LoadScene() returning false means that the island has no scene to enter, and its games are
    // listed instead.
    if (!Sences::LoadScene(std::string(island.sence))) GameListManager::OnSetGameCount(island);
}

void MapIslandController::Show() {
    ListPanel* panel = openOverMap("全部岛屿", islandLook({}), "没有找到这个游戏");
    if (!panel) return;
    engine::TextInput& input =
        look::textField(look::place(panel->strip(), 492, 60, {984, 120}), 600, "ui/search", "搜索游戏");
    engine::Label& txtInfo =
        look::label(panel->strip(), {968, 60}, "", look::round(look::bodySize, look::ink2, look::Align::Right));
    // Rebuilds the rows on each change of the text. Input made of blanks counts as empty and
    // brings back all islands; anything else lists matching games through the same lookup that
    // serves a single island.
    input.onChanged = [panel, &input, &txtInfo] {
        if (const std::string wanted(engine::trimmed(input.text())); !wanted.empty()) {
            const auto found = LobbyData::GetLobbyIslandData(wanted);
            txtInfo.text = engine::fill("共【{0}】个", found.size());
            return listGames(*panel, found, GameRow);
        }
        const auto islands = MapIslandData::GetIslands();
        txtInfo.text = engine::fill("共【{0}】个岛屿", islands.size());
        panel->rows(static_cast<int>(islands.size()), [islands, panel](Object& row, int index) {
            MapIslandItem(row, islands[static_cast<std::size_t>(index)], *panel);
        });
    };
    // Called once by hand, as nothing has been typed yet and the sheet would otherwise start
    // without rows or a count.
    input.onChanged();
}

}  // namespace Tovani::Game

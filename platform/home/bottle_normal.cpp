
/*
 * Builds the form for writing a bottle and the three chooser pages for kind, mood and place, and
 * keeps one of these four visible at a time. Picking a kind sets `Data.classify` and decides
 * whether the form comes back at once or a mood or place page comes first. Kind and mood go
 * straight into `Data`; title, message and place wait in the inputs and in `textPos` until
 * `read()` has checked them and returned true.
 */
#include "platform/home/bottle_normal.h"

#include "engine/data/trimmed.h"
#include "engine/ui/fixed_scroll_view.h"
#include "platform/account/notices.h"
#include "platform/home/bottle_pictures.h"
#include "platform/home/sea_palette.h"
#include "platform/home/writing_box.h"
#include "platform/look/text_field.h"
#include "platform/look/tile_button.h"

namespace Tovani {

namespace {

constexpr int longestBottle = 70;
constexpr float formWidth = 788;
constexpr const char* provinces[] = {"北京", "天津", "河北", "山西", "内蒙古", "辽宁", "吉林", "黑龙江", "上海",
                                     "江苏", "浙江", "安徽", "福建", "江西",   "山东", "河南", "湖北",   "湖南",
                                     "广东", "广西", "海南", "重庆", "四川",   "贵州", "云南", "西藏",   "陕西",
                                     "甘肃", "青海", "宁夏", "新疆", "台湾",   "香港", "澳门"};

// Any mood but 1 gets the second caption, 0 included, just as `GetMoodSprite` picks its picture,
// so the two agree.
const char* moodCaption(int mood) { return mood == 1 ? "今个儿真高兴" : "本宝宝不开心"; }

/// A line that shows a choice, and opens its chooser again.
class ChoiceLine : public look::TileButton {
public:
    using Read = std::function<std::pair<const char*, std::string>()>;  ///< picture and text
    explicit ChoiceLine(Read read) : TileButton({}, {}), read(std::move(read)) {
        face = [this](engine::Painter& p, engine::Rect box) {
            auto style = look::round(look::bodySize, look::ink, look::Align::Left);
            style.width = box.w - 220, style.lines = 1;
            p.picture(picture, engine::Vec2{box.x + 68, box.centre().y}, 72);
            p.text(text, {box.x + 124, box.centre().y}, style);
            p.picture("ui/down", engine::Vec2{box.right() - 56, box.centre().y}, 48, look::ink2);
        };
    }
    // Asking again on each update lets the line follow `Data` and `textPos` without being told of
    // a change.
    void update() override {
        TileButton::update();
        std::tie(picture, text) = read();
    }

private:
    Read read;
    engine::Picture picture;
};

// Spreads the columns over the form's width and uses the same gap between rows. Three columns of
// 250 leave (788 - 750) / 2 = 19, so index 4 is centred at x = 269 + 125 = 394. `across` must be
// at least 2, or the gap divides by zero.
engine::Object& cellOf(engine::Object& grid, int index, int across, engine::Vec2 size) {
    const float gap = (formWidth - size.x * static_cast<float>(across)) / static_cast<float>(across - 1);
    return look::place(grid, static_cast<float>(index % across) * (size.x + gap) + size.x / 2,
                       static_cast<float>(index / across) * (size.y + gap) + size.y / 2, size);
}

}  // namespace

void BottleNormal::awake() {
    form = &object().child("Form").stretched();
    // `chooser` is taken by reference because the page pointers are set only later, by the add
    // functions below; a copy would keep the unset value.
    const auto line = [this](float y, ChoiceLine::Read read, engine::Object*& chooser) {
        engine::Object& box = look::place(*form, formWidth / 2, y, {formWidth, 120});
        box.add<ChoiceLine>(std::move(read)).onTapped = [this, &chooser] { showOnly(chooser); };
        return &box;
    };
    line(
        60,
        [this] {
            return std::pair{ContractResManager::GetSpriteNameByIndex(Data.classify),
                             Constant::GetBottleName(Data.classify)};
        },
        bottleMainPanel);
    imageEmoji =
        line(200, [this] { return std::pair{GetMoodSprite(Data.mood), moodCaption(Data.mood)}; }, bottleMoodPanel);
    // Hides the comma that `fillPosition()` leaves when no address was typed: "北京," shows as "北京".
    // With `textPos` empty the search gives npos, and npos + 1 wraps to 0, so the text is empty.
    objPos = line(
        200, [this] { return std::pair{"house", textPos.substr(0, textPos.find_last_not_of(',') + 1)}; },
        bottlePosPanel);
    objTitle = &look::place(*form, formWidth / 2, 200, {formWidth, 120}, "Title");
    inputTitle = &look::textField(*objTitle, formWidth, "ui/question", "你想问什么？");
    inputMessage = &messageBox(form->child("Message").anchored({0.5f, 0}).pivoted({0.5f, 0}),
                               "写点什么，让大海替你送到…", longestBottle);
    addKindChooser();
    addMoodChooser();
    addPosChooser();
    // Comes last, since it switches pages and boxes that all have to exist by now.
    layOut(nullptr);
}

void BottleNormal::addKindChooser() {
    bottleMainPanel = &object().child("Kinds").stretched();
    for (int kind = 0; kind < bottleKinds; ++kind) {
        engine::Object& cell = cellOf(*bottleMainPanel, kind, 3, {250, (object().size().y - 38) / 3});
        auto& tile = look::pictureTile(cell, ContractResManager::GetSpriteNameByIndex(kind),
                                       Constant::GetBottleName(kind), [this, kind] { onClickBottleSelected(kind); });
        // Closed kinds stay tappable; `onClickBottleSelected()` answers them with a notice.
        if (kind < firstClosedBottle) continue;
        tile.color = look::line;
        cell.setAlpha(0.7f);
        look::sprite(cell, {210, 42}, "ui/lock", 44, look::ink2);
    }
}

void BottleNormal::addMoodChooser() {
    bottleMoodPanel = &object().child("Moods").stretched();
    look::label(*bottleMoodPanel, {formWidth / 2, 70}, "今天心情怎么样？", look::round(look::rowTitleSize));
    for (const int mood : {1, 2})
        look::pictureTile(look::place(*bottleMoodPanel, mood == 1 ? 191 : formWidth - 191, 340, {382, 360}),
                          GetMoodSprite(mood), moodCaption(mood), [this, mood] { onClickSelectMood(mood); });
}

void BottleNormal::addPosChooser() {
    bottlePosPanel = &object().child("Places").stretched();
    textAddress = &look::textField(*bottlePosPanel, 564, "ui/location", "城市或地点");
    look::button(*bottlePosPanel, {formWidth - 100, 55}, 200,
                 {.kind = look::Kind::Game, .text = "确定", .palette = &seaPalette()}, [this] { onClickPos(); });
    const float height = object().size().y - 140;
    auto& list = look::place(*bottlePosPanel, formWidth / 2, 140 + height / 2, {formWidth, height})
                     .add<engine::FixedScrollView>();
    constexpr int count = std::size(provinces);
    // Rounds up to whole rows: 34 provinces make 37 / 4 = 9 rows, each 100 high plus the gap of
    // (788 - 740) / 3 = 16.
    list.content().sized(formWidth, (count + 3) / 4 * 116);
    for (int i = 0; i < count; ++i) {
        const auto face = [this, i](engine::Painter& p, engine::Rect box) {
            if (i == province) p.roundBox(box, 32, seaPalette().main);
            p.text(provinces[i], box.centre(), look::round(look::bodySize, i == province ? look::white : look::ink));
        };
        auto& tile = cellOf(list.content(), i, 4, {185, 100}).add<look::TileButton>(provinces[i], face);
        tile.corner = 32;
        tile.onTapped = [this, i] { province = i; };
    }
}

void BottleNormal::showOnly(engine::Object* page) {
    for (engine::Object* each : {form, bottleMainPanel, bottleMoodPanel, bottlePosPanel}) each->setActive(each == page);
}

void BottleNormal::layOut(engine::Object* above) {
    showOnly(form);
    for (engine::Object* each : {objTitle, imageEmoji, objPos}) each->setActive(each == above);
    // The kind line ends at 120 and the box under it at 260, so 140 or 280 keeps 20 free above the
    // message.
    inputMessage->object().sized(formWidth, object().size().y - (above ? 280 : 140));
}

// On the form it returns false and changes nothing. From a chooser it goes back to the form; for a
// mood or aimed bottle it acts as if the current choice had been confirmed, so that the matching
// box stands above the message.
bool BottleNormal::onBack() {
    if (form->activeSelf()) return false;
    if (Data.classify == moodBottle) onClickSelectMood(Data.mood);
    else if (Data.classify == aimedBottle) onClickPos();
    else showOnly(form);
    return true;
}

void BottleNormal::onClickBottleSelected(int kind) {
    if (kind >= firstClosedBottle) return toast("暂未开放，敬请期待...");
    Data.classify = kind;
    if (kind == moodBottle) return showOnly(bottleMoodPanel);
    if (kind == aimedBottle) return showOnly(bottlePosPanel);
    if (kind == truthBottle) fillPosition();
    layOut(kind == questionBottle ? objTitle : nullptr);
}

void BottleNormal::onClickSelectMood(int mood) {
    Data.mood = mood;
    layOut(imageEmoji);
}

void BottleNormal::onClickPos() {
    fillPosition();
    layOut(objPos);
}

void BottleNormal::fillPosition() {
    std::string address = textAddress->text();
    // `read()` splits at the first comma, so commas in the address become spaces, the full-width
    // one too: 北京 with "朝阳,望京" gives "北京,朝阳 望京".
    for (const std::string_view comma : {",", "，"})
        for (std::size_t at; (at = address.find(comma)) != address.npos;) address.replace(at, comma.size(), " ");
    textPos = engine::concat(provinces[province], ",", address);
}

bool BottleNormal::read() {
    const std::string message = engine::trimmed(inputMessage->text()), title = engine::trimmed(inputTitle->text());
    // Both checks come before the first write, so on failure `Data` keeps its old title, message
    // and place.
    if (lengthOf(message) < 5) return toast("请输入信息，不少于5个字！"), false;
    if (std::max(lengthOf(message), lengthOf(title)) > longestBottle) return toast("字数不能大于70！"), false;
    Data.title = title;
    Data.messages = message;
    const std::string position = engine::trimmed(textPos);
    const std::size_t comma = position.find(',');
    Data.toProvince = position.substr(0, comma);
    // An empty `textPos` has no comma and leaves both parts empty.
    Data.toAddress = comma == position.npos ? "" : position.substr(comma + 1);
    return true;
}

// `province` isn't reset, so the place page still marks the last one chosen.
void BottleNormal::clean() {
    for (engine::TextInput* input : {inputTitle, inputMessage, textAddress}) input->setText("");
    textPos.clear();
    Data = {};
    layOut(nullptr);
}

}  // namespace Tovani

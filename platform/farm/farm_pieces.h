#pragma once

#include "engine/data/decimal.h"
#include "engine/scene/stage.h"
#include "platform/account/loading.h"
#include "platform/account/request.h"
#include "platform/look/pieces.h"

/// What the farm's screens are made of.
namespace Tovani {

/// A thick white button with a picture and a word.
class FarmTile : public engine::Button, public engine::ShowsText {
public:
    static FarmTile& onto(engine::Object& screen, engine::Vec2 centreFromTopLeft, const char* picture,
                          std::string caption, std::function<void()> tapped);
    engine::Picture picture;
    std::string caption;
    std::function<std::string()> badge;  ///< at its corner, unless empty

    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& t) override;
    std::string shownText() const override { return caption; }
    engine::Rect shownBox() const override { return object().rect(); }
};

/// Something in the landscape that can be touched: it turns yellow under the finger. It stands on its object's place,
/// with its name below if it has one.
class FarmSpot : public engine::Button, public engine::ShowsText {
public:
    static FarmSpot& onto(engine::Object& parent, engine::Vec2 foot, const char* picture, float height,
                          std::string name, std::function<void()> tapped);
    engine::Picture picture;
    std::string name;
    float height = 0;

    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& t) override;
    std::string shownText() const override { return name; }
    engine::Rect shownBox() const override { return object().rect(); }
};

/// A picture from the network in its object's box; `meanwhile` stands in until it has come.
void addWebPicture(engine::Object& object, std::string address, const char* meanwhile, int pixels = 0);
/// What asks the picture host for this size. The setting ORCHARD_PICTURE_SIZE is its pattern.
std::string pictureSuffix(int pixels);

void drawMeter(engine::Painter& p, engine::Rect bar, float filled, engine::Color colour);

/// A line of a row or card, from its upper left corner.
engine::Label& leftLine(engine::Object& card, engine::Vec2 at, float width, std::string text,
                        float size = look::noteSize, engine::Color colour = look::ink2);

inline std::string withDecimals(double value, int decimals) { return engine::Decimal(value).toFixed(decimals); }

/// Puts the veil up until the answer has come; nothing is called when the scene has gone meanwhile.
template <class Record>
Callback<Record> behindVeil(Callback<Record> then, LoadingStyle style = LoadingStyle::clear) {
    Loading::Show(style);
    return [scene = engine::Ref(engine::stage().find("Canvas")), then](const Record* answer) {
        if (!scene) return;
        Loading::Hide();
        then(answer);
    };
}

/// Takes the phone's back key to a scene.
struct BackTo : engine::Behaviour {
    explicit BackTo(const char* scene) : scene(scene) {}
    const char* scene;
    bool onBack() override;
};

/// The dialog of this name, if it is open, is out of sight as long as `front` lies over it.
void stepBack(std::string_view name, engine::Object& front);

}  // namespace Tovani

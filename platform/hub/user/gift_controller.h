#pragma once
#include "platform/hub/user/cash_voucher_info.h"
#include "platform/look/pieces.h"

namespace Tovani {

/// A box over the screen that shakes, and a second later opens on money and points.
class GiftController : public engine::Blocker {
public:
    static GiftController* Get();
    static const look::Palette& giftPalette();
    void OnOpen(CashVoucherInfo voucher);
    virtual void OnEnter();  ///< leaves it
    std::function<void()> onLeft;

    void awake() override;
    void draw(engine::Painter& p) override;
    bool onBack() override;

protected:
    static engine::Label& addLine(engine::Object& parent, float y, float width, look::TextStyle style,
                                  std::string text = {});
    struct Wording {
        const char *won, *wonBefore, *points;  ///< with "{0}"; none: the box keeps its own line
    };
    virtual Wording wording() const;
    void open();
    virtual void OpenBox();

    bool isOpeningBox = false;
    engine::Ref<engine::Object> box;
    engine::Ref<engine::Label> money, token;
    engine::Ref<look::Button> go;
};

}  // namespace Tovani

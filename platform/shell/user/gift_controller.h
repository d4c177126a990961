#pragma once
#include <optional>

#include "platform/account/cash_voucher_info.h"
#include "platform/account/daily.h"
#include "platform/look/pieces.h"

namespace Tovani {

/// A box over the screen that shakes, and a second later opens on money and points.
class GiftController : public engine::Blocker {
public:
    static GiftController* Get();
    void OnOpen(CashVoucherInfo voucher);
    virtual void OnEnter();  ///< leaves it
    std::function<void()> onLeft;

    void awake() override;
    void draw(engine::Painter& p) override;
    bool onBack() override;

protected:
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

/// The same box with a red packet in it: the gift for somebody new, or the day's for the player's class.
class EnterGiftController : public GiftController {
public:
    static EnterGiftController* Get();
    using GiftController::OnOpen;
    void OnOpen(int level);
    void OnOpenRedpacket();
    void OnEnter() override;
    void awake() override;

private:
    Wording wording() const override;
    void OpenBox() override;
    engine::Routine countWhileWaiting();
    void showRedpacket(const WelcomeInfo& answer);

    std::optional<WelcomeInfo> info;  ///< of the day's packet
    engine::Running waiting;
};

/// Asks for the welcome packet; nothing is kept of it.
class WelcomeController : public engine::Behaviour {
public:
    static void Welcome(Callback<WelcomeInfo> callback);
    void start() override { Welcome(onAnswer); }

    Callback<WelcomeInfo> onAnswer = [](const WelcomeInfo*) {};
};

}  // namespace Tovani

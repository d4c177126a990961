#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "platform/gameframework/fruit/king_user.h"

namespace Tovani {

/// The king's board: who reigns, in which year of his era, and his income as it grows. A tap tells more.
class KingController : public engine::Button {
public:
    static std::string eraLine(const KingUser& king);  ///< each hour of the reign is a year
    void SetData(const KingUser* data);

    void awake() override;
    void start() override;
    void draw(engine::Painter& p) override;

private:
    engine::Label *kingName = nullptr, *money = nullptr, *score = nullptr, *era = nullptr;
};

/// All about the reign; here the king names his era.
namespace HelpKingController {
void Show();
}

/// How the throne is won.
namespace HelpKingPlayingController {
void Show();
}

/// Before the palace: the ways on for who wants the throne.
namespace FarmKingController {
void Show();
}

namespace KingListController {
void Show();
std::string shownName(const KingUser& king);
double totalIncome(const KingUser& king);  ///< of a finished reign, with its tributes
int annal(const KingUser& king);
}  // namespace KingListController

/// Goods of the shop to be bought for the king.
namespace PayTributeController {
void Show();
std::string page(int pid, const KingUser& king);
}  // namespace PayTributeController

}  // namespace Tovani

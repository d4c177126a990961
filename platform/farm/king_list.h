#pragma once
#include "platform/gameframework/fruit/king_user.h"

namespace Tovani {

namespace KingListController {
void Show();
std::string shownName(const KingUser& king);
double totalIncome(const KingUser& king);  ///< of a finished reign, with its tributes
int annal(const KingUser& king);
}  // namespace KingListController

}  // namespace Tovani

#pragma once
#include <string>

/// The account's level, life and attributes.
namespace Tovani::AttributeController {

/// Asks the server for the account first; a guest is asked to sign in.
void OnAttribute(std::string title);
void Show(const std::string& title);
constexpr int GetLvExp(int level) { return level * 200 + 200; }

}  // namespace Tovani::AttributeController

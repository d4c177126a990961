#pragma once

namespace Tovani {

/// Before the palace: the ways on for who wants the throne.
namespace FarmKingController {
void Show();
}

}  // namespace Tovani

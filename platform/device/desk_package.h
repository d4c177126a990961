#pragma once

namespace Tovani {

/// A desk has no package manager to read id and signer, so the local server's stand-in package names them in its first
/// line.
inline constexpr const char* deskPackageMark = "id=orchard signer=development";

}  // namespace Tovani

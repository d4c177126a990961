#pragma once

/// What the maker's servers and pages fix, as this build was told with `cmake -D…`.
namespace Tovani::BuildSettings {

// Behind a picture's address: what asks the picture host for round corners, and for a width of {0} pixels.
extern const char* const pictureCorners44;
extern const char* const pictureCorners64;
extern const char* const pictureSize;

extern const char* const pageMessages;     ///< the scheme of the links by which a page tells the app something
extern const char* const kingPortrait;     ///< a picture's address
extern const char* const settingsSalt;     ///< of the enciphered store, a number
extern const char* const outsideSettings;  ///< the address of a file of six texts; empty: none

}  // namespace Tovani::BuildSettings

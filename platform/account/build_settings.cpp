/*
 * Gives each text that the build defines as a macro a constant to link against; a macro left
 * undefined stops the compilation here.
 */
#include "platform/account/build_settings.h"

namespace Tovani::BuildSettings {

const char* const pictureCorners44 = PICTURE_CORNERS_44;
const char* const pictureCorners64 = PICTURE_CORNERS_64;
const char* const pictureSize = PICTURE_SIZE;
const char* const pageMessages = PAGE_MESSAGES;
const char* const kingPortrait = KING_PORTRAIT;
const char* const settingsSalt = SETTINGS_SALT;
const char* const outsideSettings = OUTSIDE_SETTINGS;

}  // namespace Tovani::BuildSettings

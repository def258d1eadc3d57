// Saves pictures of the screen without opening the share dialog.
#pragma once

#include <string>

#include "host/Ui.h"

namespace club::sharing {

inline constexpr Size screenSize{1334, 750};           // pixels
inline constexpr const char* pictures = "screenshot";  // folder

// Saves a picture of the screen with `image` in the lower left corner. Returns the file's path, or "" if
// there is none.
std::string capture(const std::string& image);

// Saves a picture of the screen with a QR code for `text`. Throws if the text is too long.
void captureWithQRText(const std::string& text);

}  // namespace club::sharing

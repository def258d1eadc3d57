// Saves pictures of the screen without opening the share dialog.
#pragma once

#include <string>

#include "host/Ui.h"

namespace club::sharing {

inline constexpr Size screenSize{1334, 750};           // pixels
inline constexpr const char* pictures = "screenshot";  // folder

// Saves a picture of the screen with the picture `image` in the lower left corner. Returns the path of the
// new file, or "" if `image` is empty or saving fails.
std::string capture(const std::string& image);

// Saves a picture of the screen with a heading and a QR code for `text`. Throws if the text is too long for a
// code.
void captureWithQRText(const std::string& text);

}  // namespace club::sharing

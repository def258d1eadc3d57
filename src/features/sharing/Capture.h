// Saves screenshots for sharing, with a picture or a QR code in the lower left corner.
#pragma once

#include <string>

#include "host/Ui.h"

namespace club::sharing {

inline constexpr Size screenshotSize{1334, 750};  // pixels
inline constexpr const char* screenshotFolder = "screenshot";

// Returns the path of the screenshot, or "" on failure. `image` is the path of the picture in the corner.
std::string capture(const std::string& image);

// Throws if `text` is too long for a QR code.
void captureWithQRText(const std::string& text);

}  // namespace club::sharing

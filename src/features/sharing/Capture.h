#pragma once

#include <string>

#include "host/Ui.h"

namespace club::sharing {

inline constexpr Size screenshotSize{1334, 750};  // pixels
inline constexpr const char* screenshotFolder = "screenshot";

// Saves a screenshot with `image` in its lower left corner. Returns the path, or "" on failure.
std::string capture(const std::string& image);

// Throws if `text` is too long for a QR code.
void captureWithQRText(const std::string& text);

}  // namespace club::sharing

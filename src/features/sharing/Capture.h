// Takes pictures of the screen without the share dialog.
#pragma once

#include <string>

#include "host/Ui.h"

namespace club::sharing {

inline constexpr Size screenSize{1334, 750};           // pixels
inline constexpr const char* pictures = "screenshot";  // folder

// Adds a square image to the lower left corner. Returns the path of the file, or "" without an image.
std::string capture(const std::string& image);

// Adds a QR code with the text and a heading. Throws if the text is too long for a code.
void captureWithQRText(const std::string& text);

}  // namespace club::sharing

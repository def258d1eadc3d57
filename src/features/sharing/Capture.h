// Pictures of the screen for whoever wants one without the dialog that shares it.
#pragma once

#include <string>

#include "host/Ui.h"

namespace club::sharing {

inline constexpr Size screenSize{1334, 750};           // pixels
inline constexpr const char* pictures = "screenshot";  // their folder

// With a square image of the package in the lower left corner. Answers the file, or "" without an image.
std::string capture(const std::string& image);

// With a code that says so in the corner, and a heading above it. Throws if it's too long for a code.
void captureWithQRText(const std::string& text);

}  // namespace club::sharing

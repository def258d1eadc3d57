#include "features/sharing/Capture.h"

#include <algorithm>

#include "host/Files.h"
#include "host/Picture.h"
#include "host/Stage.h"

namespace club::sharing {
namespace {

constexpr int minCornerWidth = 177;  // pixels; the largest QR code has 177 modules per side
constexpr double cornerFraction = 0.2;
constexpr const char *fileName = "share", *fileType = "png";  // each picture replaces the previous one
constexpr const char* titleImage =
    "Assets/MorvaneRes/Game/UI/Scene/League/Images/TrueColor/MatchRewardTitle.png";

Picture takeScreenshot() {
  return screenshotOf(stage().root(), static_cast<int>(screenshotSize.width),
                      static_cast<int>(screenshotSize.height));
}

int cornerWidthFor(const Picture& shot) {
  return static_cast<int>(cornerFraction * std::min(shot.width, shot.height));
}

std::string save(const Picture& shot) {
  return files().write(screenshotFolder, fileName, shot.toPng(), fileType)
             ? files().path(screenshotFolder, fileName, fileType)
             : "";
}

}  // namespace

std::string capture(const std::string& image) {
  if (image.empty()) return "";
  Picture shot = takeScreenshot(), corner = placeholderPicture(image);
  if (const int cornerWidth = cornerWidthFor(shot); cornerWidth < corner.width)
    corner = corner.scaled(static_cast<double>(std::max(cornerWidth, minCornerWidth)) / corner.width);
  shot.paste(corner, 0, shot.height - corner.height);
  return save(shot);
}

void captureWithQRText(const std::string& text) {
  if (text.empty()) return;
  Picture shot = takeScreenshot();
  const int cornerWidth = std::max(cornerWidthFor(shot), minCornerWidth), moduleCount = qrCode(text, 1).width;
  const Picture code = qrCode(text, (cornerWidth + moduleCount - 1) / moduleCount),
                title = placeholderPicture(titleImage);
  shot.paste(code, 0, shot.height - code.height);
  shot.paste(title, 0, shot.height - code.height - title.height);
  save(shot);
}

}  // namespace club::sharing

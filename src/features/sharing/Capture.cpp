#include "features/sharing/Capture.h"

#include <algorithm>
#include <cmath>

#include "host/Files.h"
#include "host/Picture.h"
#include "host/Stage.h"

namespace club::sharing {
namespace {

constexpr int leastCorner = 177;
constexpr double partOfScreen = 0.2;
constexpr const char *name = "share", *kind = "png";  // each picture replaces the previous one
constexpr const char* heading =
    "Assets/MorvaneRes/Game/UI/Scene/League/Images/TrueColor/MatchRewardTitle.png";

Picture screen() {
  return screenshotOf(stage().root(), static_cast<int>(screenSize.width),
                      static_cast<int>(screenSize.height));
}

int cornerOf(const Picture& shot) {
  return static_cast<int>(partOfScreen * std::min(shot.width, shot.height));
}

std::string keep(const Picture& shot) {
  return files().write(pictures, name, shot.toPng(), kind) ? files().path(pictures, name, kind) : "";
}

}  // namespace

std::string capture(const std::string& image) {
  if (image.empty()) return "";
  Picture shot = screen(), corner = loadPicture(image);
  if (const int side = cornerOf(shot); side < corner.width)
    corner = corner.scaled(static_cast<double>(std::max(side, leastCorner)) / corner.width);
  shot.paste(corner, 0, shot.height - corner.height);
  return keep(shot);
}

void captureWithQRText(const std::string& text) {
  if (text.empty()) return;
  Picture shot = screen();
  const int side = std::max(cornerOf(shot), leastCorner), modules = qrCode(text, 1).width;
  const Picture code = qrCode(text, (side + modules - 1) / modules), title = loadPicture(heading);
  shot.paste(code, 0, shot.height - code.height);
  shot.paste(title, 0, shot.height - code.height - title.height);
  keep(shot);
}

}  // namespace club::sharing

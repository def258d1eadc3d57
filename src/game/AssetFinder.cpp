#include "game/AssetFinder.h"

#include <algorithm>
#include <stdexcept>

#include "host/Ui.h"

namespace club {
namespace {

constexpr const char* root = "Assets/MorvaneRes/Game/UI/";

constexpr PicturePathById exchangeItemIcons{"Common/Images/ExchangeItemIcon/*.png"},
    avatarBoxes{"Common/Images/CardQuality/AvatarBox*.png"}, pieceBoxes{"Common/Images/CardPiece/*.png"},
    storePictures{"Scene/Store/Images/*.png"}, sponsorIcons{"Scene/Transfort/Images/Logo/Logo_*.png"},
    smallSponsorIcons{"Scene/Transfort/Images/Logo/Logo_*_Little.png"},
    positionPoints{"Scene/Home/Images/PositionPoint*.png"};

constexpr const char* positionColors[] = {"White", "Green", "Blue", "Purple", "Orange", "Red", "Gold"};

std::string pictureAt(const PicturePathById& pictures, const std::string& id) {
  if (id.empty()) return "";
  std::string path = std::string(root) + pictures.path;
  path.replace(path.find('*'), 1, id);
  return hasAsset(path) ? path : "";
}

}  // namespace

std::string PicturePathById::operator()(const Value& id) const {
  const std::string picture = pictureAt(*this, id.text());
  return picture.empty() ? pictureAt(*this, defaultId) : picture;
}

// The pictures for the qualities 2 to 4 are also used for similar qualities. Picture 5 is for quality 7.
std::string getCardAvatarBox(int quality) { return avatarBoxes(quality > 6 ? 5 : std::clamp(quality, 2, 4)); }

std::string qualityTag(int quality, bool isPlus) { return std::to_string(quality) + (isPlus ? "_Plus" : ""); }

std::string getEventItemIcon(const Value& pictureId) {
  const std::string picture = exchangeItemIcons(pictureId);
  return picture.empty() ? getItemIcon({}) : picture;
}

std::string getCardPieceBox(bool universal, int quality) {
  return pieceBoxes(universal ? "Universal_Quality" : quality == 7 ? "Piece_Quality_7" : "Normal_Quality");
}

std::string getSponsorIcon(const Value& id, bool isSmall) {
  return isSmall ? smallSponsorIcons(id) : sponsorIcons(id);
}

std::string getStoreGachaIconByLayout(const Value& layout) {
  const int number = layout.toint();
  return storePictures(number == 0 ? "A1" : number == 1 ? "A2" : number == 3 ? "C1" : "B2");
}

std::string getPositionQualityPoint(int quality) {
  if (quality < 1 || quality > 7)
    throw std::out_of_range("no position has quality " + std::to_string(quality));
  return positionPoints(positionColors[quality - 1]);
}

StorePicture getStoreItemIcon(const Value& pictureId) {
  const std::string picture = storePictures(pictureId);
  return picture.empty() ? StorePicture{getItemIcon(pictureId), true} : StorePicture{picture, false};
}

}  // namespace club

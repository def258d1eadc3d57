#include "features/cardDetail/Look.h"

#include <algorithm>

#include "game/card/CardPasterModel.h"

namespace club::cardDetail {
namespace {

const std::string folder = "Assets/MorvaneRes/Game/UI/Common/Card/Paster/";
constexpr std::string_view largePictures[] = {"Bg",        "Info_Board", "Price_Board", "Titlebar",
                                              "Info_Area", "Curve_Area", "TagBar"};

// Fallbacks for pictures that a look doesn't have
struct Replacement {
  std::string_view stem, look, file;
};
constexpr Replacement replacements[] = {
    {"Info_Area", "Week", "Info_Area_General"}, {"Curve_Area", "Week", "Curve_Area_General"},
    {"TagBar", "Week", "TagBar_General"},       {"Border1", "General", "Border_General"},
    {"Border1", "Week", "Border_Week"},         {"Border1", "Honor", "Border_Honor"}};

constexpr Color dark{0.196, 0.196, 0.196}, white, whiteShadow{1, 1, 1, 0.5}, blackShadow{0, 0, 0, 0.5};

std::string_view lookOf(int stickerType) {
  switch (stickerType) {
    case PasterMainType::Week: return "Week";
    case PasterMainType::Month: return "Month";
    case PasterMainType::Honor: return "Honor";
    default: return "General";
  }
}

void dress(Node& object, int stickerType) {
  if (auto* image = dynamic_cast<SkinImage*>(&object))
    image->sprite = skinImagePath(image->fileStem, stickerType);
  if (auto* text = dynamic_cast<SkinText*>(&object)) {
    const bool isHonour = stickerType == PasterMainType::Honor;
    text->color = isHonour ? white : dark;
    text->shadow = isHonour ? blackShadow : whiteShadow;
  }
  for (const auto& child : object.children()) dress(*child, stickerType);
}

}  // namespace

std::string skinImagePath(std::string_view stem, int stickerType) {
  const std::string_view look = lookOf(stickerType);
  std::string file = std::string(stem) + '_' + std::string(look);
  for (const Replacement& replacement : replacements)
    if (replacement.stem == stem && replacement.look == look) file = replacement.file;
  return folder + (std::ranges::count(largePictures, stem) > 0 ? "Bytes/" : "Image/") + file + ".png";
}

void dress(Node& screen, const CardModel& card) { dress(screen, getPasterMainType(card)); }

}  // namespace club::cardDetail

#include "game/team/Shirt.h"

namespace club::team {
namespace {
const std::string pictures = "Assets/MorvaneRes/Game/UI/Common/";
}

void dress(Image& shirt, const Value& kit) {
  const std::string mask = "Small" + kit["mask"].text();
  shirt.spriteOverride.clear();
  shirt.material = {{"_Mask", pictures + "UISmallCloth/Mask/" + mask + '/' + mask + ".png"},
                    {"_MaskRedChannel", kit["maskRedChannel"]},
                    {"_MaskGreenChannel", kit["maskGreenChannel"]},
                    {"_MaskBlueChannel", kit["maskBlueChannel"]}};
}

void showSpecialKit(Image& shirt, const Value& kitId, bool isAway) {
  shirt.spriteOverride =
      pictures + "Images/SpecificSmallCloth/" + kitId.text() + (isAway ? "Away.png" : "Home.png");
  shirt.material = {};
}

}  // namespace club::team

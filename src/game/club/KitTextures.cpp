#include "game/club/KitTextures.h"

#include "game/club/Kit.h"
#include "game/club/KitColor.h"
#include "host/Assets.h"

namespace club {
namespace {

const std::string pictures = "Assets/MorvaneRes/Game/ClothMaker/Textures/";

std::string maskPicture(const std::string& mask) {
  return pictures + "ClothMask/" + mask + '/' + mask + ".jpg";
}

Value chestAdFor(const Value& kit) {
  const bool isLightShirt =
      isPale(kit["maskRedChannel"]) || (hasLargeSecondColor(kit["mask"]) && isPale(kit["maskGreenChannel"]));
  const std::string name = isLightShirt ? "LogoBlack" : "LogoWhite";
  const std::string picture = pictures + "ChestAd/" + name + '/' + name + ".png";
  return assets().has(picture) ? Value(picture) : Value();
}

constexpr int columns = 5, rows = 4;

}  // namespace

Task<Value> generateBaseTexture(Value kit) {
  const std::string mask = maskPicture(kit["mask"].text());
  const Value texture = {{"mask", assets().has(mask) ? mask : maskPicture("Mask_01")},
                         {"maskRedChannel", kit["maskRedChannel"]},
                         {"maskGreenChannel", kit["maskGreenChannel"]},
                         {"maskBlueChannel", kit["maskBlueChannel"]},
                         {"logo", kit["logo"]},
                         {"chestAd", chestAdFor(kit)}};
  co_await waitForNextEndOfFrame();
  co_return texture;
}

Task<Value> generateNameAndNumberTexture(NameNumType type, std::vector<NameAndNumber> squad) {
  const Value cells = Value::list();
  for (const auto& [name, number] : squad)
    cells.push({{"name", name}, {"number", number.isAbsent() ? Value(cells.size() + 1) : number}});
  co_await waitForNextEndOfFrame();
  co_return Value{{"type", static_cast<int>(type)}, {"cells", cells}};
}

Value getUVWH(int index) {
  constexpr double width = 1.0 / columns, height = 1.0 / rows;
  const int cell = index - 1;
  return {{"u", cell % columns * width}, {"v", cell / columns * height}, {"w", width}, {"h", height}};
}

}  // namespace club

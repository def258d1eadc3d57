#include "terminal/Pictures.h"

#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/card/CardFace.h"
#include "game/club/CrestView.h"
#include "game/club/KitColor.h"
#include "game/club/KitWords.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

constexpr const PicturePathById* cardFrames[] = {&getCardBox, &getCircleCardBox};

constexpr const PicturePathById* stickers[] = {&getPasterDecorate, &getCirclePasterDecorate,
                                               &getPasterHonorDecorate, &getCirclePasterHonorDecorate};

constexpr const char* guildLogos[] = {"lion",  "eagle",  "ship", "bear", "star",    "anchor", "wolf", "crown",
                                      "tower", "dragon", "stag", "oak",  "lantern", "wave",   "key"};

// Returns "7" for the picture "Icon/Box7.png" and the path "Icon/Box*.png".
std::string idIn(std::string_view picture, std::string_view path) {
  const size_t starIndex = path.find('*');
  const std::string_view prefix = path.substr(0, starIndex), suffix = path.substr(starIndex + 1);
  const size_t from = picture.find(prefix);
  if (from == picture.npos || !picture.ends_with(suffix)) return "";
  picture.remove_prefix(from + prefix.size());
  picture.remove_suffix(suffix.size());
  return std::string(picture);
}

std::string describeCrestShield(const Value& material, const std::string& pattern) {
  if (!material.has("_RColor")) return "";
  return describeColors(material["_RColor"], material["_GColor"]) +
         (pattern.empty() ? "" : ", pattern " + pattern);
}

std::string describeShirt(const Value& kit) {
  return kit["mask"].text().empty() ? "" : describeColors(kit) + ", " + describePattern(kit);
}

std::string describeShirtMaterial(const Value& material) {
  return describeShirt({{"mask", material["_Mask"]},
                        {"maskRedChannel", material["_MaskRedChannel"]},
                        {"maskGreenChannel", material["_MaskGreenChannel"]}});
}

const std::string& pathOf(const Image& picture) {
  return picture.spriteOverride.empty() ? picture.sprite : picture.spriteOverride;
}

std::string presetCrestId(const Image& picture) { return idIn(pathOf(picture), getTeamIcon.path); }

std::string colorSample(const Value& mainColor, const Value& secondColor) {
  if (!terminalFeatures.hasColors || mainColor.isAbsent()) return "";
  return onBackground(parseColorString(mainColor), " ") + onBackground(parseColorString(secondColor), " ") +
         ' ';
}

std::string kitSample(const Value& kit) {
  return colorSample(kit["maskRedChannel"], kit["maskGreenChannel"]);
}

std::string wordsFor(const Image& picture) {
  const std::string& path = pathOf(picture);
  if (const std::string figure = idIn(path, "Icon/Figure*.png"); !figure.empty()) return toLowerCase(figure);
  if (const std::string ribbon = idIn(path, "Ribbon/Ribbon*.png"); !ribbon.empty()) return "ribbon " + ribbon;
  if (const std::string skill = idIn(path, getMatchSkillIcon.path); !skill.empty())
    return tables()["Skills"][skill]["skillName"].text();
  if (const std::string medal = idIn(path, "Images/Medal/Medal*.png"); !medal.empty())
    return tables()["Medal"][medal.substr(0, medal.find('_'))]["name"].text();
  // The id of a preset crest contains a club's name, as in "KelvarroPlayer".
  if (const std::string crest = presetCrestId(picture); !crest.empty())
    return crest.substr(0, crest.find("Player"));
  if (const std::string button = idIn(path, "Match/Overlay/Images/Common/Btn_*.png"); !button.empty())
    return button == "Idle" ? "" : toLowerCase(button);
  if (const std::string weather = idIn(path, "Loading/Images/Icon_*.png"); !weather.empty())
    return toLowerCase(weather);
  const double logo = Value(idIn(path, "GuildIcon/GuildLogo*.png")).num();
  if (logo >= 1 && logo <= std::size(guildLogos)) return guildLogos[static_cast<size_t>(logo) - 1];
  return describeCrestShield(picture.material, idIn(path, "Board/Board*.jpg")) +
         describeShirtMaterial(picture.material);
}

}  // namespace

std::string crestOrKitColorSample(const Node& node) {
  if (const auto* picture = dynamic_cast<const Image*>(&node)) {
    for (const auto& [mainProperty, secondProperty] :
         {std::pair{"_RColor", "_GColor"}, {"_MaskRedChannel", "_MaskGreenChannel"}})
      if (picture->material.has(mainProperty))
        return colorSample(picture->material[mainProperty], picture->material[secondProperty]);
    const Value kit = tables()["InitShirt"][tables()["InitTeam"][presetCrestId(*picture)]["homeKit"]];
    if (!kit.isAbsent()) return kitSample(kit);
  }
  for (const auto& child : node.children())
    if (const std::string sample = crestOrKitColorSample(*child); child->isVisible() && !sample.empty())
      return sample;
  return "";
}

std::string describePicture(const Image& picture) {
  const std::string words = wordsFor(picture);
  return words.empty() ? "" : crestOrKitColorSample(picture) + words;
}

std::string describeShirt(const PlayerModel& model) {
  const Value shirt = model.kit["shirt"];
  return kitSample(shirt) + describeShirt(shirt);
}

std::string qualityOf(const Image& picture) {
  for (const PicturePathById* cardFrame : cardFrames)
    if (const std::string quality = idIn(picture.sprite, cardFrame->path); !quality.empty())
      return getQualitySign(quality);
  return "";
}

std::string describeCardPart(const Image& picture) {
  for (const PicturePathById* sticker : stickers)
    if (!idIn(picture.sprite, sticker->path).empty()) return "(with a sticker)";
  const std::string rebirths = idIn(picture.sprite, getCardAscendSign.path);
  return rebirths.empty() ? "" : "reborn " + rebirths;
}

std::string crestColorSampleBeside(const Node& nameText) {
  if (!nameText.parent()) return "";
  const auto& siblings = nameText.parent()->children();
  const auto firstName =
      std::ranges::find_if(siblings, [](const auto& child) { return isProperName(*child); });
  if (firstName == siblings.end() || &**firstName != &nameText) return "";
  for (const auto& picture : siblings) {
    if (!picture->isVisible() || !dynamic_cast<const CrestView*>(&*picture)) continue;
    if (const std::string sample = crestOrKitColorSample(*picture); !sample.empty()) return sample;
  }
  return "";
}

std::string progressBarText(const Image& picture) {
  constexpr int length = 10;
  const std::string& name = picture.objectName;
  const bool isBar = name == "bar" || name.ends_with("Bar") || name.find("rogress") != name.npos,
             isDecoration = !picture.sprite.empty() || !picture.spriteOverride.empty();
  if (!isBar || isDecoration || !terminalFeatures.canMoveCursor) return "";
  const auto filledLength = static_cast<int>(std::lround(std::clamp(picture.fill, 0.0, 1.0) * length));
  std::string filledPart, emptyPart;
  for (int i = 0; i < filledLength; ++i) filledPart += "━";
  for (int i = filledLength; i < length; ++i) emptyPart += "─";
  return styled(Style::Done, filledPart) + styled(Style::Caption, emptyPart);
}

}  // namespace club::terminal

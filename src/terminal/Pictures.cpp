#include "terminal/Pictures.h"

#include <algorithm>

#include "game/AssetFinder.h"
#include "game/card/CardFace.h"

namespace club::terminal {
namespace {

struct Picture {
  std::string_view name, words;
};

// Of what is paid with, wherever it shows
constexpr Picture currencies[] = {{"Icon_Diamond", "diamonds"},
                                  {"Icon_BlackDiamond", "black diamonds"},
                                  {"Icon_Gold", "money"},
                                  {"Icon_Strength", "energy"},
                                  {"Icon_Honor", "honour"},
                                  {"HonorIcon2", "honour"},
                                  {"Icon_Peak", "peak points"},
                                  {"Icon_Friendship", "friendship"},
                                  {"Icon_Stardust", "stardust"},
                                  {"Icon_Benediction", "blessings"},
                                  {"Arena/Images/Main/Medal1", "silver medals"},
                                  {"Arena/Images/Main/Medal2", "gold medals"},
                                  {"Arena/Images/Main/Medal3", "black gold medals"},
                                  {"Arena/Images/Main/Medal4", "platinum medals"}};

// The frames of cards have the colour of their quality.
constexpr const PicturesById* frames[] = {&getCardBox, &getCircleCardBox, &getCardAvatarBox};

constexpr const PicturesById* stickers[] = {&getPasterDecorate, &getCirclePasterDecorate,
                                            &getPasterHonorDecorate, &getCirclePasterHonorDecorate};

// What stands in the star's place, or ""
std::string idIn(std::string_view picture, std::string_view path) {
  const size_t star = path.find('*');
  const std::string_view before = path.substr(0, star), after = path.substr(star + 1);
  const size_t from = picture.find(before);
  if (from == picture.npos || !picture.ends_with(after)) return "";
  picture.remove_prefix(from + before.size());
  picture.remove_suffix(after.size());
  return std::string(picture);
}

}  // namespace

std::string cardWordsIn(const Image& part) {
  for (const PicturesById* frame : frames)
    if (const std::string quality = idIn(part.sprite, frame->path); !quality.empty())
      return getQualitySign(quality);
  for (const PicturesById* sticker : stickers)
    if (!idIn(part.sprite, sticker->path).empty()) return "(with a sticker)";
  const std::string rebirths = idIn(part.sprite, getCardAscendSign.path);
  return rebirths.empty() ? "" : "reborn " + rebirths;
}

std::string currencyIn(const Image& picture) {
  const std::string_view path = picture.sprite, name = path.substr(0, path.rfind(".png"));
  const auto* currency =
      std::ranges::find_if(currencies, [&](const Picture& each) { return name.ends_with(each.name); });
  return currency == std::end(currencies) ? "" : std::string(currency->words);
}

}  // namespace club::terminal

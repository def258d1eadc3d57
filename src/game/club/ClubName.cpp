#include "game/club/ClubName.h"

#include <climits>

#include "core/Tables.h"
#include "core/TypedText.h"
#include "game/club/randomItem.h"
#include "host/Host.h"

namespace club {
namespace {

constexpr int usualLength = 7;  // in characters; only the name of a city may be longer
constexpr int maxAttemptCount = 100;

struct Part {
  std::string text;
  int length = 0;
};

Part pickPart(const char* group, int limit) {
  const Value parts = Value::list();
  for (const auto& [length, texts] : tables()["ClubNameGenerate"][group].entries())
    if (length.toint() <= limit)
      for (const Value& text : texts.items()) parts.push({{"text", text}, {"length", length}});
  const Value part = randomItem(parts);
  return {part["text"].text(), part["length"].toint()};
}

std::string composeName() {
  const bool hasMiddle = host().random.coin(0.5);
  const Part city = pickPart("cityName", INT_MAX);
  int left = usualLength - city.length;
  if (left <= 0) return city.text;
  const Part club = pickPart("fcName", left);
  left -= club.length;
  const Part middle = hasMiddle && left > 0 ? pickPart("objectName", left) : Part();
  return city.text + middle.text + club.text;
}

}  // namespace

std::string sanitizedClubName(const std::string& typed) {
  return trimInvisibleCharacters(withoutFourByteCharacters(typed));
}

std::string randomClubName() {
  for (int i = 0; i < maxAttemptCount; ++i)
    if (const std::string name = composeName(); !containsForbiddenWord(name)) return name;
  return "";
}

}  // namespace club

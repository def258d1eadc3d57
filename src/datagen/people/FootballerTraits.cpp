#include "datagen/people/FootballerTraits.h"

#include <algorithm>
#include <limits>
#include <map>

namespace club::datagen {
using namespace sides;

namespace {

// Preferred numbers by position. A number that appears twice is more often the first choice.
const std::map<std::string, std::vector<int>> shirtNumbers = {
    {"GK", {1, 1, 12, 13, 23, 31}}, {"DR", {2, 2, 22, 12, 32}},  {"DL", {3, 3, 13, 23, 33}},
    {"DC", {4, 5, 6, 15, 24, 44}},  {"DMC", {6, 4, 16, 8, 26}},  {"MC", {8, 8, 6, 18, 14, 28}},
    {"ML", {11, 17, 7, 27}},        {"MR", {7, 17, 11, 37}},     {"AMC", {10, 10, 20, 21, 8}},
    {"FL", {11, 7, 17, 77, 21}},    {"FR", {7, 11, 17, 71, 27}}, {"FC", {9, 9, 10, 19, 29, 99}},
};

std::vector<std::string> textsOf(const Value& list) {
  std::vector<std::string> texts;
  for (const Value& item : list.items()) texts.push_back(item.text());
  return texts;
}

// `rngForNewSkills` keeps a footballer's other traits the same when his playing style gets more skills.
std::vector<std::string> skillsOf(const Value& style, Rng& rng, Rng rngForNewSkills) {
  std::vector<std::string> skills = textsOf(style["signature"]), more = textsOf(style["more"]);
  const int originalCount = style["first"].toint();
  for (int count = static_cast<int>(more.size()); count > 1; --count) {
    Rng& skillRng = count > originalCount ? rngForNewSkills : rng;
    std::swap(more[static_cast<size_t>(count - 1)],
              more[static_cast<size_t>(skillRng.integer(0, count - 1))]);
  }
  skills.insert(skills.end(), more.begin(), more.end());
  if (rng.coin(0.4)) std::swap(skills[1], skills[2]);  // weak cards have only the first two skills
  return skills;
}

std::vector<std::string> numbersOf(const CollectibleFootballer& footballer, Rng& rng) {
  std::vector<int> preferred = shirtNumbers.at(footballer.positions.front());
  shuffle(rng, preferred);
  std::vector<std::string> numbers;
  for (const int number : preferred)
    if (const std::string text = std::to_string(number); std::ranges::find(numbers, text) == numbers.end())
      numbers.push_back(text);
  numbers.resize(3);
  return numbers;
}

std::string footOf(const CollectibleFootballer& footballer, const Value& profile, Rng& rng) {
  if (profile.has("foot")) return profile["foot"].text();
  const char side = footballer.positions.front().back();
  return rng.coin(side == 'L' ? 0.85 : side == 'R' ? 0.04 : 0.22) ? "L" : "R";
}

}  // namespace

FootballerTraits makeFootballerTraits(const CollectibleFootballer& footballer, const Value& profile,
                                      const Value& style, Rng& rng) {
  const auto seed = static_cast<uint64_t>(rng.integer(0, std::numeric_limits<int>::max()));
  FootballerTraits traits{footballer, profile, Rng(seed)};
  Rng& traitsRng = traits.rng;
  for (int i = 0; i < attributeSetSize; ++i)
    traits.shares[i] = style["shares"][i].num() * traitsRng.real(0.88, 1.12);
  traits.strength = traitsRng.real(-1, 1);
  traits.skills = skillsOf(style, traitsRng, Rng(~seed));
  traits.numbers = numbersOf(footballer, traitsRng);
  traits.foot = footOf(footballer, profile, traitsRng);
  const int year = traitsRng.integer(1983, 1997), month = traitsRng.integer(1, 12),
            day = traitsRng.integer(1, 28);
  traits.birthday = Value::list({profile.has("born") ? profile["born"].text() : std::to_string(year),
                                 twoDigits(month), twoDigits(day)});
  return traits;
}

}  // namespace club::datagen

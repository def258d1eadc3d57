// Traits that all cards of a footballer share. Some come from data/source/Profiles.json, others are random.
#pragma once

#include <string>
#include <vector>

#include "datagen/World.h"
#include "sides/Attributes.h"

namespace club::datagen {

struct FootballerTraits {
  const CollectibleFootballer& footballer;
  Value profile;
  Rng rng;  // separate for each footballer, so that changes to him don't affect the others
  sides::Shares shares{};
  double strength = 0;  // compared with cards of the same quality, from -1 to 1
  std::vector<std::string> skills{};
  std::vector<std::string> numbers{};  // preferred shirt numbers
  Value birthday{};
  std::string foot{};
};

FootballerTraits makeFootballerTraits(const CollectibleFootballer& footballer, const Value& profile,
                                      const Value& style, Rng& rng);

}  // namespace club::datagen

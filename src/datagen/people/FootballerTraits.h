// The common data of a footballer's cards: his profile in data/source/Profiles.json, and random values.
#pragma once

#include <string>
#include <vector>

#include "datagen/World.h"
#include "sides/Attributes.h"

namespace club::datagen {

struct FootballerTraits {
  const CollectibleFootballer& person;
  Value profile;
  Rng rng;  // each footballer has separate random numbers, so a change to one leaves all others unchanged
  Shares shares{};
  double strength = 0;                 // strength among all cards of a quality, from -1 to 1
  std::vector<std::string> skills{};   // the best skills come first; the list is longer than any card needs
  std::vector<std::string> numbers{};  // favourite shirt numbers
  Value birthday{};
  std::string foot{};
};

FootballerTraits makeFootballerTraits(const CollectibleFootballer& person, const Value& profile,
                                      const Value& style, Rng& rng);

}  // namespace club::datagen

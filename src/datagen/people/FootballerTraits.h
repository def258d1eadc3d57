// Data that all cards of a footballer share: his profile from data/source/Profiles.json, and random values.
#pragma once

#include <string>
#include <vector>

#include "datagen/World.h"
#include "sides/Attributes.h"

namespace club::datagen {

struct FootballerTraits {
  const CollectibleFootballer& footballer;
  Value profile;
  Rng rng;  // separate, so a change to one footballer leaves all others unchanged
  Shares shares{};
  double strength = 0;                 // relative to cards of the same quality, from -1 to 1
  std::vector<std::string> skills{};   // best first
  std::vector<std::string> numbers{};  // preferred shirt numbers
  Value birthday{};
  std::string foot{};
};

FootballerTraits makeFootballerTraits(const CollectibleFootballer& footballer, const Value& profile,
                                      const Value& style, Rng& rng);

}  // namespace club::datagen

// What all cards of a player have in common: his life in data/source/Profiles.json, and what chance adds.
#pragma once

#include <string>
#include <vector>

#include "datagen/World.h"
#include "sides/Attributes.h"

namespace club::datagen {

struct Player {
  const Person& person;
  Value life;
  Rng rng;  // his own, so that a change to him leaves all others as they were
  Shares shares{};
  double strength = 0;                 // -1 to 1: where he stands among the cards of a quality
  std::vector<std::string> skills{};   // best first, more than any card has
  std::vector<std::string> numbers{};  // that he likes on his shirt
  Value birthday{};
  std::string foot{};
};

Player playerOf(const Person& person, const Value& life, const Value& style, Rng& rng);

}  // namespace club::datagen

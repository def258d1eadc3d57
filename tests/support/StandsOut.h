// Returns the row whose name has its own colour. In a list of clubs, this must be the player's club.
//
//   EXPECT_EQ(standsOut(c, "managers", "club/name"), "Harbour Town");
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "host/Graphics.h"
#include "libs/Text.h"
#include "support/Client.h"

namespace club {

inline std::string standsOut(const Client& c, const std::string& list, const std::string& name) {
  std::vector<const Text*> names;
  for (size_t row = 0; row < c.find(list)->children().size(); ++row)
    names.push_back(static_cast<const Text*>(&*c.find(list + '/' + std::to_string(row) + '/' + name)));
  std::vector<std::string> alone;
  for (const Text* each : names)
    if (std::ranges::count_if(names, [&](const Text* other) { return other->color == each->color; }) == 1)
      alone.push_back(each->text());
  return join(alone, ", ");
}

}  // namespace club

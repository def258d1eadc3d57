// Names the positions in which footballers play: "CB" for the code "DC".
#pragma once

#include <string>

#include "core/Tables.h"
#include "host/Host.h"

namespace club {

// "Goalkeeper" is too long for the terminal's columns.
inline std::string positionNameInTerminal(const Value& code) {
  return code == "GK" ? "GK" : tables()["Letter2NumPos"][code.text()]["displayPos"].text();
}

inline std::string positionName(const Value& code) {
  return host().options().rendersGraphics ? tables()["Letter2NumPos"][code.text()]["displayPos"].text()
                                          : positionNameInTerminal(code);
}

}  // namespace club

// Explains the tactics, each beside the button that asks for it.
#pragma once

#include <span>
#include <vector>

namespace club {
class Node;
}

namespace club::lineup {

struct TacticsHelp {
  const char* button;  // of the tactics' dialog
  const char* title;   // the key of a text
  struct Line {
    int title, content;  // tactics_title_ and tactics_content_
  };
  std::vector<Line> lines;
};
std::span<const TacticsHelp> tacticsHelps();
void showHelp(const TacticsHelp& help, const Node& beside);

}  // namespace club::lineup

// Explanations of the tactics, which open beside their buttons
#pragma once

#include <span>
#include <vector>

namespace club {
class Node;
}

namespace club::lineup {

struct TacticsHelp {
  const char* button;
  const char* title;  // text key
  struct Line {
    int title, content;  // numbers in the keys `tactics_title_...` and `tactics_content_...`
  };
  std::vector<Line> lines;
};
std::span<const TacticsHelp> tacticsHelpTopics();
void showHelp(const TacticsHelp& help, const Node& anchor);

}  // namespace club::lineup

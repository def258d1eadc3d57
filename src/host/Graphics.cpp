#include "host/Graphics.h"

#include "libs/Text.h"

namespace club {

double Text::preferredWidth() const {
  double width = 0;
  bool inMarkup = false;
  for (const std::string& character : splitCharacter(text_)) {
    if (character == "<") inMarkup = true;
    if (!inMarkup) width += character.size() > 1 ? fontSize : fontSize / 2;
    if (character == ">") inMarkup = false;
  }
  return width;
}

}  // namespace club

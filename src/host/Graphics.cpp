#include "host/Graphics.h"

#include "libs/Text.h"

namespace club {

void Text::setUserText(const Value& userText) { set(sanitizedUserText(userText.text())); }

double Text::preferredWidth() const {
  double width = 0;
  for (const std::string& character : splitCharacter(withoutMarkup(text_)))
    width += character.size() > 1 ? fontSize : fontSize / 2;
  return width;
}

}  // namespace club

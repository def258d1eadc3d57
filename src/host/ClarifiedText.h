// A text that is clear only beside its pictures. The terminal shows another version:
//
//   Ui<ClarifiedText> server{this, "server"};
//   server->set(".1", "server 1");
//   label->set("Collect", "");  // the terminal shows no text
#pragma once

#include <optional>

#include "host/Graphics.h"

namespace club {

class ClarifiedText : public Text {
 public:
  void set(const Value& text, const std::optional<std::string>& terminalText = {}) {
    Text::set(text);
    terminalText_ = terminalText;
  }
  const std::string& terminalText() const { return terminalText_ ? *terminalText_ : text(); }

 private:
  std::optional<std::string> terminalText_;
};

}  // namespace club
